/** What a search leaves out of its list, as the user reads it: "日期 2026-12-30 至 2027-01-01", "客户 海天". */
import type { Fields } from '@/platform/http';
import { dictionaryItems } from '@/utils/dictionary';
import { isBlank } from '@/utils/records';
import { soughtValue, type SearchField } from '../tl_searchPage/searchFields';

/** The text of a value; none where it leaves everything in. */
function valueText({ tag, array, dict }: SearchField, value: unknown): string {
  if (tag === 'checkboxs') {
    const ticked = (array ?? []).filter(option => (value as unknown[]).includes(option.value));
    return ticked.length === array?.length ? '' : ticked.map(({ label }) => label).join('、');
  }
  if (isBlank(value)) return '';
  const options = tag === 'picker' ? (array ?? (dict ? dictionaryItems(dict) : [])) : [];
  return options.find(option => option.value === value)?.text ?? String(value);
}

/** From one day or price to another; it may be open at one end. */
export function rangeText(first: string, last: string) {
  if (first === last) return first;
  return last ? `${first} 至 ${last}`.trim() : `${first} 起`;
}

export function narrowings(structure: SearchField[], queryObj: Fields | undefined, isTyped: boolean): string[] {
  const textOf = (field: SearchField) => valueText(field, soughtValue(field, queryObj, isTyped));
  return structure.flatMap(field => {
    const { name, tag, label = '', notAfter } = field;
    // The last day stands with the first one.
    if (tag === 'hidden' || structure.some(other => other.notAfter === name)) return [];
    const last = structure.find(other => other.name === notAfter);
    const text = last ? rangeText(textOf(field), textOf(last)) : textOf(field);
    return text ? `${last ? label.replace('开始', '') : label} ${text}` : [];
  });
}

/** The fields that enter the values of a line or a group: windows on one record, so that what one changes, all show. */
import { reactive } from 'vue';
import { toFixed } from '@/utils/numbers';
import { getFieldValue, setFieldValue } from '@/utils/records';
import type { imageSlot } from '@/components/TalmUI/form/tl_form/controls/imageUploader';
import { tellCut } from '@/components/TalmUI/form/tl_form/cutNumber';
import type { fieldObj } from '@/components/TalmUI/form/tl_form/types';
import { storedOption } from '@/components/TalmUI/form/tl_form/values';
import { isNumber, reader, type NamedValue } from '../tl_formTable/cardLayout';
import { bounded, flawOf, leastOf, mostOf, unitText, widthOf } from '../tl_formTable/lineNumbers';
import type { Line } from '../tl_formTable_comb/declaration';

/** The control of a form that shows the value. */
function controlOf({ value }: NamedValue) {
  if (!value.tag || (isNumber(value) && value.disabled))
    return { tag: 'text', type: value.isLongText ? 'textArea' : '', required: false };
  if (value.tag === 'number')
    return { tag: 'input', inputType: 'digit', canBeNegative: leastOf(value) < 0, maxlength: widthOf(value) };
  return value.tag === 'numberBox' ? { min: leastOf(value), max: mostOf(value), isShowUnit: true } : {};
}

const pickedBy = ({ value }: NamedValue): Record<string, string> => ('picked' in value && value.picked) || {};

/** `line` is what the record is a draft of, if it is one. */
export function valueField(named: NamedValue, record: () => Line, line?: () => Line): fieldObj {
  const { name, value, read } = named;
  const field: any = { ...value, ...controlOf(named), name, label: value.popupLabel || value.label };
  const [, idName] = Object.keys(pickedBy(named));
  const told = () => (value.isAmount ? toFixed(read(record())) : read(record()));
  const windowOn = (path: string) => ({
    get: () => getFieldValue(record(), path) ?? '',
    set: (entered: unknown) => void setFieldValue(record(), path, entered),
  });

  Object.defineProperties(field, {
    value: field.tag === 'text' ? { get: told } : windowOn(name),
    ...(idName && { valueId: windowOn(idName) }),
    ...(field.tag === 'picker' && { stored: { get: () => storedOption(record(), name) } }),
    ...(isNumber(value) && { unit: { get: () => unitText(value, record()) } }),
    ...(isNumber(value) && value.hint && { hint: { get: () => reader(value.hint!)(record()) } }),
    ...(isNumber(value) && value.note && { note: { get: () => value.note!(record()) } }),
    ...(isNumber(value) && { showUnit: { get: () => unitText(value, record()) } }),
    ...(isNumber(value) && line && { held: { get: () => line()[name] } }),
  });
  if (field.tag === 'imageUploader')
    Object.defineProperty(field, 'extParams', { get: () => getFieldValue(record(), name) || [] });
  return reactive(field);
}

/** A copy of a record to enter values into. Each field holds something, so that none is missing when it is saved. */
export function draftOf(values: NamedValue[], record: Line): Line {
  const draft = { ...record };
  for (const { name, value } of values) {
    const held = getFieldValue(record, name);
    const copy = (slot: imageSlot) => ({ ...slot, imgValue: [...slot.imgValue], images_del: [...slot.images_del] });
    if (value.tag === 'imageUploader') setFieldValue(draft, name, held ? held.map(copy) : []);
    else if (value.tag && held === '') setFieldValue(draft, name, '');
  }
  return draft;
}

/**
 * A change is complete: a number keeps within its bounds, and a picked record fills in what the line holds of it. `input`
 * is where the user sees a number that was cut, `before` what stood there.
 */
export function settle(named: NamedValue, record: Line, picked: unknown, input?: HTMLElement | null, before?: unknown) {
  const { name, value } = named;
  if (isNumber(value)) {
    const typed = record[name];
    record[name] = bounded(typed, value, before);
    const flaw = flawOf(typed, record[name], value, value.popupLabel);
    if (flaw && input) tellCut(flaw, input);
  }
  dropHeld(named, record);
  for (const [filled, member] of Object.entries(pickedBy(named)))
    setFieldValue(record, filled, getFieldValue(picked, member));
}

/** Nothing stays of the record that was chosen before, such as whether its shelf may be overdrawn. */
function dropHeld(named: NamedValue, record: Line) {
  for (const filled of Object.keys(pickedBy(named)))
    if (filled.endsWith('.id')) setFieldValue(record, filled.slice(0, -'.id'.length), {});
}

/** Copies what the field has entered into one record to another. */
export function copyValue(named: NamedValue, from: Line, to: Line) {
  dropHeld(named, to);
  for (const name of new Set([named.name, ...Object.keys(pickedBy(named))]))
    setFieldValue(to, name, getFieldValue(from, name));
}

/** Pictures that were uploaded into a draft which nobody keeps are deleted with the next save of the record. */
export function dropPictures(values: NamedValue[], draft: Line, record: Line) {
  for (const { name, value } of values) {
    if (value.tag !== 'imageUploader') continue;
    const kept: imageSlot[] = getFieldValue(record, name) || [];
    const all = ({ imgValue, images_del }: imageSlot) => [...imgValue, ...images_del];
    const known = new Set(kept.flatMap(all).map(({ url }) => url));
    (getFieldValue(draft, name) as imageSlot[]).forEach((slot, i) =>
      kept[i]?.images_del.push(...all(slot).filter(({ url }) => url && !known.has(url))),
    );
  }
}

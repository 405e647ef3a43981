/** The splits of moulds in which a part is made: small forms, and the entries that are saved. */
import { getWmsSplittingForList } from '@/api/goods';
import { tellOf, type FormLine } from '@/components/TalmUI/form/formList/formLines';
import type { fieldObj } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName, formFields } from '@/components/TalmUI/form/tl_form/values';
import type { CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { FieldName, Partly, Told } from '@/records/fields';
import type { FoundMould, Mould } from '@/records/goods';
import { setFieldValue } from '@/utils/records';

/** What a material keeps of a split, each with its caption and its place in the row that the search finds. */
const facts: [kept: keyof Mould, label: string, found: FieldName<FoundMould & Told<'ownRemarks'>>][] = [
  ['no', '工模号', 'no'],
  ['name', '工模名称', 'name'],
  ['mouldBatch', '模具编号', 'mouldBase.no'],
  ['repeatNo', '重模号', 'repeatNo'],
  ['mouldBaseSequence', '序号', 'mouldBaseSequence'],
  ['version', '版本', 'version'],
  ['detailNo', '分模号', 'detailNo'],
  ['composeNum', '出模数', 'detailComposeNum'],
  ['weight', '胶件重量', 'composeWeight'],
  ['desMaterial', '胶件材质', 'desMaterial'],
  ['madePrice', '加工单价/pcs', 'composeMadeCost'],
  ['materialPrice', '材料单价/pcs', 'composeMaterialCost'],
  // No split has remarks of its own: these belong to the material.
  ['remarks', '备注', 'ownRemarks'],
];

/** Captions of a kept split, to read. */
export const splitFacts: CardLines<Mould> = {
  分模名称: 'detailName',
  ...Object.fromEntries(facts.map(([kept, label]) => [label, kept])),
};

export interface SplitLine extends FormLine {
  /** Of the mould that the split is part of. */
  mouldId?: string;
}

export function splitLine(stored?: Partly<Mould>): SplitLine {
  const fields: fieldObj[] = [
    {
      name: 'detailName',
      label: '分模名称',
      tag: 'searchAndSelect',
      type: 'searchAndSelectSplitting',
      required: true,
      value: stored?.detailName,
      valueId: stored?.id ?? '',
      extParams: { apiFunction: getWmsSplittingForList, noJumpTo: true, showProNo: true },
    },
    ...facts.map(([, label, name]): fieldObj => ({ name, label, tag: 'text' })),
  ];
  const row = facts.reduce((found, [kept, , name]) => setFieldValue(found, name, stored?.[kept]), {});
  tellOf(row, formFields(fields));
  return { fields, mouldId: stored?.mould?.id };
}

/** A split without its mould is none, and its own number is looked up again. */
export const splitsRecord = (lines: FormLine[]): Partial<Mould>[] =>
  lines
    .map(line => {
      const fields = fieldsByName(line.fields);
      const told = facts.filter(([kept]) => kept !== 'detailNo').map(([kept, , name]) => [kept, fields[name].value]);
      return { detailName: fields.detailName.value, ...Object.fromEntries(told) };
    })
    .filter(({ no, name }) => no && name);

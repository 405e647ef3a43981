/** The units of a material: one that it is counted in, others that relate to it, and which of them is used for what. */
import type { FormLine } from '@/components/TalmUI/form/formList/formLines';
import type { fieldObj, recordField } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName, formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { MOULDED } from '@/records/codes';
import type { Partly } from '@/records/fields';
import type { MaterialToEdit, MaterialUnit } from '@/records/goods';
import { getTargetDictCode, getTargetDictTypeName } from '@/utils/dictionary';
import { amount } from '../../goodsRecord/goods';

export interface Units {
  benchmark: fieldObj[];
  auxiliary: FormLine[];
  /** The unit of sales, purchasing, production, stock and bills of material. */
  usual: recordField<MaterialToEdit>[];
  /** What a stored material is counted in though its list lacks it: that stays as it came. */
  unlisted: string[];
}

const code = (unit: unknown) => getTargetDictCode('material_unit_type', unit) || (unit ?? '');

/** Moulded parts are weighed and counted, and nothing else. */
const weighedAndCounted = [
  { text: '公斤', value: '10' },
  { text: 'pcs', value: '2' },
];

export function unitLine({ name = '', relation }: Partial<MaterialUnit>, isFixed: boolean): FormLine {
  const choice = isFixed ? { array: weighedAndCounted, disabled: true } : { dict: 'material_unit_type' as const };
  const fields: fieldObj[] = [
    { name: 'unitName', label: '单位名称', tag: 'picker', required: true, value: code(name), ...choice },
    {
      name: 'unitRelation',
      label: '单位关系',
      ...amount,
      required: true,
      disabled: isFixed,
      value: String(relation ?? ''),
    },
  ];
  return { fields: formFields(fields) };
}

const usualUnits: { [Name in keyof MaterialToEdit]?: string } = {
  orderUnit: '销售单位',
  purchaseUnit: '采购单位',
  produceUnit: '生产单位',
  unitType: '库存单位',
  bomUnit: 'bom单位',
};

const newUnits = (type: string, name = '1'): Partial<MaterialUnit>[] =>
  type === MOULDED ? weighedAndCounted.map(({ value }, i) => ({ name: value, relation: i ? 0 : 1 })) : [{ name }];

export function openUnits(stored: Partly<MaterialToEdit>, type: string): Units {
  const list = stored.unitList?.length ? stored.unitList : newUnits(type, stored.unitType || undefined);
  const [benchmark, ...auxiliary] = list
    .toSorted((one, other) => (one.sort ?? 0) - (other.sort ?? 0))
    .map(unit => unitLine(unit, type === MOULDED));
  const units: Units = {
    benchmark: benchmark!.fields,
    auxiliary,
    usual: (Object.keys(usualUnits) as (keyof typeof usualUnits)[]).map(name => ({
      name,
      label: usualUnits[name],
      tag: 'picker',
      value: code(stored[name]),
    })),
    unlisted: [],
  };
  const listed = unitsIn(units);
  units.unlisted = units.usual.map(({ value }) => value).filter(unit => unit && !listed.includes(unit));
  offerUnits(units);
  return units;
}

const allIn = ({ benchmark, auxiliary }: Units) =>
  [benchmark, ...auxiliary.map(({ fields }) => fields)].map(fields => fieldsByName(fields));

const unitsIn = (units: Units): string[] => [...allIn(units).map(({ unitName }) => unitName.value), ...units.unlisted];

/** Offers the units that there are. A use keeps its own; one whose unit is gone goes back to the benchmark unit. */
export function offerUnits(units: Units) {
  const values = [...new Set(unitsIn(units))];
  // A unit that the dictionary no longer has is offered as it came.
  const textOf = (value: string) =>
    getTargetDictTypeName('material_unit_type', value) ||
    (weighedAndCounted.find(unit => unit.value === value)?.text ?? value);
  const options = values.filter(Boolean).map(value => ({ text: textOf(value), value }));
  for (const field of units.usual) {
    if (!values.includes(field.value)) field.value = values[0];
    Object.assign(field, { array: options });
  }
}

export function unitsRecord(units: Units) {
  const all = allIn(units).map(({ unitName, unitRelation }) => [unitName.value, unitRelation.value]);
  return {
    unitNames: all.map(([name]) => name).join(','),
    unitRelationes: all.map(([, relation]) => relation).join(','),
    unitList: all.map(([name, relation], sort) => ({ sort, name, relation })),
    ...recordOf(units.usual),
  } satisfies Partly<MaterialToEdit>;
}

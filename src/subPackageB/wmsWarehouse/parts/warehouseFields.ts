/** The fields of a warehouse, of its areas and of their positions, and the record that is saved. */
import type { fieldObj } from '@/components/TalmUI/form/tl_form/types';
import { fillFields, formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { pickers } from '@/components/TalmUI/picker/pickers';
import { negativeStock, scopes, special } from '../warehouse';

type Row = Record<string, any>;

const choices = (texts: object) => Object.entries(texts).map(([value, label]) => ({ value, label }));

/** What a warehouse and each of its positions say for themselves. */
const uses = (): fieldObj[] => [
  { name: 'isNegativeStock', label: '负库存', tag: 'checkbox', array: choices(negativeStock) },
  { name: 'scope', label: '适用范围', tag: 'checkboxs', array: choices(scopes) },
  { name: 'prop', label: '特殊属性', tag: 'checkboxs', array: choices(special) },
];

const ticked = (record: Row, texts: object) => Object.keys(texts).filter(name => record[name] == '1');
const fill = (fields: fieldObj[], record: Row) =>
  fillFields(formFields(fields), {
    ...record,
    scope: ticked(record, scopes),
    prop: ticked(record, special),
    // Some records have the code as a number, and a 0 would be left out.
    isNegativeStock: String(record.isNegativeStock ?? ''),
  });

export const warehouseFields = (warehouse: Row = {}): fieldObj[] =>
  fill(
    [
      { name: 'no', label: '仓库编码', tag: 'input', disabled: true },
      {
        name: 'warehouseType.name',
        label: '仓库分类',
        tag: 'jumpSelectPage',
        required: true,
        extParams: pickers.warehouseCategory,
      },
      { name: 'name', label: '仓库名称', tag: 'input', required: true },
      { name: 'cubic', label: '仓库立方数', tag: 'input', inputType: 'digit' },
      { name: 'usableCubic', label: '已用立方数', tag: 'input', disabled: true },
      { name: 'ownBy.name', label: '仓管员', tag: 'jumpSelectPage', extParams: pickers.keeper },
      { name: 'mobile', label: '电话', tag: 'input', inputType: 'phone' },
      ...uses(),
      { name: 'wmsAddr', label: '仓库地址', tag: 'textarea' },
      { name: 'remarks', label: '备注', tag: 'textarea' },
    ],
    warehouse,
  );

/** Without a position: what the warehouse says for itself. */
const positionFields = (position: Row): fieldObj[] =>
  fill(
    [
      { name: 'no', label: '仓位编码', tag: 'input', disabled: true },
      { name: 'name', label: '仓位名称', tag: 'input' },
      { name: 'cubic', label: '仓位立方数', tag: 'input', inputType: 'digit' },
      ...uses(),
      { name: 'remarks', label: '备注', tag: 'textarea' },
    ],
    position,
  );

/** About how many pixels the fields of a position take. */
export const positionHeight = 470;

export interface Position {
  id: string;
  fields: fieldObj[];
}
export const positionOf = (position: Row): Position => ({ id: position.id ?? '', fields: positionFields(position) });

export interface Area {
  id: string;
  fields: fieldObj[];
  positions: Position[];
  /** Its positions open and fold with it, and by themselves. */
  isOpen: boolean;
  hasOpenPositions: boolean;
}

export function areaOf({ id = '', children = [], ...area }: Row = {}): Area {
  const fields: fieldObj[] = [
    { name: 'name', label: '仓区名称', tag: 'input', required: true },
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ];
  let isOpen = true;
  return {
    id,
    fields: fillFields(fields, area),
    positions: (children ?? []).map(positionOf),
    hasOpenPositions: true,
    get isOpen() {
      return isOpen;
    },
    set isOpen(open) {
      isOpen = this.hasOpenPositions = open;
    },
  };
}

function entered(fields: fieldObj[], unticked: '' | '0'): Row {
  // The server gives the numbers.
  const { scope, prop, ...record } = recordOf(fields.filter(({ name }) => name !== 'no'));
  const marks = Object.keys({ ...scopes, ...special });
  const isTicked = (name: string) => [...scope, ...prop].includes(name);
  return {
    ...record,
    isNegativeStock: record.isNegativeStock == '1' ? '1' : '0',
    ...Object.fromEntries(marks.map(name => [name, isTicked(name) ? '1' : unticked])),
  };
}

/** What a new position takes over from the warehouse as it stands. */
export function usesOf(warehouse: fieldObj[]): Row {
  const { isNegativeStock, scope, prop } = recordOf(warehouse);
  return { isNegativeStock, ...Object.fromEntries([...scope, ...prop].map(name => [name, '1'])) };
}

export const warehouseRecord = (fields: fieldObj[], areas: Area[], id: string): Row => ({
  id,
  ...entered(fields, ''),
  parent: { id: '' },
  warehouseTypeId: '',
  pinyinAbbreviation: '',
  contactName: '',
  phone: '',
  childWarehouseList: areas.map(area => ({
    id: area.id,
    ...recordOf(area.fields),
    childWarehouseList: area.positions.map(position => ({ id: position.id, ...entered(position.fields, '0') })),
  })),
});

/** The same fields to read. */
export const toRead = (fields: fieldObj[]) =>
  fields.map((field): any => ({
    ...field,
    ...(field.array ? { disabled: true } : { tag: 'text', type: field.tag === 'textarea' ? 'textArea' : '' }),
    required: false,
  }));

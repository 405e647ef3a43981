/** The fields of a warehouse, of its areas and of their shelves, and the record that is saved. */
import type { Problem } from '@/components/TalmUI/form/problem/problem';
import type { fieldObj, recordField } from '@/components/TalmUI/form/tl_form/types';
import { numberFlaw } from '@/components/TalmUI/form/tl_form/typing';
import { fieldsByName, fillFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { pickers } from '@/components/TalmUI/picker/pickers';
import type { Partly, Told } from '@/records/fields';
import type { Area, Shelf, SavedWarehouse, Warehouse } from '@/records/stock';
import { negativeStock, scopes, special } from '../warehouse';

const choices = (texts: object) => Object.entries(texts).map(([value, label]) => ({ value, label }));

/** A mark that is set, under its name in the record. */
type Marks = { [Name in keyof (typeof scopes & typeof special)]?: unknown };
/** Several marks of the record are ticked in one field. */
type Ticks = Told<'scope' | 'prop'>;
type WarehouseField = recordField<Warehouse & Ticks>;
type ShelfField = recordField<Shelf & Ticks>;

/** What a warehouse and each of its shelves say for themselves. */
const uses = (): (fieldObj & { name: 'isNegativeStock' | 'scope' | 'prop' })[] => [
  { name: 'isNegativeStock', label: '负库存', tag: 'checkbox', array: choices(negativeStock) },
  { name: 'scope', label: '适用范围', tag: 'checkboxs', array: choices(scopes) },
  { name: 'prop', label: '特殊属性', tag: 'checkboxs', array: choices(special) },
];

const ticked = <Name extends keyof Marks>(record: Marks, texts: Record<Name, string>) =>
  (Object.keys(texts) as Name[]).filter(name => record[name] === '1');
const fill = <Field extends fieldObj>(fields: Field[], record: Partly<Warehouse | Shelf>) =>
  fillFields(fields, {
    ...record,
    scope: ticked(record, scopes),
    prop: ticked(record, special),
    // Some records have the code as a number, and a 0 would be left out.
    isNegativeStock: String(record.isNegativeStock ?? ''),
  });

export const warehouseFields = (warehouse: Partly<Warehouse> = {}) =>
  fill<WarehouseField>(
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

/** Without a shelf: what the warehouse says for itself. */
const shelfFields = (shelf: Partly<Shelf>) =>
  fill<ShelfField>(
    [
      { name: 'no', label: '仓位编码', tag: 'input', disabled: true },
      { name: 'name', label: '仓位名称', tag: 'input' },
      { name: 'cubic', label: '仓位立方数', tag: 'input', inputType: 'digit' },
      ...uses(),
      { name: 'remarks', label: '备注', tag: 'textarea' },
    ],
    shelf,
  );

/** About how many pixels the fields of a shelf take. */
export const shelfHeight = 470;

export interface ShelfForm {
  id: string;
  fields: ShelfField[];
}
export const shelfForm = (shelf: Partly<Shelf>): ShelfForm => ({ id: shelf.id ?? '', fields: shelfFields(shelf) });

export interface AreaForm {
  id: string;
  fields: recordField<Area>[];
  shelves: ShelfForm[];
  /** The section of its shelves opens and folds with it, and by itself. */
  isOpen: boolean;
  section: { isOpen: boolean };
}

export function areaForm({ id = '', children, ...area }: Partly<Area> = {}): AreaForm {
  const fields: recordField<Area>[] = [
    { name: 'name', label: '仓区名称', tag: 'input', required: true },
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ];
  let isOpen = true;
  return {
    id,
    fields: fillFields(fields, area),
    shelves: (children ?? []).map(shelfForm),
    section: { isOpen: true },
    get isOpen() {
      return isOpen;
    },
    set isOpen(open) {
      isOpen = this.section.isOpen = open;
    },
  };
}

function entered(fields: (WarehouseField | ShelfField)[], unticked: '' | '0') {
  // The server gives the numbers.
  const { scope, prop, ...record } = recordOf(fields.filter(({ name }) => name !== 'no'));
  const marks = Object.keys({ ...scopes, ...special }) as (keyof Marks)[];
  const isTicked = (name: string) => [...scope, ...prop].includes(name);
  return {
    ...record,
    isNegativeStock: record.isNegativeStock === '1' ? '1' : '0',
    ...Object.fromEntries(marks.map(name => [name, isTicked(name) ? '1' : unticked])),
  };
}

/** The first shelf whose volume can't be one. */
export function shelfProblem(areas: AreaForm[]): Problem | undefined {
  for (const shelf of areas.flatMap(({ shelves }) => shelves)) {
    const { name, cubic } = fieldsByName(shelf.fields);
    const flaw = numberFlaw(cubic);
    if (flaw) return { text: `${name.value && `${name.value}的`}${cubic.label}${flaw}`, at: shelf };
  }
}

/** What a new shelf takes over from the warehouse as it stands. */
export function usesOf(warehouse: WarehouseField[]): Partly<Shelf> {
  const { isNegativeStock, scope, prop } = recordOf(warehouse);
  return { isNegativeStock, ...Object.fromEntries([...scope, ...prop].map(name => [name, '1'])) };
}

export const warehouseRecord = (fields: WarehouseField[], areas: AreaForm[], id: string): Partly<SavedWarehouse> => ({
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
    childWarehouseList: area.shelves.map(shelf => ({ id: shelf.id, ...entered(shelf.fields, '0') })),
  })),
});

/** The same fields to read. */
export const toRead = (fields: fieldObj[]) =>
  fields.map(
    field =>
      ({
        ...field,
        ...(field.array ? { disabled: true } : { tag: 'text', type: field.tag === 'textarea' ? 'textArea' : '' }),
        required: false,
      }) as fieldObj,
  );

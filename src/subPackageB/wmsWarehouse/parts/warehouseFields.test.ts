import { expect, test } from 'vitest';
import type { Warehouse } from '@/records/stock';
import { fieldsByName } from '@/components/TalmUI/form/tl_form/values';
import { areaForm, shelfForm, shelfProblem, usesOf, warehouseFields, warehouseRecord } from './warehouseFields';

const stored = {
  id: 'w',
  no: 'CK1',
  name: '成品仓',
  delFlag: '0',
  isNegativeStock: '1',
  omScope: '1',
  wmsScope: '0',
  pdmScope: '1',
  isConsign: '1',
  warehouseType: { id: 't', name: '成品' },
  ownBy: { id: '', name: '' },
  childWarehouseList: [
    {
      id: 'a',
      name: 'A区',
      remarks: '冷',
      children: [{ id: 'p', no: 'CW1', name: 'A-01', isSample: '1', isNegativeStock: '0' }],
    },
    { id: 'b', name: 'B区' },
  ],
} as unknown as Warehouse;

test('a warehouse is saved as it was loaded: its ticks are "1", and "0" only where a shelf has none', () => {
  const areas = stored.childWarehouseList.map(area => areaForm(area));
  expect(fieldsByName(areas[0]!.shelves[0]!.fields).isNegativeStock.value).toBe('0');
  const saved = warehouseRecord(warehouseFields(stored), areas, 'w');
  expect(saved).toMatchObject({
    id: 'w',
    name: '成品仓',
    isNegativeStock: '1',
    omScope: '1',
    wmsScope: '',
    pdmScope: '1',
    isConsign: '1',
    isScene: '',
    warehouseType: { id: 't', name: '成品' },
    ownBy: { id: '', name: '' },
    parent: { id: '' },
  });
  expect(saved.childWarehouseList).toMatchObject([
    {
      id: 'a',
      name: 'A区',
      remarks: '冷',
      childWarehouseList: [{ id: 'p', name: 'A-01', isNegativeStock: '0', omScope: '0', isSample: '1', isScene: '0' }],
    },
    { id: 'b', childWarehouseList: [] },
  ]);
  expect(JSON.stringify(saved)).not.toContain('"no"');
});

test('a new shelf takes over what the warehouse allows, and keeps it', () => {
  const fields = warehouseFields(stored);
  const shelf = fieldsByName(shelfForm(usesOf(fields)).fields);
  fieldsByName(fields).scope.value = [];
  expect([shelf.isNegativeStock.value, shelf.scope.value, shelf.prop.value, shelf.name.value]).toEqual([
    '1',
    ['omScope', 'pdmScope'],
    ['isConsign'],
    '',
  ]);
});

test('a shelf with a volume that is none is named', () => {
  const areas = stored.childWarehouseList.map(area => areaForm(area));
  expect(shelfProblem(areas)).toBeUndefined();
  const shelf = areas[0]!.shelves[0]!;
  fieldsByName(shelf.fields).cubic.value = 'abc';
  expect(shelfProblem(areas)).toEqual({ text: 'A-01的仓位立方数只能填数字', at: shelf });
  fieldsByName(shelf.fields).name.value = '';
  expect(shelfProblem(areas)).toEqual({ text: '仓位立方数只能填数字', at: shelf });
});

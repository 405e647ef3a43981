/*
 * Checks how a stored or a new material is opened as form content, altered, and turned back into
 * the record that is saved, and what the view makes of a similar record. The dictionaries are
 * filled first, at module level, because opening a form looks codes up in them. A test typically
 * changes lines or fields directly, then runs the step that such a change needs (chooseSplit,
 * offerUnits, changed or follow), and compares the outcome. One stored moulded part is spread into
 * the variants.
 */
import { expect, test } from 'vitest';
import { emptyField, fieldsByName } from '@/components/TalmUI/form/tl_form/values';
import type { MaterialToRead } from '@/records/goods';
import { keepDictionary } from '@/utils/dictionary';
import { follow } from '../../goodsRecord/goods';
import type { SectionId } from '../../goodsRecord/sections';
import { changed, chooseSplit, materialRecord, openMaterial, sectionsOf } from './material';
import { materialDetails, sectionsToRead } from './materialDetails';
import { splitLine } from './splits';
import { offerUnits, unitLine } from './units';

/**
 * Numbers the texts from 1, so that codes follow from the position: 个 is 1, pcs 2 and 米 3, while
 * 公斤 is given 10 separately.
 */
const options = (...texts: string[]) => texts.map((text, i) => ({ text, value: String(i + 1) }));
keepDictionary('material_unit_type', [...options('个', 'pcs', '米'), { text: '公斤', value: '10' }]);
keepDictionary('round_rules', options('向上取整', '向下取整', '四舍五入'));
keepDictionary('round_type', options('小数', '倍数'));

/**
 * What is expected back of a split. It has neither an id nor a detailNo, since splitsRecord writes
 * neither.
 */
const kept = {
  detailName: '上壳',
  no: 'GM1',
  name: '越野车',
  mouldBatch: 'MJ1',
  repeatNo: '1',
  version: 'V1',
  mouldBaseSequence: '2',
  composeNum: '4',
  weight: '12.5',
  desMaterial: 'ABS',
  madePrice: '0.1',
  materialPrice: '0.2',
  remarks: '慢走丝',
};
const split = { ...kept, id: 'd1' };
/**
 * Mixes the shapes in which values arrive: orderUnit and unitType as words, the other uses as
 * codes, and unitList out of order. The split d3 has an empty no, so splitsRecord filters it out.
 */
const stored = {
  id: 'm',
  type: '3',
  code: 'JJ1',
  name: '上壳',
  source: '3',
  standardManual: '4',
  wmsMaterialType: 't',
  wmsMaterialTypeName: '车壳胶件',
  colorName: '大红色粉',
  color: '大红',
  weightUnit: '2',
  roughWeightUnit: '3',
  unitType: 'pcs',
  unitList: [
    { sort: 1, name: '2', relation: 20 },
    { sort: 0, name: '10', relation: 1 },
  ],
  orderUnit: '公斤',
  purchaseUnit: '10',
  produceUnit: '2',
  bomUnit: '2',
  pdmMouldCombineBatchList: [split, { ...split, id: 'd2', detailName: '下壳' }, { ...split, id: 'd3', no: '' }],
  mouldDetail: { id: 'd2' },
  mould: { id: 'g' },
  isRound: '0',
  roundRules: '3',
  roundType: '1',
};

test('a stored moulded part is saved as it came, with its units, its splits and its costs', () => {
  // The units are sorted by sort, so 10 with relation 1 precedes 2 with relation 20, and the words
  // 公斤 and pcs come back as 10 and 2. As toMatchObject also compares the lengths of arrays, two
  // expected splits show that d3 is gone.
  expect(materialRecord(openMaterial(stored, '3'))).toMatchObject({
    id: 'm',
    wmsMaterialType: 't',
    source: '3',
    colorName: '大红色粉',
    color: '大红',
    standardManual: '4',
    unitNames: '10,2',
    unitRelationes: '1,20',
    weightUnit: '2',
    roughWeightUnit: '3',
    orderUnit: '10',
    purchaseUnit: '10',
    produceUnit: '2',
    unitType: '2',
    bomUnit: '2',
    pdmMouldCombineBatchList: [kept, { ...kept, detailName: '下壳' }],
    mouldDetail: { id: 'd2' },
    mould: { id: 'g' },
    isRound: '0',
    roundRules: '3',
    roundType: '1',
  });
});

test('a split that is removed takes its mould along', () => {
  const part = openMaterial(stored, '3');
  const added = splitLine({ id: 'd4', detailName: '底盘' });
  part.splits.push(added);
  // The new line has no mould until this call gives it h and marks it as chosen last, which puts
  // it ahead of the others with g.
  chooseSplit(part, added, { mould: { id: 'h' } });
  expect(materialRecord(part).mould).toEqual({ id: 'h' });
  // Another one in its place was refused, which leaves the field empty.
  emptyField(added.fields[0]!);
  // The emptied line is still in the list with the mould h, but has no name any more, so mouldOf
  // goes on to the last split that has both, d3, whose g came from the material itself.
  expect(materialRecord(part).mould).toEqual({ id: 'g' });
  part.splits.pop();
  expect(materialRecord(part).mould).toEqual({ id: 'g' });
  // The others are still made in it.
  part.splits.pop();
  expect(materialRecord(part).mould).toEqual({ id: 'g' });
  part.splits.length = 0;
  // splitChosenLast still points to a line, but that line is no longer in the list, so no
  // candidate is left.
  expect(materialRecord(part).mould).toEqual({ id: '' });
});

test('a part whose splits are of two moulds keeps that of the split that was chosen last, wherever it stands', () => {
  const splits = ['g', 'h', 'i'].map(id => ({ ...split, mould: { id } }));
  const part = openMaterial({ ...stored, pdmMouldCombineBatchList: splits }, '3');
  // The stored mould is g, so opening takes the first split for the one chosen last, though i
  // stands at the end.
  expect(materialRecord(part).mould).toEqual({ id: 'g' });
  // Without it, the one that was added last is.
  part.splits.shift();
  expect(materialRecord(part).mould).toEqual({ id: 'i' });
});

test.each([
  ['a raw material without a list of units', '2', {}, '10'],
  ['a raw material whose list lacks some', '2', { unitList: [{ sort: 0, name: '2', relation: 1 }] }, '2'],
  ['a moulded part without a list', '3', {}, '10,2'],
])('%s is counted in the units that it was counted in', (_, type, list, unitNames) => {
  // The codes 3 and 1 are in none of the lists of units, so they have to survive through
  // units.unlisted: the uses keep them, but unitNames does not get them.
  const units = { purchaseUnit: '3', produceUnit: '10', unitType: '10', bomUnit: '1' };
  const material = openMaterial({ id: 'm', type, orderUnit: '公斤', ...units, ...list }, type);
  expect(materialRecord(material)).toMatchObject({ orderUnit: '10', ...units, unitNames });
});

test.each([
  ['2', { source: '3', unitNames: '1', unitRelationes: '', unitType: '1', bomUnit: '1', mould: { id: '' } }],
  ['3', { source: '', unitNames: '10,2', unitRelationes: '1,0', unitType: '10', minPurchaseNum: '', weightUnit: 0 }],
])('a new material of kind %s', (type, record) => {
  // Without an id the defaults stand. A raw material starts with unit 1, to which its empty uses
  // fall back; a moulded part starts with 10 and 2, at the relations 1 and 0.
  expect(materialRecord(openMaterial({}, type))).toMatchObject({
    id: '',
    type,
    isRound: '1',
    roundType: '2',
    ...record,
  });
});

test('raw materials keep their costs however often their only source is chosen', () => {
  const raw = openMaterial({ ...stored, type: '2' }, '2');
  // In the product tests the same source, 3, makes follow drop the costs. A raw material has no
  // other source to choose, so here they have to stay.
  follow(raw, fieldsByName(raw.fields.baseModule!).sources);
  expect(materialRecord(raw).standardManual).toBe('4');
  expect(sectionsOf(raw).map(({ tab }) => tab)).toContain('成本核算');
});

test('a use keeps its unit while that is there, and goes back to the benchmark unit when it is deleted', () => {
  const { units } = openMaterial({ ...stored, type: '2' }, '2');
  const uses = () => units.usual.map(({ value }) => value);
  units.auxiliary.push(unitLine({ name: '3' }, false));
  units.usual[0]!.value = '3';
  offerUnits(units);
  expect(uses()).toEqual(['3', '10', '2', '2', '2']);
  units.auxiliary.shift();
  offerUnits(units);
  // Without unit 2 the list holds 10 and 3. The three uses that had 2 take the first value, 10,
  // while the first use keeps its 3.
  expect(uses()).toEqual(['3', '10', '10', '10', '10']);
});

test('what is rounded to the nearest has decimals only', () => {
  const material = openMaterial({}, '2');
  const { roundRules, roundType } = fieldsByName(material.fields.numSelectionModule!);
  const choose = (rule: string) => {
    roundRules.value = rule;
    changed(material, roundRules);
    return [roundType.value, roundType.array!.length];
  };
  // The calls run in this order on one material. Rule 3 leaves one type and sets the choice to 0;
  // going back to rule 1 offers two types again but does not restore the earlier 2.
  expect([choose('2'), choose('3'), choose('1')]).toEqual([
    ['2', 2],
    [0, 1],
    [0, 2],
  ]);
});

test('the view tells units, splits and suppliers, and tabs by the source', () => {
  // The view gets the source in words, where the form works with the code 3.
  const read = { ...stored, source: '直接采购', wmsSupplierList: [{ id: 's', name: '甲' }] };
  // A section without a tab is told as a dash, so that its place in the order is checked too.
  expect(sectionsToRead(read).map(({ tab }) => tab || '-')).toEqual(
    '基础信息 单位信息 分模信息 销售 采购 - 数值取舍 物料附件'.split(' '),
  );
  const titles = (section: SectionId) =>
    materialDetails(read as unknown as MaterialToRead)[section]!.map(({ title }) => title);
  expect(titles('unitInfoModule')).toEqual(['基准单位', '辅助单位1', '默认单位']);
  // Unlike the saved record, the view keeps d3 with its empty no.
  expect(titles('splittingInfoModule')).toHaveLength(3);
  expect(titles('purchasePriceModule')).toEqual(['供应商1', '进价信息']);
});

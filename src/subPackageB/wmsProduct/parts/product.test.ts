/*
 * Checks how a product is opened as form content, altered and turned into the record that is
 * saved, which tabs and problems it has on the way, and which cost totals the view works out.
 * Dictionaries and one stored product are set up at module level, and the tests spread the product
 * into variants. Writing a value into a field is one step and reporting it through changed or
 * follow another, so a test that expects the record or the volume to react calls one of them
 * before it compares.
 */
import { expect, test } from 'vitest';
import { fieldsByName } from '@/components/TalmUI/form/tl_form/values';
import type { fieldObj } from '@/components/TalmUI/form/tl_form/types';
import type { Product } from '@/records/goods';
import { keepDictionary } from '@/utils/dictionary';
import { follow } from '../../goodsRecord/goods';
import { changed, openProduct, productProblem, productRecord, sectionsOf, type ProductContent } from './product';
import { productDetails, sectionsToRead } from './productDetails';

keepDictionary('product_unit_type', [
  { text: '个', value: '1' },
  { text: '箱', value: '4' },
]);

// The stored product has 彩盒 as a word, which is saved as the code 2.
keepDictionary('packaging_type', [{ text: '彩盒', value: '2' }]);
// The stored brand is no longer among them.
keepDictionary('product_brand', [{ text: '童行', value: '3' }]);

/**
 * Holds values in the various shapes in which a record can arrive: zeros as numbers, an empty
 * packingCount, a packaging type in words, and picture names with an empty one between them.
 */
const stored = {
  id: 'p',
  type: '0',
  no: 'CP1',
  mainNo: 'HT',
  name: '车',
  unitType: '4',
  productType: { id: 't', name: '遥控车' },
  productAttributes: '1',
  sources: '3',
  printedVersion: '2',
  brand: '小海棠',
  minStock: 0,
  weightUnit: '2',
  packingCount: '',
  innerBoxCount: '3',
  inerBoxSpecs: '5*5',
  outerBoxSpecs: '50*40*30',
  netWeightUnit: '2',
  priceTwo: 12.5,
  standardManual: 4,
  isNegativeStock: '0',
  isPriceControl: '0',
  warehouse: { id: 'w', name: '一仓-A区-01' },
  // Saved before anybody chose one.
  roughWeightUnit: 0 as unknown as string,
  packagingType: '彩盒',
  customer: { id: 'c', name: '小鹿', dealBy: { id: 'd', name: '宋佳' } },
  customerNo: 'X',
  productImg: 'a.png;;b.png',
  wmsSupplierList: [
    { id: 's1', name: '甲' },
    { id: 's2', name: '乙' },
  ],
  wmsSupplier: { id: 's2' },
  assistProductList: [{ id: 'q', no: 'BCP1', name: '天线', unitType: { name: '个' }, composeNum: 2 }],
};
/**
 * Looks within one section, so the caller has to name the section that has the field.
 */
const fieldIn = ({ fields }: ProductContent, section: keyof ProductContent['fields'], name: string) =>
  fieldsByName<fieldObj>(fields[section])[name];
/**
 * Sections without a tab are left out of the comparison.
 */
const tabsOf = (sections: { tab: string }[]) => sections.map(({ tab }) => tab).filter(Boolean);

test('a stored product is saved as it came, also without its dictionaries; a copy lacks what is its own', () => {
  const record = productRecord(openProduct(stored, '0'));
  // Some values are expected in another form: minStock 0 becomes empty while roughWeightUnit stays
  // 0, priceTwo arrives as salePrice, the assisting line is named by its no, and the empty picture
  // name is gone. The brand stays although its dictionary lacks it.
  expect(record).toMatchObject({
    id: 'p',
    no: 'CP1',
    productType: { id: 't', name: '遥控车' },
    productAttributes: '1',
    sources: '3',
    printedVersion: '2',
    brand: '小海棠',
    minStock: '',
    weightUnit: '2',
    netWeightUnit: '2',
    innerBoxCount: '3',
    inerBoxSpecs: '5*5',
    outerBoxSpecs: '50*40*30',
    salePrice: 12.5,
    standardManual: 4,
    isNegativeStock: '0',
    isPriceControl: '0',
    roughWeightUnit: 0,
    packagingType: '2',
    warehouse: { id: 'w', name: '一仓-A区-01' },
    customer: { id: 'c', name: '小鹿' },
    customerNo: 'X',
    wmsSupplier: { id: 's2' },
    assistProductList: [{ id: 'q', name: 'BCP1', composeNum: 2 }],
    productImg: 'a.png;b.png',
  });
  // The third argument asks for a copy, which keeps the name but has no id, no number and no
  // pictures.
  expect(productRecord(openProduct(stored, '0', true))).toMatchObject({ id: '', no: '', name: '车', productImg: '' });
});

test('an untouched new product sends zeros, and nothing of the sections that it lacks', () => {
  const half = productRecord(openProduct({}, '1'));
  // Type 1 starts with unit 7 and sends an empty netWeightUnit, whereas type 0 below sends 0 for a
  // roughWeightUnit that nobody chose.
  expect(half).toMatchObject({ id: '', unitType: '7', sources: 0, brand: '', netWeightUnit: '', isBattery: '1' });
  expect(productRecord(openProduct({}, '0'))).toMatchObject({
    productAttributes: 0,
    printedVersion: 0,
    roughWeightUnit: 0,
  });
});

test('tabs follow the unit, the customer and the source, in the form as in the view', () => {
  const product = openProduct({ ...stored, unitType: '1', sources: '2' }, '0');
  const tabs = '基础信息 产品描述 辅助商品 客户信息 销售 委外 成本核算 产品附件 产品介绍'.split(' ');
  expect(tabsOf(sectionsOf(product))).toEqual(tabs);
  // The view gets words, and an object for the unit, where the form has the codes 1 and 2; both
  // have to lead to the same tabs.
  const read = { type: '0', unitType: { id: '1', name: '个' }, productAttributes: '客版', sources: '委外加工' };
  expect(tabsOf(sectionsToRead(read))).toEqual(tabs);
});

test('what is stored of a box is dropped when the user chooses a unit without one, not when the product came so', () => {
  const product = openProduct({ ...stored, unitType: '1' }, '0');
  expect(productRecord(product)).toMatchObject({ innerBoxCount: '3', netWeightUnit: '2', outerBoxSpecs: '50*40*30' });
  // The unit keeps its value 1 and is merely reported as changed: that report drops the box
  // values, not the unit found at opening.
  changed(product, fieldIn(product, 'baseModule', 'unitType'), null);
  expect(productRecord(product)).toMatchObject({ innerBoxCount: '', netWeightUnit: '', outerBoxSpecs: '' });
});

test('costs are dropped when the user decides to buy, not when the product came so', () => {
  const product = openProduct(stored, '0');
  const source = fieldIn(product, 'baseModule', 'sources');
  follow(product, source);
  expect(productRecord(product).standardManual).toBe('');
  // Once the source is 1 the 4 is back, so the costs were left out of the record and not erased
  // from the form.
  source.value = '1';
  follow(product, source);
  expect(productRecord(product).standardManual).toBe(4);
});

// Limits are compared when both sides are filled in: a minimum alone, or a minPrice without a
// salePrice, is no problem. The row with 2, 5 and 10 needs a comparison of numbers, since as
// strings 10 would come before 2.
test.each<[keyof ProductContent['fields'], object, string | undefined]>([
  ['baseModule', { minStock: '5' }, undefined],
  ['baseModule', { minStock: '5', maxStock: '4' }, '最低库存要小于最高库存'],
  ['baseModule', { minStock: '5', maxStock: '10', securityStock: '3' }, '最低库存要小于等于安全库存'],
  ['baseModule', { securityStock: '10', maxStock: '8' }, '最高库存要大于等于安全库存'],
  ['baseModule', { minStock: '2', securityStock: '5', maxStock: '10' }, undefined],
  ['salesPriceModule', { salePrice: '10', minPrice: '12' }, '单价下限不能大于基本报价'],
  ['salesPriceModule', { salePrice: '', minPrice: '12' }, undefined],
])('%s with %o: %s', (section, values, problem) => {
  const product = openProduct({}, '0');
  for (const [name, value] of Object.entries(values)) fieldIn(product, section, name).value = value;
  expect(productProblem(product, section)?.text).toBe(problem);
});

// The volume is the product of the sides divided by a million, with four decimals: 50 times 40
// times 30 is 60000, which gives 0.0600. Three zeros pass, a single zero among other sides does
// not, and missing sides leave both size and volume empty.
test.each([
  [['50', '40', '30'], '50*40*30', '0.0600', undefined],
  [['0', '0', '0'], '0*0*0', '0.0000', undefined],
  [['0', '40', '30'], '0*40*30', '0.0000', '请填写完整外箱规格'],
  [['50', '', ''], '', '', '请填写完整外箱规格'],
])('a box of %j', (sides, size, volume, problem) => {
  const product = openProduct({}, '0');
  const field = fieldIn(product, 'boxParamsModule', 'outerBoxSpecs');
  sides.forEach((side, i) => (field.inputArray[i].value = side));
  // Has to come after the sides are set, as the size and the volume are made from them here.
  changed(product, field, null);
  expect([field.value, fieldIn(product, 'boxParamsModule', 'cubicNum').value]).toEqual([size, volume]);
  expect(productProblem(product, 'boxParamsModule')?.text).toBe(problem);
});

test('what lies in one box fills it; a line without goods does not count', () => {
  const assist = { ...stored.assistProductList[0], composeNum: '60' };
  const product = openProduct(
    { ...stored, packingCount: '100', assistProductList: [assist, { composeNum: '40' }] },
    '0',
  );
  // 60 and 40 would fill the box of 100, but the second line has no goods yet, so 60 is what
  // counts.
  expect(productProblem(product, 'assistProductModule')?.text).toBe('辅助商品的组成总量要与装箱数量一致!');
  // The first field of the line holds the goods, by name and id. With them the sum is 60 + 40 =
  // 100, as packed.
  Object.assign(product.assists[1]!.fields[0]!, { value: '贴纸', valueId: 'r' });
  expect(productProblem(product, 'assistProductModule')).toBeUndefined();
});

// Each row ends with the standard and the dynamic total; the latter leaves out the material of
// 2.5. Made in house, 10 + 2.5 + 0.3333 is 12.8333, or 10.3333 without material. Outsourced, the
// fee of 1 replaces the manual 10, which gives 3.8333 and 1.3333. Bought, the purchase price of 8
// is the standard total and the dynamic one has no amount. Missing and empty costs count as 0.
test.each([
  ['厂内生产', {}, ['12.8333 元', '10.3333 元']],
  ['委外加工', { outsourcingFee: 1 }, ['3.8333 元', '1.3333 元']],
  ['直接采购', { pricePurchaseStandard: 8 }, ['8元', '元']],
  ['厂内生产', { standardManual: 0, standardMaterial: undefined, standardFee: '' }, ['0 元', '0 元']],
])('what a product costs: %s %o', (sources, more, totals) => {
  const product = { sources, standardManual: 10, standardMaterial: 2.5, standardFee: 0.3333, ...more } as Product;
  const { lines } = productDetails(product).costInfoModule![0]!;
  // These two lines are functions of the record, so the test calls them itself; the cast is needed
  // because a line can also be the name of a property.
  expect([lines.标准成本合计, lines.动态成本合计].map(text => (text as any)(product))).toEqual(totals);
});

/** The fields of a product, by the sections of its form. */
import { getWmsProductForList } from '@/api/goods';
import { customerField } from '@/components/TalmUI/form/documentForm/customerHead';
import type { FormLine } from '@/components/TalmUI/form/formList/formLines';
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import { formFields } from '@/components/TalmUI/form/tl_form/values';
import type { fileObj } from '@/components/TalmUI/pictures/fileUploader/fileObj';
import { FINISHED, goodsKinds } from '@/records/codes';
import type { Told } from '@/records/fields';
import type { AssistProduct, ProductToEdit } from '@/records/goods';
import { dictionaryItems } from '@/utils/dictionary';
import {
  amount,
  attachmentField,
  categoryField,
  placeFields,
  purchaseFields,
  stockFields,
  untouched,
  type SectionFields,
} from '../../goodsRecord/goods';

/**
 * A function, so the dictionary is read each time a form is made and not when the module loads.
 * Entries without text are dropped.
 */
const printedVersions = () => dictionaryItems('printed_version').filter(({ text }) => text);

/** 装箱数量 is entered as two numbers of the record. */
export type ProductField = recordField<ProductToEdit & Told<'packingCountAndinnerBoxCount'>>;

/**
 * Finished and half-finished products take their unit from different dictionaries, each with its
 * own preset value. The preset matters beyond this field: sectionsOf derives the sections from the
 * unit.
 */
const baseFields = (type: string): ProductField[] => {
  const isFinished = type === FINISHED;
  // Fields that only finished products have. For the others they don't exist at all, so code that
  // looks them up by name must allow for undefined, as openProduct and sectionsOf do.
  const only = (fields: ProductField[]) => (isFinished ? fields : []);
  return [
    { tag: 'imageGallery' },
    { name: 'no', label: '品号', tag: 'input' },
    { name: 'mainNo', label: '货号', tag: 'input', required: true },
    { name: 'name', label: '品名', tag: 'input', required: true },
    categoryField('productType.name', type),
    {
      name: 'unitType',
      label: '单位',
      tag: 'picker',
      required: true,
      ...(isFinished ? { dict: 'product_unit_type', value: '4' } : { dict: 'semi_unit_type', value: '7' }),
    },
    ...only([
      { name: 'particlesNum', label: '颗粒数', tag: 'input', inputType: 'number', unit: 'pcs' },
      { name: 'productAttributes', label: '产品属性', ...untouched, dict: 'product_attributes' },
    ]),
    { name: 'sources', label: '主要来源', ...untouched, dict: 'sources' },
    ...only([
      { name: 'printedVersion', label: '印刷版本', ...untouched, array: printedVersions() },
      { name: 'brand', label: '品牌', tag: 'picker', dict: 'product_brand' },
    ]),
    ...(isFinished ? [] : [{ name: 'attritionRate', label: '损耗率', ...amount, unit: '%' } as const]),
    ...stockFields('minStock', 'maxStock', 'securityStock'),
    ...placeFields(),
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ];
};

/**
 * Battery starts at '1', which is 否; the values run against the usual order, with '0' for 是.
 * productDetails relies on the same coding.
 */
const descriptionFields = (): ProductField[] => [
  { name: 'spec', label: '产品规格', tag: 'input' },
  { name: 'weight', label: '产品重量', ...amount },
  { name: 'weightUnit', label: '重量单位', ...untouched, dict: 'weight' },
  { name: 'productMaterial', label: '产品材质', tag: 'input' },
  { name: 'color', label: '颜色', tag: 'input' },
  {
    name: 'isBattery',
    label: '是否包电',
    tag: 'checkbox',
    value: '1',
    array: [
      { value: '0', label: '是' },
      { value: '1', label: '否' },
    ],
  },
  { name: 'packagingType', label: '包装类型', ...untouched, dict: 'packaging_type', required: true },
  { name: 'boxSpec', label: '彩盒规格', tag: 'input' },
  { name: 'ageStage', label: '适龄阶段', ...untouched, dict: 'age_stage', required: true },
  { name: 'productRemarks', label: '产品备注', tag: 'textarea' },
];

/**
 * One box of a manyInput field. It starts as empty text, and product.ts reads and fills the parts
 * by position, not by name, so their order within a field must stay.
 */
const part = (name: string, unit: string) => ({ id: name, name, unit, value: '', inputType: 'digit' as const });

/**
 * Two fields here hold several numbers, and changed in product.ts joins them into one value, such
 * as 40*30*50 for the outer size. The volume is disabled because it is worked out from that size.
 * The inner box size starts hidden and appears once a number of inner boxes is there.
 */
const boxFields = (): ProductField[] => [
  {
    name: 'packingCountAndinnerBoxCount',
    label: '装箱数量',
    tag: 'manyInput',
    required: true,
    inputArray: [part('packingCount', '/PCS'), part('innerBoxCount', '/CTNS')],
  },
  { name: 'netWeight', label: '净重', ...amount },
  { name: 'netWeightUnit', label: '净重单位', ...untouched, dict: 'weight' },
  { name: 'roughWeight', label: '毛重', ...amount },
  { name: 'roughWeightUnit', label: '毛重单位', ...untouched, dict: 'weight' },
  { name: 'outerBoxMaterial', label: '外箱材质', tag: 'input' },
  {
    name: 'outerBoxSpecs',
    label: '外箱规格',
    tag: 'manyInput',
    inputArray: [part('outerBoxSpecs1', '*'), part('outerBoxSpecs2', '*'), part('outerBoxSpecs3', 'CM')],
  },
  { name: 'cubicNum', label: '立方数', ...amount, unit: 'm³', disabled: true, value: '0' },
  { name: 'inerBoxSpecs', label: '内箱规格', tag: 'input', isHidden: true },
];

/**
 * The salesperson is only shown: changed fills it from the chosen customer and empties it when
 * that customer has none.
 */
const customerFields = (): ProductField[] => [
  customerField(),
  { name: 'customer.dealBy.name', label: '业务员', tag: 'text' },
  { name: 'customerNo', label: '客户货号', tag: 'input' },
  { name: 'customerRemarks', label: '客户备注', tag: 'textarea' },
];

/**
 * The values of isPriceControl are the positions of its labels: '0' 不控制, '1' 弹窗警告, '2' 控制. A label
 * put in between would shift the meaning of values already stored, so new ones belong at the end.
 * priceProblem compares the two prices.
 */
const salesFields = (): ProductField[] => [
  { name: 'salePrice', label: '基本报价', ...amount, unit: '(元/只)' },
  { name: 'minPrice', label: '单价下限', ...amount, unit: '元' },
  {
    name: 'isPriceControl',
    label: '是否售价控制',
    tag: 'checkbox',
    value: '0',
    array: ['不控制', '弹窗警告', '控制'].map((label, i) => ({ value: String(i), label })),
  },
];

/**
 * The totals have no field here; productDetails works them out for the view.
 */
const costFields = (): ProductField[] => [
  { name: 'standardFee', label: '标准制费', ...amount, unit: '元' },
  { name: 'standardManual', label: '标准人工', ...amount, unit: '元' },
  { name: 'standardMaterial', label: '标准材料', ...amount, unit: '元' },
];

/**
 * Every call makes new field objects, so two open forms share no values. The type must be a
 * numeral, as it also picks the word for the description label from goodsKinds by position.
 */
export function productFields(type: string, files: fileObj[]) {
  // The satisfies check keeps the exact section names in the type, which ProductContent takes over
  // through ReturnType.
  const fields = {
    baseModule: baseFields(type),
    productDescModule: descriptionFields(),
    boxParamsModule: boxFields(),
    customerInfoModule: customerFields(),
    salesPriceModule: salesFields(),
    purchasePriceModule: purchaseFields('pricePurchaseStandard') as ProductField[],
    costInfoModule: costFields(),
    accessoriesModule: [attachmentField('产品附件', files)] as ProductField[],
    productIntroModule: [
      { name: 'productContent', label: `${goodsKinds[Number(type)]}描述`, tag: 'textarea' },
    ] as ProductField[],
  } satisfies SectionFields;
  // The result isn't kept, so this counts on formFields working on the very objects it is given.
  for (const each of Object.values(fields)) formFields(each);
  return fields;
}

/** Goods that stand in one box with others. */
export function assistForm(): FormLine {
  // proNo is no value of the goods themselves: it is the search field by which they are chosen,
  // and storedAssist gives it their number and id. The search leaves out goods whose unit is 箱. Of
  // the other fields only composeNum is typed in; the rest are text that shows the chosen goods.
  const fields: recordField<AssistProduct & Told<'proNo'>>[] = [
    {
      name: 'proNo',
      label: '品号',
      tag: 'searchAndSelect',
      required: true,
      extParams: {
        apiFunction: getWmsProductForList,
        queryBody: { typeList: [0, 1], excludeUnits: '箱', isNotAssist: true },
        noJumpTo: true,
        showProNo: true,
      },
    },
    { name: 'mainNo', label: '货号', tag: 'text' },
    { name: 'name', label: '品名', tag: 'text' },
    { name: 'unitType.name', label: '单位', tag: 'text' },
    { name: 'spec', label: '规格', tag: 'text' },
    { name: 'composeNum', label: '组成量', ...amount, required: true },
  ];
  // Each line has fields of its own, so an amount typed in one doesn't appear in another.
  return { fields: formFields(fields) };
}

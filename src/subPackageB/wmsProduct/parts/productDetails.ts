/** What the view tells of a product, by the sections of its form. */
import { dictText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import { FINISHED } from '@/records/codes';
import type { Money } from '@/records/common';
import type { AssistProduct, Product } from '@/records/goods';
import { printedVersion } from '@/utils/goods';
import { numArrAdd, toFixed } from '@/utils/numbers';
import { isZero, linked } from '@/utils/records';
import { block, longText, place, purchase, unlessZero, withUnit, type Blocks } from '../../goodsRecord/details';
import { isBought, isOutsourced, productSections } from '../../goodsRecord/sections';

/**
 * The counterpart of sectionsOf for a product that is read, not edited: the unit comes by its name
 * and the attribute as text. A change to the rule of one belongs in the other too. A half-finished
 * product never counts as made for a customer.
 */
export const sectionsToRead = ({
  type,
  unitType,
  productAttributes,
  sources,
}: Pick<Product, 'type' | 'unitType' | 'productAttributes' | 'sources'>) =>
  productSections({
    isFinished: type === FINISHED,
    unit: unitType?.name,
    isForCustomer: type === FINISHED && productAttributes === '客版',
    source: sources,
  });

/**
 * Labels are the keys, in the order shown. Spreading false adds nothing, so a half-finished
 * product simply lacks the lines for finished ones.
 */
const base = (isFinished: boolean): CardLines<Product> => ({
  品号: 'no',
  货号: 'mainNo',
  品名: 'name',
  // The name is shown only when the category has an id.
  [isFinished ? '成品分类' : '半成品分类']: ({ productType, productTypeName }) => productType?.id && productTypeName,
  单位: 'unitType.name',
  ...(isFinished && { 颗粒数: 'particlesNum', 产品属性: 'productAttributes' }),
  主要来源: 'sources',
  ...(isFinished
    ? { 印刷版本: row => printedVersion(row.printedVersion), 品牌: 'brand' }
    : { 损耗率: 'attritionRate' }),
  最低库存: unlessZero('minStock'),
  最高库存: unlessZero('maxStock'),
  安全库存: unlessZero('securityStock'),
  ...place,
  备注: longText('remarks'),
});

const description: CardLines<Product> = {
  产品规格: 'spec',
  产品重量: 'weight',
  重量单位: dictText('weight', 'weightUnit'),
  产品材质: 'productMaterial',
  颜色: 'color',
  // Here '0' means yes, as in the form's checkbox; any other value, also a missing one, reads as
  // no.
  是否包电: ({ isBattery }) => (isBattery === '0' ? '是' : '否'),
  包装类型: 'packagingType',
  彩盒规格: 'boxSpec',
  适龄阶段: 'ageStage',
  产品备注: longText('productRemarks'),
};

const box: CardLines<Product> = {
  // Missing numbers read as 0: 12 and nothing give "12 PCS/ 0 CTNS".
  装箱数量: ({ packingCount, innerBoxCount }) => `${packingCount || 0} PCS/ ${innerBoxCount || 0} CTNS`,
  净重: 'netWeight',
  净重单位: dictText('weight', 'netWeightUnit'),
  毛重: 'roughWeight',
  毛重单位: dictText('weight', 'roughWeightUnit'),
  外箱材质: 'outerBoxMaterial',
  外箱规格: 'outerBoxSpecs',
  立方数: 'cubicNum',
  内箱规格: { text: 'inerBoxSpecs', visible: ({ innerBoxCount }) => !isZero(innerBoxCount) },
};

const assist: CardLines<AssistProduct> = {
  品号: 'no',
  货号: 'mainNo',
  品名: 'name',
  单位: 'unitType.name',
  规格: 'spec',
  // A composeNum of 12 in the unit 个 reads 1箱=12个; missing parts are left empty.
  换算比例: ({ composeNum, unitType }) => `1箱=${composeNum ?? ''}${unitType?.name ?? ''}`,
};

const customer: CardLines<Product> = {
  客户: ({ customer }) => linked(customer).name,
  // Both the customer and its salesperson may be missing, so each step goes through linked.
  业务员: ({ customer }) => linked(linked(customer).dealBy).name,
  客户货号: 'customerNo',
  客户备注: longText('customerRemarks'),
};

const sale: CardLines<Product> = {
  // The same value that the form edits as salePrice.
  基本报价: ({ priceTwo }) => `${priceTwo || 0}(元/只)`,
  单价下限: ({ minPrice }) => `${minPrice || 0} 元`,
  是否售价控制: 'isPriceControlShow',
};

/**
 * Makes the reader for one cost field, so that the three cost lines share one way of showing zero.
 */
const cost = (name: 'standardFee' | 'standardManual' | 'standardMaterial') => (product: Product) =>
  isZero(product[name]) ? '0 元' : `${product[name]}元`;
/**
 * For outsourced goods the outsourcing fee takes the place of the standard labour cost in the
 * sums.
 */
const labour = ({ sources, outsourcingFee, standardManual }: Product) =>
  isOutsourced(sources) ? outsourcingFee : standardManual;
/**
 * Empty amounts count as 0, and the total is rounded to four decimals: 1.25, nothing and 2 give
 * 3.25 元.
 */
const sum = (amounts: Money[]) => `${toFixed(numArrAdd(amounts.map(amount => amount || 0)), 4)} 元`;

const costs: CardLines<Product> = {
  标准制费: cost('standardFee'),
  标准人工: cost('standardManual'),
  标准材料: cost('standardMaterial'),
  // A bought product isn't summed: its standard purchase price is the total. Otherwise labour 2,
  // material 5 and fee 1 give 8 元.
  标准成本合计: product =>
    isBought(product.sources)
      ? withUnit<Product>('pricePurchaseStandard', '元')(product)
      : sum([labour(product), product.standardMaterial, product.standardFee]),
  // For a bought product this line reads the recent purchase price, where the one above reads the
  // standard price.
  动态成本合计: product =>
    isBought(product.sources)
      ? withUnit<Product>('pricePurchaseRecently', '元')(product)
      : sum([labour(product), product.standardFee]),
};

/**
 * Builds the blocks under the same ids that the form uses for its sections. It leaves none out by
 * unit or source; sectionsToRead gives the ids that apply. Assist goods get one numbered block
 * each, and an empty list when there are none.
 */
export function productDetails(product: Product): Blocks {
  const isFinished = product.type === FINISHED;
  const told = (lines: CardLines<Product>) => [block(product, lines)];
  return {
    baseModule: told(base(isFinished)),
    productDescModule: told(description),
    boxParamsModule: told(box),
    assistProductModule: (product.assistProductList ?? []).map((each, i) => block(each, assist, `辅助商品${i + 1}`)),
    customerInfoModule: told(customer),
    salesPriceModule: told(sale),
    purchasePriceModule: purchase(product, product.sources, product.pricePurchaseStandard),
    costInfoModule: told(costs),
    productIntroModule: told({ [isFinished ? '成品描述' : '半成品描述']: longText('productContent') }),
  };
}

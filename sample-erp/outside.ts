/** What people without a login are told: customers who were sent goods or a quote. Everything else stays in the company. */
import type { Row } from './calls';
import { labelOf } from './dictionaries';

const pick = (record: Row = {}, names: string) =>
  Object.fromEntries(names.split(' ').map(name => [name, record[name]]));

const ofGoods =
  'no name mainNo printedVersion packingAndinnerBoxCountShow wmsMaterialTypeName source salePrice ' +
  'isNegativeStockShow productImg materialImg spec productMaterial weightShow isBatteryShow packagingType boxSpec ' +
  'ageStage productRemarks attritionRateShow minExpendNum minPurchaseNum remarks';

export const goodsOutside = ({ wmsProduct, wmsStock }: Row): Row => ({
  wmsProduct: { ...pick(wmsProduct, ofGoods), unitType: pick(wmsProduct.unitType, 'name') },
  wmsStock: pick(wmsStock, 'totalStockNumShow'),
});

const lineOutside = ({ product = {}, ...line }: Row): Row => ({
  ...pick(line, 'unitType revisionMinmum priceTwoShow'),
  product: {
    ...pick(product, 'id type no name mainNo packingAndinnerBoxCountShow productThumImg'),
    printedVersion: labelOf('printed_version', product.printedVersion),
  },
});

export const quoteOutside = ({ crmQuote, sysAccount }: Row): Row => ({
  crmQuote: {
    ...pick(crmQuote, 'createDate remarks'),
    dealBy: pick(crmQuote.dealBy, 'name tel'),
    crmQuoteDetailList: crmQuote.crmQuoteDetailList.map(lineOutside),
  },
  sysAccount,
});

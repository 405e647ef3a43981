/** What people without a login are told: customers who were sent goods or a quote. Everything else stays in the company. */
import type { TotalStock } from '../src/records/goods';
import type { Quote, QuoteLine } from '../src/records/quotes';
import { labelOf } from './dictionaries';
import type { AnyKind } from './lines';

/**
 * Copies just the named fields. A missing record still gives an object, with each name set to
 * undefined, so callers can pick from optional parts such as `unitType` without a check first.
 */
const pick = <Of extends object, Name extends keyof Of>(record: Of | undefined, ...names: Name[]) =>
  Object.fromEntries(names.map(name => [name, record?.[name]])) as { [One in Name]?: Of[One] };

/**
 * A field of the goods or the stock gets out only when it is named here, so one added to the
 * records stays inside until someone lists it. The printed version goes out as its label, not as
 * its code.
 */
export const goodsOutside = ({ wmsProduct, wmsStock }: { wmsProduct: Partial<AnyKind>; wmsStock: TotalStock }) => ({
  wmsProduct: {
    ...pick(wmsProduct, 'no', 'name', 'mainNo', 'packingAndinnerBoxCountShow', 'wmsMaterialTypeName'),
    ...pick(wmsProduct, 'source', 'salePrice', 'isNegativeStockShow', 'productImg', 'materialImg', 'spec'),
    ...pick(wmsProduct, 'productMaterial', 'weightShow', 'isBatteryShow', 'packagingType', 'boxSpec', 'ageStage'),
    ...pick(wmsProduct, 'productRemarks', 'attritionRateShow', 'minExpendNum', 'minPurchaseNum', 'remarks'),
    printedVersion: labelOf('printed_version', wmsProduct.printedVersion),
    unitType: pick(wmsProduct.unitType, 'name'),
  },
  wmsStock: pick(wmsStock, 'totalStockNumShow'),
});

/** A line of a quote with its goods, of whatever kind, under `product`. */
export type ReadLine = Omit<QuoteLine, 'product' | 'material'> & { product?: Partial<AnyKind> };

/**
 * The goods are split from the line first, since each has its own list of names. A line without
 * goods still gets a `product` object, with undefined fields.
 */
const lineOutside = ({ product, ...line }: ReadLine) => ({
  ...pick(line, 'unitType', 'revisionMinmum', 'priceTwoShow'),
  product: {
    ...pick(product, 'id', 'type', 'no', 'name', 'mainNo', 'packingAndinnerBoxCountShow', 'productThumImg'),
    printedVersion: labelOf('printed_version', product?.printedVersion),
  },
});

interface Reply {
  crmQuote: Omit<Quote, 'crmQuoteDetailList'> & { crmQuoteDetailList: ReadLine[] };
  sysAccount: string;
}

/**
 * Of the person behind `dealBy`, just name and telephone go out, while `sysAccount` passes through
 * whole.
 */
export const quoteOutside = ({ crmQuote, sysAccount }: Reply) => ({
  crmQuote: {
    ...pick(crmQuote, 'createDate', 'remarks'),
    dealBy: pick(crmQuote.dealBy, 'name', 'tel'),
    crmQuoteDetailList: crmQuote.crmQuoteDetailList.map(lineOutside),
  },
  sysAccount,
});

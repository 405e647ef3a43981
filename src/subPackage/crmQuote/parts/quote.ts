/** A quote as its form holds it: the fields of its header, its lines, and the record that is saved. */
import { formFields } from '@/components/TalmUI/form/tl_form/values';
import { FORMAL } from '@/records/codes';
import { getDays, getNextMonthDateFormatted } from '@/utils/dates';
import { isBlank, linked, named } from '@/utils/records';
import { customerPicker, salesmanPicker } from '../crmQuote';

type Row = Record<string, any>;

export interface Goods {
  /** That of the product. */
  id: string;
  product: Row;
}

/** Two lines may have the same product. In each, its `salePrice` is the quoted one. */
export interface QuoteLine extends Goods {
  /** The least quantity that can be ordered. */
  moq: string | number;
  discount?: string | number;
  newProduct?: string;
  remarks?: string;
}

export const headerFields = () =>
  formFields([
    { name: 'startdate', label: '报价日期', tag: 'datetime', type: 2, required: true },
    { name: 'enddate', label: '有效日期至', tag: 'datetime', type: 2, required: true },
    {
      name: 'cusObj.name',
      label: '客户',
      tag: 'jumpSelectPage',
      required: true,
      extParams: { pageUrl: customerPicker },
    },
    { name: 'cusObj.isFormalCustomer', tag: 'hidden' },
    { name: 'cusObj.customerType.name', label: '客户分类', tag: 'text' },
    { name: 'dealBy.name', label: '业务员', tag: 'jumpSelectPage', extParams: { pageUrl: salesmanPicker } },
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ]);

/** What the fields start with, where the header says nothing else. */
export const withDates = (header: Row = {}): Row => ({
  ...header,
  startdate: header.startdate || getDays(0).endTime,
  enddate: header.enddate || getNextMonthDateFormatted(),
});

/** The header of a saved quote, whose customer may still be a lead. */
export function headerOf({ startdate, enddate, isFormalCustomer, customer, crmClue, dealBy, remarks }: Row): Row {
  const partner = linked(isFormalCustomer == FORMAL ? customer : crmClue);
  return { startdate, enddate, cusObj: { ...partner, isFormalCustomer }, dealBy: linked(dealBy), remarks };
}

/** What a quote keeps of a product, whose whole record would be ten times as long. */
export function quotedProduct(product: Row, salePrice = product.salePrice): Row {
  const { id, no, name, mainNo, type, productType, productImg, printedVersion, unitType, packingCount } = product;
  const { packingAndinnerBoxCountShow } = product;
  return {
    id,
    no,
    name,
    mainNo,
    type,
    productType,
    productImg,
    printedVersion,
    unitType,
    packingCount,
    packingAndinnerBoxCountShow,
    salePrice,
  };
}

export const linesOf = ({ crmQuoteDetailList }: Row): QuoteLine[] =>
  (crmQuoteDetailList ?? []).map(({ product, price, revisionMinmum, discount, newProduct, remarks }: Row) => ({
    id: product.id,
    product: quotedProduct(product, price),
    moq: revisionMinmum,
    discount,
    newProduct,
    remarks,
  }));

/** The lines of the goods that are still chosen, as they were written, and behind them a new one for each further product. */
export function linesFor(goods: Goods[], lines: QuoteLine[]): QuoteLine[] {
  const chosen = new Set(goods.map(({ id }) => id));
  const written = new Set(lines.map(({ id }) => id));
  const further = goods.filter(({ id }) => !written.has(id));
  return [
    ...lines.filter(({ id }) => chosen.has(id)),
    ...further.map(({ id, product }): QuoteLine => ({ id, product: { ...product }, moq: '1' })),
  ];
}

export function quoteRecord({ startdate, enddate, cusObj, dealBy, remarks }: Row, lines: QuoteLine[], id: string) {
  const isFormal = cusObj.isFormalCustomer === FORMAL;
  return {
    id,
    customer: named(isFormal ? cusObj : undefined),
    crmClue: named(isFormal ? undefined : cusObj),
    dealBy: named(dealBy),
    remarks,
    crmQuoteDetailList: lines.map(({ id, product, moq, discount, newProduct, remarks }) => ({
      product: { id, packingCount: product.packingCount },
      price: product.salePrice,
      unitType: product.unitType?.name ?? '',
      revisionMinmum: moq,
      discount: isBlank(discount) ? '100' : discount,
      newProduct: newProduct || '',
      remarks: remarks || '',
    })),
    isFormalCustomer: cusObj.isFormalCustomer,
    startdate,
    enddate,
  };
}

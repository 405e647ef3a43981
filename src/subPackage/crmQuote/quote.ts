/** A quote as its form holds it: the fields of its header, its lines, and the record that is saved. */
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import { formFields } from '@/components/TalmUI/form/tl_form/values';
import { pickers } from '@/components/TalmUI/picker/pickers';
import { FORMAL, LEAD } from '@/records/codes';
import type { Quantity } from '@/records/common';
import type { Partly } from '@/records/fields';
import type { Material, Product } from '@/records/goods';
import type { Customer } from '@/records/partners';
import type { Quote, QuoteLine } from '@/records/quotes';
import { dateOnly, getNextMonthDateFormatted, today } from '@/utils/dates';
import { isBlank, linked, named } from '@/utils/records';
import { isFormal, partnerOf } from './crmQuote';

/** What a quote keeps of its goods, of all four kinds: a whole record would be ten times as long. */
const kept = [
  'id',
  'no',
  'code',
  'name',
  'mainNo',
  'type',
  'productType',
  'productImg',
  'materialImg',
  'printedVersion',
  'wmsMaterialTypeName',
  'unitType',
  'packingCount',
  'packingAndinnerBoxCountShow',
  'salePrice',
] as const;

export type QuotedGoods = Partly<Pick<Product & Material, (typeof kept)[number]>>;

export interface Goods {
  /** That of the product. */
  id: string;
  product: QuotedGoods;
}

/** Two lines may have the same product, and some have none. In each, its `salePrice` is the quoted one. */
export interface CartLine extends Goods, Partial<Pick<QuoteLine, 'discount' | 'newProduct' | 'remarks'>> {
  /** The least quantity that can be ordered. */
  moq: Quantity;
}

export interface Header extends Pick<Partly<Quote>, 'startdate' | 'enddate' | 'remarks' | 'dealBy'> {
  /** The customer or the lead. */
  cusObj?: Partly<Customer> & { isFormalCustomer?: string };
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
      extParams: pickers.customer,
    },
    { name: 'cusObj.isFormalCustomer', tag: 'hidden' },
    { name: 'cusObj.customerType.name', label: '客户分类', tag: 'text' },
    { name: 'dealBy.name', label: '业务员', tag: 'jumpSelectPage', extParams: pickers.salesman },
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ] satisfies recordField<Header>[]);

/** What the fields start with, where the header says nothing else. */
export const withDates = (header: Header = {}): Header => ({
  ...header,
  startdate: header.startdate || today(),
  enddate: header.enddate || getNextMonthDateFormatted(),
});

/** The header of a saved quote, whose customer may still be a lead. */
export function headerOf(quote: Partly<Quote>): Header {
  const { startdate, enddate, dealBy, remarks } = quote;
  const cusObj = { ...linked(partnerOf(quote)), isFormalCustomer: isFormal(quote) ? FORMAL : LEAD };
  return { startdate, enddate, cusObj, dealBy: linked(dealBy), remarks };
}

/** A copy of a quote that has run out is dated like a new one. */
export function copiedHeader(quote: Partly<Quote>): Header {
  const header = headerOf(quote);
  const hasRunOut = dateOnly(header.enddate) < today();
  return hasRunOut ? { ...header, startdate: '', enddate: '' } : header;
}

export function quotedGoods(goods: QuotedGoods, salePrice = goods.salePrice): QuotedGoods {
  return { ...Object.fromEntries(kept.map(name => [name, goods[name]])), salePrice };
}

/** A new line. */
export const lineFor = (goods: QuotedGoods): CartLine => ({ id: goods.id!, product: quotedGoods(goods), moq: '1' });

/** A line without goods keeps its own unit. */
const goodsQuoted = ({ product, material, unitType }: Partly<QuoteLine>): QuotedGoods =>
  [product, material].find(goods => goods?.id) ?? { unitType: { name: unitType } };

export const quotedLines = ({ crmQuoteDetailList }: Partly<Quote>): CartLine[] =>
  (crmQuoteDetailList ?? []).map(line => {
    const { price, revisionMinmum, discount, newProduct, remarks } = line;
    const goods = goodsQuoted(line);
    return {
      id: goods.id ?? '',
      product: quotedGoods(goods, price),
      moq: revisionMinmum ?? '',
      discount,
      newProduct,
      remarks,
    };
  });

/** The lines of the goods that are still chosen, as they were written, and behind them a new one for each further product. */
export function linesFor(goods: Goods[], lines: CartLine[]): CartLine[] {
  const chosen = new Set(goods.map(({ id }) => id));
  const written = new Set(lines.map(({ id }) => id));
  return [
    // Nobody can choose what has no goods.
    ...lines.filter(({ id }) => !id || chosen.has(id)),
    ...goods.filter(({ id }) => !written.has(id)).map(({ id, product }) => ({ ...lineFor(product), id })),
  ];
}

const lineRecord = ({ id, product, moq, discount, newProduct, remarks }: CartLine) =>
  ({
    product: { id, packingCount: product.packingCount },
    price: product.salePrice,
    unitType: product.unitType?.name ?? '',
    revisionMinmum: moq,
    discount: isBlank(discount) ? '100' : discount,
    newProduct: newProduct ?? '',
    remarks: remarks || '',
  }) satisfies Partly<QuoteLine>;

export function quoteRecord({ startdate, enddate, cusObj, dealBy, remarks }: Header, lines: CartLine[], id: string) {
  const isFormal = cusObj?.isFormalCustomer === FORMAL;
  return {
    id,
    customer: named(isFormal ? cusObj : undefined),
    crmClue: named(isFormal ? undefined : cusObj),
    dealBy: named(dealBy),
    remarks,
    crmQuoteDetailList: lines.map(lineRecord),
    isFormalCustomer: cusObj?.isFormalCustomer,
    startdate,
    enddate,
  } satisfies Partly<Quote>;
}

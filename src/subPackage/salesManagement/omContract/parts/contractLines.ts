/** The lines of a sales order, in their mark units. */
import { lawOf } from '@/components/TalmUI/form/documentForm/customerHead';
import { askFor } from '@/components/TalmUI/form/documentForm/missingField';
import { markGroups, numberBatches, type MarkUnit } from '@/components/TalmUI/lines/markUnits/markUnits';
import type { LineSection } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { pickGoods } from '@/components/TalmUI/picker/pick';
import { FINISHED, goodsKinds, isProduct } from '@/records/codes';
import type { Money, Quantity } from '@/records/common';
import type { ListName, Partly, Told } from '@/records/fields';
import type { Product } from '@/records/goods';
import type { Customer } from '@/records/partners';
import type { QuoteLine } from '@/records/quotes';
import type { SalesOrder, SalesOrderLine } from '@/records/sales';
import { dateOnly } from '@/utils/dates';
import { amountOf, goodsOf, packingText, quantityText, sumOf, unitOf, volumeText } from '@/utils/goods';
import { numMul, numSub, toFixed } from '@/utils/numbers';
import { showTips } from '@/utils/pageFeedback';
import { isBlank } from '@/utils/records';

/**
 * The name under which a unit holds its lines, the same as that of the list in a stored order.
 */
export const itemsKey = 'omContractDetailList' satisfies ListName<SalesOrder>;

type Stored = Partly<SalesOrderLine>;
type Typed = 'num' | 'price' | 'discount' | 'otherInAmt1' | 'otherInAmt2' | 'otherInAmt3';
type Noted = 'companyNo' | 'customerNo' | 'omContractBatchNo' | 'deliveryDate' | 'remarks' | 'omMark';

/** A line as the form holds it. */
export interface OrderLine
  extends Pick<Stored, Typed | Noted | 'product' | 'unitType'>, Told<'amount' | 'discountAmt' | 'volume'> {
  /** Kind of the goods. */
  type?: string;
  /** What the goods cost everybody. */
  salePrice?: Money;
  /**
   * A stored order has '1' for yes; `storedLine` turns it into the boolean that the switch needs.
   */
  stickersImg: boolean;
  /** The line of a quote that it was taken from. */
  crmQuoteDetailId: string;
}

export type OrderUnit = MarkUnit<typeof itemsKey, OrderLine>;

/** What the lines know of their order. */
export interface OrderTerms {
  units: OrderUnit[];
  /** `{}` while none is chosen. */
  customer: Partly<Customer>;
  quoteId: string;
  /** The lines were just taken from the quote, and none can be added. */
  isTaken: boolean;
}

/**
 * Besides filling new lines, these keys decide which fields `storedLine` takes over, so a field
 * added here is also read from stored orders.
 */
const emptyLine = {
  num: '' as Quantity,
  discount: '' as Quantity,
  otherInAmt1: 0,
  otherInAmt2: 0,
  otherInAmt3: 0,
  companyNo: '',
  customerNo: '',
  deliveryDate: '',
  stickersImg: false,
  remarks: '',
  crmQuoteDetailId: '',
} satisfies Partial<OrderLine>;

/** Goods as they are chosen, scanned, quoted or stored. */
interface Goods {
  product?: Partly<Product>;
  /** Customers may have prices of their own. */
  salePrice?: Money;
}

/** A line for chosen goods. */
export function lineOf(row: Goods, law: string): OrderLine {
  // A price in the row goes before that of the product: 3 in the row and 2.5 in the product give
  // 3. Only an undefined price falls back, a null stays.
  const { product, salePrice = product?.salePrice } = row;
  // The product's own unit goes first, and that of the row stands in when the product has none.
  const unitType = unitOf({ product }) || unitOf(row);
  // Without a rebate the discount is 100, the full price; a rebate of '95' becomes the discount as
  // it is.
  return { ...emptyLine, product, type: product?.type, unitType, salePrice, price: salePrice, discount: law || 100 };
}

/** A line of a quote, to be ordered. */
export const quotedLine = (line: Partly<QuoteLine>, law: string): OrderLine => ({
  ...lineOf(line, law),
  price: line.price,
  discount: isBlank(line.discount) ? law || 100 : line.discount,
  crmQuoteDetailId: line.id!,
});

/** A line of a stored order. */
export function storedLine(line: Stored): OrderLine {
  // Null and undefined become '', but 0 and '0' stay, so a stored discount of 0 isn't taken for a
  // missing one. Spread after `lineOf`, these values replace its default discount of 100; the
  // fields after them in turn replace raw values that the form holds differently, such as the
  // date.
  const held = (Object.keys(emptyLine) as (keyof Stored)[]).map(name => [name, line[name] ?? '']);
  return {
    ...lineOf(line, ''),
    ...(Object.fromEntries(held) as Pick<OrderLine, keyof typeof emptyLine>),
    price: line.price ?? '',
    stickersImg: line.stickersImg === '1',
    crmQuoteDetailId: line.crmQuoteDetail?.id ?? '',
    deliveryDate: dateOnly(line.deliveryDate),
  };
}

/**
 * The column, the total and the rebate all take the amount from here, so that they agree.
 */
export const amount = (line: OrderLine) => amountOf(line, line.discount);

/** Whether the customer's rebate allows no such discount. */
export const isBelow = ({ discount }: OrderLine, law: string) => !isBlank(discount) && Number(discount) < Number(law);

/**
 * What the discount takes off: quantity times price, less the amount. For 10 at 3 with an amount
 * of 27 that is 30 - 27 = 3. A blank quantity or price counts as 0.
 */
const rebate = (line: OrderLine) => toFixed(numSub(numMul(line.num || 0, line.price || 0), amount(line)));

/**
 * Gets all units and not just the changed one. It has to follow whatever adds or changes lines,
 * which is why `putGoods` and `changed` both call it.
 */
const renumber = ({ units }: OrderTerms) => numberBatches(units, itemsKey, 'omContractBatchNo');

/** Orders hold products alone: whatever else were saved could never be changed again. */
export function refuseOrderGoods(goods?: Partly<Pick<Product, 'id' | 'name' | 'type'>>) {
  if (!goods?.id) return '没有商品的明细不能加入订单';
  // Goods that name no type count as finished goods. An empty result means that they may be
  // ordered, so callers only test whether there is a text.
  const kind = String(goods.type ?? FINISHED);
  return isProduct(kind) ? '' : `${goodsKinds[Number(kind)]}“${goodsOf(goods).name}”不能加入订单`;
}

/**
 * Both picked and scanned goods come in here. The rebate is that of the customer at this moment,
 * and lines already in the unit keep their discount.
 */
export function putGoods(order: OrderTerms, unit: OrderUnit, goods: Goods[]) {
  unit[itemsKey].push(...goods.map(one => lineOf(one, lawOf(order.customer))));
  renumber(order);
}

export function contractLines(order: OrderTerms, scan: (unit: OrderUnit) => void): LineSection<OrderLine, OrderUnit> {
  function add(unit: OrderUnit) {
    // The picker needs the customer's id for the goods it offers, so without a customer that field
    // is asked for and no picker opens, just as when scanning.
    const customerId = order.customer.id;
    if (!customerId) return askFor('customer.name');
    pickGoods({ customerId, title: '选择商品' }, goods => putGoods(order, unit, goods));
  }

  return {
    title: '明细信息',
    groups: { ...markGroups, itemsKey, add, scan },
    // A function, so that it follows `isTaken` when that changes later.
    canAdd: () => !order.isTaken,
    values: {
      salePrice: { label: '标准单价', only: 'popup' },
      price: { tag: 'number', label: '单价', unit: '元' },
      num: { tag: 'numberBox', label: '数量', popupLabel: '交易数量', unit: packingText },
      discount: {
        tag: 'number',
        label: '折扣',
        popupLabel: '折扣率',
        unit: '%',
        max: 100,
        // This only warns, the typed discount stays. With a rebate of 95, 90 warns while 95 and a
        // blank discount don't. An empty rebate counts as 0, which no discount from 0 up falls
        // below.
        typed(line) {
          const law = lawOf(order.customer);
          if (isBelow(line, law)) showTips(`当前折扣小于客户退点规则 (${law}%)`);
        },
      },
      discountAmt: { label: '折扣金额', text: rebate, only: 'popup' },
      amount: { label: '合计金额', text: amount, isAmount: true },
      volume: { label: '立方数', text: line => volumeText([line]) },
      companyNo: { tag: 'input', label: '公司编号' },
      omContractBatchNo: { label: '批次', only: 'card' },
      customerNo: { tag: 'input', label: '客户货号' },
      deliveryDate: { tag: 'datetime', label: '预交付日期', type: 2, only: 'popup' },
      stickersImg: { tag: 'switch', label: '贴纸', only: 'popup' },
      otherInAmt1: { tag: 'input', label: '运输费', inputType: 'digit' },
      otherInAmt2: { tag: 'input', label: '改版费', inputType: 'digit' },
      otherInAmt3: { tag: 'input', label: '其它费用', popupLabel: '其他费用', inputType: 'digit', canBeNegative: true },
      remarks: { tag: 'textarea', label: '备注', isLongText: true },
    },
    totals: { 立方数合计: volumeText, 总金额: lines => toFixed(sumOf(lines, amount)), 总数量: quantityText },
    changed: () => renumber(order),
  };
}

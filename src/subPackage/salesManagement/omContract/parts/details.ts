/** What the view and the track page tell of the head of a sales order. */
import { dictText, madeBy } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLine, CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { FieldName } from '@/records/fields';
import type { SalesOrder, SalesOrderLine } from '@/records/sales';
import { sumOf } from '@/utils/goods';
import { numAdd, toFixed } from '@/utils/numbers';
import { isZero, linked } from '@/utils/records';

/**
 * The fees come on top of the line's amount and aren't discounted here: an amount of 30 with fees
 * of 5, 0 and 2 makes 37.
 */
const withFees = ({ amount, otherInAmt1, otherInAmt2, otherInAmt3 }: SalesOrderLine) =>
  [amount, otherInAmt1, otherInAmt2, otherInAmt3].reduce(numAdd, 0);
/** What the order comes to. */
export const orderSum = ({ omContractDetailList = [] }: SalesOrder) => toFixed(sumOf(omContractDetailList, withFees));

/**
 * For fields whose text may be long, marked so that the card can treat them accordingly.
 */
const text = (name: FieldName<SalesOrder>): CardLine<SalesOrder> => ({ text: name, isLongText: true });

const customerType = 'customer.customerType.name';

/**
 * This part and the two after it go into both lists below, so a line added to one of them shows on
 * the view and on the track page.
 */
const trade: CardLines<SalesOrder> = {
  结账方式: dictText('settlement_mode', 'settlementMode'),
  业务员: ({ dealBy }) => linked(dealBy).name,
  客户单号: 'customerOrderNo',
  交货日期: 'deliverDate',
};
const people: CardLines<SalesOrder> = {
  联系人: 'contacterName',
  联系人电话: 'contacterMobile',
  收货人: 'consigneeName',
  收货人电话: 'consigneeMobile',
};
const texts: CardLines<SalesOrder> = {
  送货地址: text('deliveryAddr'),
  注意事项: text('remarks'),
  备注: text('secondRemarks'),
};

export const details: CardLines<SalesOrder>[] = [
  {
    客户: ({ customer }) => linked(customer).name,
    客户分类: customerType,
    ...trade,
    // A deposit of zero gives an empty text, any other is passed on as stored.
    定金总额: ({ depositTotal }) => (isZero(depositTotal) ? '' : depositTotal),
  },
  people,
  texts,
  madeBy('日期'),
];

/**
 * One single group, where `details` has four. Number and date of the order stand only here, the
 * deposit and the `madeBy` lines only there.
 */
export const tracked: CardLines<SalesOrder>[] = [
  {
    订单单号: 'no',
    订单日期: 'dealDate',
    客户名称: ({ customer }) => linked(customer).name,
    客户分类: customerType,
    ...trade,
    ...people,
    ...texts,
  },
];

/** Deliveries and returns, as the track pages of customers and orders show them. */
import { amountText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { DeliveredBatch, ReturnedGoods } from '@/records/history';

export const deliveryFacts: CardLines<DeliveredBatch> = {
  销货单号: 'omOrder.no',
  销货批次号: 'batchNo',
  销货日期: 'omOrder.dealDate',
  业务员: 'dealBy.name',
  送货时间: 'deliverDate',
  送货地址: { text: 'deliverAddr', isLongText: true },
  收货人: 'consignee',
  收货电话: 'consigneePhone',
  总数量: 'numDisplay',
  总金额: amountText('totalAmt'),
};

/** Its lines name the return that they stand in. */
export const returnNumber = ({ omReturnorderDetailList }: ReturnedGoods) =>
  omReturnorderDetailList?.[0]?.returnorder?.no ?? '';

export const returnFacts: CardLines<ReturnedGoods> = {
  退货单号: returnNumber,
  退货日期: 'dealDate',
  关联销货批次: 'orderBatch.batchNo',
  业务员: 'dealBy.name',
  联系人: 'contacter',
  联系人手机号: 'contacterPhone',
  实退金额: amountText('actualAmt'),
  结算账户: 'fiAccountName',
  其他费用: amountText('otherAmt'),
  总数量: 'numDisplay',
  总金额: amountText('totalAmt'),
};

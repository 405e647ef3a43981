/** What has happened with a customer: kinds of records, each with its name at the server and what its cards tell. */
import { dictText, stepText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLines, Row } from '@/components/TalmUI/list/tl_dataTable/declaration';
import { talme } from '@/utils/talme';

export interface HistoryKind {
  targetType: string;
  /** The field that titles a card. */
  title?: string;
  lines: CardLines;
}

const person: CardLines = { 手机: 'mobile', 职务: 'jobType', 电话: 'tel', 邮箱: 'email', QQ: 'qq', 微信: 'wx' };
const settlement = dictText('settlement_mode', 'settleAccountsMode');

export const histories: Record<string, HistoryKind> = {
  联系人: { targetType: 'contacter', title: 'name', lines: person },
  收货人: { targetType: 'consignee', title: 'name', lines: person },
  信用额度变更: {
    targetType: 'credit',
    lines: {
      '总额度(变更前)': 'beforeChangeAmtTotal',
      '可用额度(变更前)': row => talme.numSub(row.beforeChangeAmtTotal, row.beforeChangeAmtUsed),
      '已用额度(变更前)': 'beforeChangeAmtUsed',
      变更额度: 'creditChangeAmount',
      '总额度(变更后)': 'afterChangeAmtTotal',
      '可用额度(变更后)': row => talme.numSub(row.afterChangeAmtTotal, row.afterChangeAmtUsed),
      '已用额度(变更后)': 'afterChangeAmtUsed',
      变更原因: 'creditChangeReason',
      变更人: 'createBy.name',
      变更时间: 'createDate',
      备注: 'remarks',
    },
  },
  报价单: {
    targetType: 'quote',
    title: 'no',
    lines: {
      报价单号: 'no',
      报价日期: 'startdate',
      有效日期至: 'enddate',
      客户: ({ isFormalCustomer, crmClue, customer }) => (isFormalCustomer === '1' ? crmClue : customer)?.name,
      业务员: ({ isDealByEmployee, ownBy, dealBy }) => (isDealByEmployee === '1' ? ownBy : dealBy)?.name,
      总数量: 'numDisplay',
      总金额: 'amount',
      审核人: 'auditBy.name',
      审核状态: ({ status }) => stepText(['未审核', '已审核'], status),
      审核时间: 'auditDate',
      备注: 'remarks',
    },
  },
  订单: {
    targetType: 'contract',
    title: 'no',
    lines: {
      订单单号: 'no',
      订单日期: 'startDate',
      定金总额: 'depositTotal',
      总数量: 'numDisplay',
      总金额: 'totalAmt',
      销货类型: dictText('order_status', 'orderStatus'),
      业务员: 'dealBy.name',
      联系人: 'contacterName',
      联系人手机号: 'contacterMobile',
      客户单号: 'customerOrderNo',
      收货人: 'consigneeName',
    },
  },
  销货单: {
    targetType: 'order',
    title: 'batchNo',
    lines: {
      销货单号: 'omOrder.no',
      销货批次号: 'batchNo',
      销货日期: 'omOrder.dealDate',
      业务员: 'dealBy.name',
      送货时间: 'deliverDate',
      送货地址: 'deliverAddr',
      收货人: 'consignee',
      收货电话: 'consigneePhone',
      总数量: 'numDisplay',
      总金额: 'totalAmt',
    },
  },
  销售退货单: {
    targetType: 'returnOrder',
    title: 'batchNo',
    lines: {
      退货单号: 'omReturnorderDetailList.0.returnorder.no',
      退货日期: 'dealDate',
      关联销货批次: 'orderBatch.batchNo',
      业务员: 'dealBy.name',
      联系人: 'contacter',
      联系人手机号: 'contacterPhone',
      实退金额: 'actualAmt',
      结算账户: 'fiAccountName',
      其他费用: 'otherAmt',
      总数量: 'numDisplay',
      总金额: 'totalAmt',
    },
  },
  收款明细: {
    targetType: 'receive',
    title: 'no',
    lines: {
      单号: 'no',
      结款方式: settlement,
      款项类型: 'costBase.name',
      应收金额: 'actualAmt',
      已收金额: 'cashierAmt',
      红冲金额: 'reverseAmt',
      差额: 'diffAmt',
      结账状态: dictText('fi_cost_status', 'inventoryStatus'),
    },
  },
  付款明细: {
    targetType: 'pay',
    title: 'no',
    lines: {
      单号: 'no',
      结款方式: settlement,
      款项类型: 'costBase.name',
      应付金额: 'amount',
      实际已付: 'cashierAmt',
      预付金额: 'beforeAmt',
      应收对冲: 'oppositeAmt',
      红冲金额: 'reverseAmt',
    },
  },
  商机: {
    targetType: 'chance',
    lines: { 商机编号: 'opportunityNumber', 可能性: 'probability', 预计金额: 'expectedAmount' },
  },
  跟进记录: { targetType: 'record', lines: { 跟进日期: 'recordDate', 跟进内容: 'content' } },
  操作日志: {
    targetType: 'log',
    lines: {
      操作日期: 'createDate',
      操作人: 'userName',
      操作内容: dictText('action_type', 'actionType'),
      对象类型: dictText('object_type', 'objectType'),
      目标名称: 'targetName',
    },
  },
};

/** The reply says of all its quotes alike whose salesman they name. */
export const rowsOf = ({ data, wmsSetting }: Row): Row[] =>
  (data ?? []).map((row: Row) => ({ ...row, isDealByEmployee: wmsSetting?.isDealByEmployee }));

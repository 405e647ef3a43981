/** What has happened with a customer, kind by kind. */
import { getCrmCustomerTrackList } from '@/api/crm';
import type { ListCall } from '@/components/TalmUI/list/paging/usePaging';
import { amountText, dictText, stepText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { HistoryKind } from '@/components/TalmUI/view/history/history';
import { auditStates, LEAD } from '@/records/codes';
import type {
  CreditChange,
  DeliveredBatch,
  FollowUp,
  KnownPerson,
  LogEntry,
  Opportunity,
  ReturnedGoods,
  Settled,
} from '@/records/history';
import type { Quote } from '@/records/quotes';
import type { SalesOrder } from '@/records/sales';
import { deliveryFacts, returnFacts, returnNumber } from '@/subPackage/salesManagement/history';
import { money, numSub } from '@/utils/numbers';

/**
 * The name is missing here because both kinds below use it as their title.
 */
const person: CardLines<KnownPerson> = {
  手机: 'mobile',
  职务: 'jobType',
  电话: 'tel',
  邮箱: 'email',
  QQ: 'qq',
  微信: 'wx',
};
const contacts: HistoryKind<KnownPerson> = { targetType: 'contacter', title: 'name', lines: person };
const consignees: HistoryKind<KnownPerson> = { targetType: 'consignee', title: 'name', lines: person };

/**
 * What is available isn't in the reply but is worked out as total less used, before and after the
 * change: a total of 20000 with 35.5 used leaves 19964.5. The entries have no title.
 */
const creditChanges: HistoryKind<CreditChange> = {
  targetType: 'credit',
  lines: {
    '总额度(变更前)': amountText('beforeChangeAmtTotal'),
    '可用额度(变更前)': change => money(numSub(change.beforeChangeAmtTotal, change.beforeChangeAmtUsed)),
    '已用额度(变更前)': amountText('beforeChangeAmtUsed'),
    变更额度: amountText('creditChangeAmount'),
    '总额度(变更后)': amountText('afterChangeAmtTotal'),
    '可用额度(变更后)': change => money(numSub(change.afterChangeAmtTotal, change.afterChangeAmtUsed)),
    '已用额度(变更后)': amountText('afterChangeAmtUsed'),
    变更原因: 'creditChangeReason',
    变更人: 'createBy.name',
    变更时间: 'createDate',
    备注: 'remarks',
  },
};

/** Each says whose name its salesman has: the reply tells it of all alike. */
interface ListedQuote extends Quote {
  /**
   * Filled in by loadHistory from the settings of the reply. It is undefined where the reply has
   * none, and then the quote names `dealBy`.
   */
  isDealByEmployee?: string;
}

const quotes: HistoryKind<ListedQuote> = {
  targetType: 'quote',
  title: 'no',
  lines: {
    报价单号: 'no',
    报价日期: 'startdate',
    有效日期至: 'enddate',
    // A quote can be made out to a lead, who stands in another property than a customer. Any value
    // other than LEAD, even a missing one, takes the customer.
    客户: ({ isFormalCustomer, crmClue, customer }) => (isFormalCustomer === LEAD ? crmClue : customer)?.name,
    // Compared with the string '1', so a number 1 would name `dealBy` instead of `ownBy`.
    业务员: ({ isDealByEmployee, ownBy, dealBy }) => (isDealByEmployee === '1' ? ownBy : dealBy)?.name,
    总数量: 'numDisplay',
    总金额: amountText('amount'),
    审核人: 'auditBy.name',
    审核状态: ({ status }) => stepText(auditStates, status),
    审核时间: 'auditDate',
    备注: 'remarks',
  },
};

/**
 * Sales orders go by the target type 'contract'; 'order' is that of the deliveries below. Salesman
 * is a nested record here, but contact and consignee are flat names of the order itself.
 */
const orders: HistoryKind<SalesOrder> = {
  targetType: 'contract',
  title: 'no',
  lines: {
    订单单号: 'no',
    订单日期: 'startDate',
    定金总额: amountText('depositTotal'),
    总数量: 'numDisplay',
    总金额: amountText('totalAmt'),
    销货类型: dictText('order_status', 'orderStatus'),
    业务员: 'dealBy.name',
    联系人: 'contacterName',
    联系人手机号: 'contacterMobile',
    客户单号: 'customerOrderNo',
    收货人: 'consigneeName',
  },
};

/**
 * The title is a path into the order that the batch belongs to. The lines of deliveries and
 * returns come from sales management, so a change there shows here too.
 */
const deliveries: HistoryKind<DeliveredBatch> = { targetType: 'order', title: 'omOrder.no', lines: deliveryFacts };
const returns: HistoryKind<ReturnedGoods> = { targetType: 'returnOrder', title: returnNumber, lines: returnFacts };

/**
 * Uses the same dictionary as the customer's own mode of settlement, but these records call the
 * property `settleAccountsMode`.
 */
const settlement = dictText<Settled>('settlement_mode', 'settleAccountsMode');
const received: HistoryKind<Settled> = {
  targetType: 'receive',
  title: 'no',
  lines: {
    单号: 'no',
    结款方式: settlement,
    款项类型: 'costBase.name',
    应收金额: amountText('actualAmt'),
    已收金额: amountText('cashierAmt'),
    红冲金额: amountText('reverseAmt'),
    差额: amountText('diffAmt'),
    结账状态: dictText('fi_cost_status', 'inventoryStatus'),
  },
};
/**
 * Shares its record type with the receipts above, but the amounts are read differently: what is
 * due is `amount` here and `actualAmt` there, while `cashierAmt` is what has been settled in both.
 */
const paid: HistoryKind<Settled> = {
  targetType: 'pay',
  title: 'no',
  lines: {
    单号: 'no',
    结款方式: settlement,
    款项类型: 'costBase.name',
    应付金额: amountText('amount'),
    实际已付: amountText('cashierAmt'),
    预付金额: amountText('beforeAmt'),
    应收对冲: amountText('oppositeAmt'),
    红冲金额: amountText('reverseAmt'),
  },
};

const opportunities: HistoryKind<Opportunity> = {
  targetType: 'chance',
  lines: { 商机编号: 'opportunityNumber', 可能性: 'probability', 预计金额: amountText('expectedAmount') },
};
const followUps: HistoryKind<FollowUp> = {
  targetType: 'record',
  lines: { 跟进日期: 'recordDate', 跟进内容: 'content' },
};

/**
 * Action and object type arrive as codes and are turned into text through their dictionaries; the
 * other values are shown as they come.
 */
const log: HistoryKind<LogEntry> = {
  targetType: 'log',
  lines: {
    操作日期: 'createDate',
    操作人: 'userName',
    操作内容: dictText('action_type', 'actionType'),
    对象类型: dictText('object_type', 'objectType'),
    目标名称: 'targetName',
  },
};

/**
 * The keys are captions, and their order here is the order in which they are enumerated. The rows
 * differ from kind to kind, hence `any`.
 */
export const history: Record<string, HistoryKind<any>> = {
  联系人: contacts,
  收货人: consignees,
  信用额度变更: creditChanges,
  报价单: quotes,
  订单: orders,
  销货单: deliveries,
  销售退货单: returns,
  收款明细: received,
  付款明细: paid,
  商机: opportunities,
  跟进记录: followUps,
  操作日志: log,
};

/**
 * The setting comes once beside the rows, but a line of a card is given just its own row, so the
 * setting is copied onto each. With '1' in the settings, two listed quotes both get '1' and both
 * name `ownBy`. Rows of the other kinds get it as well. Missing data becomes an empty list, and
 * the rest of the reply passes through without the settings.
 */
export const loadHistory: ListCall<any> = (query, ok, fail) =>
  getCrmCustomerTrackList(
    query,
    ({ data, wmsSetting, ...reply }) =>
      ok({
        ...reply,
        data: (data ?? []).map((row: object) => ({ ...row, isDealByEmployee: wmsSetting?.isDealByEmployee })),
      }),
    fail,
  );

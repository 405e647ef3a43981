/** What followed from a sales order: the further tabs of its track page. */
import { amountText, codeText, dictText, stepText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import { operationLog, type HistoryKind } from '@/components/TalmUI/view/history/history';
import { auditStates } from '@/records/codes';
import type {
  DeliveredBatch,
  GoodsBought,
  MouldingGivenOut,
  Reminder,
  ReturnedGoods,
  Settled,
  WorkGivenOut,
  WorkOrdered,
} from '@/records/history';
import type { StockMovement } from '@/records/reports';
import type { StockLot } from '@/records/stock';
import { deliveryFacts, returnFacts, returnNumber } from '@/subPackage/salesManagement/history';
import { goodsIn, goodsOf, printedVersion, volumeText } from '@/utils/goods';

/**
 * The title is the number of the delivery's order; the number of the batch itself is among the
 * lines.
 */
const deliveries: HistoryKind<DeliveredBatch> = {
  targetType: 'salesOrder',
  title: 'omOrder.no',
  lines: deliveryFacts,
};

/**
 * The title is a function because the number isn't read from the return itself but from its first
 * line. A return without lines gets an empty title.
 */
const returns: HistoryKind<ReturnedGoods> = { targetType: 'salesReturn', title: returnNumber, lines: returnFacts };

/**
 * Work orders and work given out keep their audit state in `status`. Purchases and payables have
 * it in `auditStatus`, so they can't use this and read it themselves.
 */
const auditState = ({ status }: WorkOrdered | WorkGivenOut) => stepText(auditStates, status);
/**
 * Typed for either kind of row, so each list that spreads it narrows it by a cast. A field added
 * here has to exist on both kinds.
 */
const mainProduct: CardLines<WorkOrdered | WorkGivenOut> = {
  主件品号: 'wmsProduct.no',
  主件品名: 'wmsProduct.name',
  主件规格: 'wmsProduct.spec',
  客户: 'customer.name',
};

/**
 * These rows are numbered by `code`, where the other orders in this module have `no`.
 */
const workOrders: HistoryKind<WorkOrdered> = {
  targetType: 'workOrder',
  title: 'code',
  lines: {
    单号: 'code',
    日期: 'date',
    ...(mainProduct as CardLines<WorkOrdered>),
    生产数量: 'productionNum',
    预计开工日期: 'planDateStart',
    预计完工日期: 'planDateEnd',
    前置单据: 'billNo',
    审核状态: auditState,
  },
};

const purchases: HistoryKind<GoodsBought> = {
  targetType: 'purchaseOrder',
  title: 'no',
  lines: {
    单号: 'no',
    业务日期: 'dealDate',
    来源: codeText('purchase_source', 'source'),
    供应商: 'wmsSupplier.name',
    数量: 'numDisplay',
    交货日期: 'deliverDate',
    收货地址: { text: 'deliverAddr', isLongText: true },
    结款方式: 'settlementModeShow',
    审核状态: ({ auditStatus }) => stepText(auditStates, auditStatus),
    结束人: 'endBy.name',
    结束原因: 'endReason',
  },
};

const workGivenOut: HistoryKind<WorkGivenOut> = {
  targetType: 'consignOrder',
  title: 'no',
  lines: {
    单号: 'no',
    日期: 'date',
    ...(mainProduct as CardLines<WorkGivenOut>),
    供应商: 'wmsSupplier.name',
    委外数量: 'num',
    报废数量: 'numScrap',
    前置单据: 'billNo',
    审核状态: auditState,
  },
};

/**
 * Source and scheduling state are shown just as they arrive, while the source of purchases goes
 * through a code table.
 */
const mouldingGivenOut: HistoryKind<MouldingGivenOut> = {
  targetType: 'injectionConsignOrder',
  title: 'no',
  lines: {
    单号: 'no',
    日期: 'date',
    客户: 'customer.name',
    来源: 'source',
    结款方式: dictText('settlement_mode', 'settlementMode'),
    工模号: 'mould.no',
    工模名称: 'mould.name',
    重模号: 'mould.repeatNo',
    已生产模数: 'producedNum',
    排产状态: 'arrangeStatus',
    排产时间: 'arrangeDate',
  },
};

/** Products and materials name their number, and what they are counted among, differently. */
const goodsNumber = (row: object) => goodsOf(row).no;
const goodsName = (row: object) => goodsOf(row).name;
/**
 * The version is read from the goods that `goodsIn` finds and then formatted, so lists of products
 * and of materials can share it.
 */
const version = (row: object) => printedVersion(goodsIn(row).printedVersion);

/**
 * Volumes are worked out from `num`, so the last two lines hand over a copy of the row with a
 * `num` of their own: 1 for a single box, and the size of `incNum` for the whole movement. An
 * `incNum` of -5 counts as 5, which keeps the volume of outgoing goods positive.
 */
const movements: HistoryKind<StockMovement> = {
  targetType: 'inventoryDetail',
  title: goodsName,
  lines: {
    出入库单号: 'billNo',
    品号: goodsNumber,
    货号: 'product.mainNo',
    印刷版本: version,
    装箱数量: 'product.packingAndinnerBoxCountShow',
    仓库: 'warehouse.wholeName',
    // The product's type goes first. That of the material stands in when there is no product or it
    // has no type, and with neither the line has no value.
    产品类型: ({ product, material }) => (product?.productType ?? material?.wmsMaterialType)?.name,
    产品规格: row => goodsIn(row).spec,
    产品重量: row => goodsIn(row).weightShow,
    '立方数(单箱)': row => volumeText([{ ...row, num: 1 }]),
    '立方数(汇总)': row => volumeText([{ ...row, num: Math.abs(Number(row.incNum)) }]),
  },
};

/**
 * Shared by receivables and payables. Their field is `settleAccountsMode`, though the dictionary
 * is the one that other records use with `settlementMode`.
 */
const settlementMode = dictText<Settled>('settlement_mode', 'settleAccountsMode');
const paid = dictText<Settled>('fi_receipt_status', 'receiptStatus');

/**
 * Looks much like the payables, but the amount due is `actualAmt` here and `amount` there, so the
 * two sets of lines can't simply be merged.
 */
const receivables: HistoryKind<Settled> = {
  targetType: 'receivablesOpen',
  title: 'no',
  lines: {
    应收款单号: 'no',
    记账日期: 'dealDate',
    记账方向: codeText('cost_direction', 'costType'),
    结算单位: 'settleUnitName',
    结款方式: settlementMode,
    款项类型: 'costBase.name',
    应收金额: amountText('actualAmt'),
    已收金额: amountText('cashierAmt'),
    预收金额: amountText('beforeAmt'),
    应付对冲: amountText('oppositeAmt'),
    红冲金额: amountText('reverseAmt'),
    结款状态: paid,
    对账状态: dictText('statement_status', 'statementStatus'),
    交换状态: 'exchangeStatus',
  },
};

const payables: HistoryKind<Settled> = {
  targetType: 'payablesOpen',
  title: 'no',
  lines: {
    应付款单号: 'no',
    记账日期: 'dealDate',
    关联单据号: 'billNo',
    结算单位: 'settleUnitName',
    结款方式: settlementMode,
    付款类型: 'costBase.name',
    应付金额: amountText('amount'),
    已付金额: amountText('cashierAmt'),
    预付金额: amountText('beforeAmt'),
    应付对冲: amountText('oppositeAmt'),
    红冲金额: amountText('reverseAmt'),
    审核状态: ({ auditStatus }) => stepText(auditStates, auditStatus),
    结款状态: paid,
    制单人: 'createBy.name',
  },
};

/**
 * `stockNum` is the whole stock and `num` only what is available of it. The packing count is read
 * from the lot itself, not from its product as in the movements.
 */
const stock: HistoryKind<StockLot> = {
  targetType: 'productInventory',
  title: goodsName,
  lines: {
    仓位: { text: 'warehouse.wholeName', isLongText: true },
    品号: goodsNumber,
    货号: 'product.mainNo',
    印刷版本: version,
    装箱数量: 'packingCount',
    品名: goodsName,
    总库存: 'stockNum',
    可用库存: 'num',
    实际销售单价: 'salePrice',
    订单号: 'omContractNo',
    产品重量: row => goodsIn(row).weightShow,
  },
};

/**
 * `num` is the quantity asked for and `fetchedNum` what has been delivered of it; both are shown
 * as they come, without working out the rest.
 */
const reminders: HistoryKind<Reminder> = {
  targetType: 'salesReminder',
  title: 'no',
  lines: {
    跟进流水: 'no',
    跟进时间: 'createDate',
    定金总额: amountText('depositTotal'),
    发货案件: 'content',
    订单号: 'omContractNo',
    客户名称: 'customer.name',
    品号: goodsNumber,
    货号: 'product.mainNo',
    品名: goodsName,
    交货日期: 'deliveryDate',
    数量: 'num',
    已销货量: 'fetchedNum',
  },
};

/**
 * Each key is the label of a tab, and the entries keep the order in which they are written. `any`
 * lets kinds with different rows stand in one record; their fields are checked where each kind is
 * declared.
 */
export const history: Record<string, HistoryKind<any>> = {
  销货单: deliveries,
  销售退货单: returns,
  工单: workOrders,
  采购单: purchases,
  委外单: workGivenOut,
  注塑委外单: mouldingGivenOut,
  出入库明细: movements,
  应收款开账: receivables,
  应付款开账: payables,
  商品库存: stock,
  催销记录: reminders,
  操作日志: operationLog,
};

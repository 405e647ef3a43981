/** What followed from a purchase order: the further tabs of its track page. */
import { amountText, codeText, dictText, stepText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import { operationLog, type HistoryKind } from '@/components/TalmUI/view/history/history';
import { auditStates } from '@/records/codes';
import type { GoodsMoved, HistoryName, Settled } from '@/records/history';
import type { PurchaseReceipt, PurchaseReturn } from '@/records/purchasing';
import { goodsOf } from '@/utils/goods';

/**
 * A HistoryKind ties a server-side targetType to the field that heads a row and to its labelled
 * lines. Plain strings are field paths, such as wmsSupplier.name; functions and the text helpers
 * work a value out.
 */
const receipts: HistoryKind<PurchaseReceipt> = {
  targetType: 'purchaseOrder',
  title: 'no',
  lines: {
    单号: 'no',
    进货日期: 'dealDate',
    供应商: 'wmsSupplier.name',
    进货数量: 'numDisplay',
    进货金额: amountText('purchaseAmt'),
    打印次数: 'printCount',
    审核状态: ({ state }) => stepText(auditStates, state),
    备注: { text: 'remarks', isLongText: true },
  },
};

const returns: HistoryKind<PurchaseReturn> = {
  targetType: 'returnOrder',
  title: 'no',
  lines: {
    单号: 'no',
    关联进货批次: 'wmsPurchaseInBatch.batchNo',
    供应商: 'wmsSupplier.name',
    业务日期: 'dealDate',
    联系人: 'contacter',
    联系电话: 'contacterPhone',
    退货数量: 'numDisplay',
    退货金额: amountText('amount'),
    打印次数: 'printCount',
    采购员: 'dealBy.name',
    审核状态: ({ state }) => stepText(auditStates, state),
  },
};

/**
 * Builds both stock tabs, which differ only in targetType and in the word before three labels: 出库
 * gives 出库单号, 出库日期 and 出库数量.
 */
const movements = (targetType: HistoryName, word: string): HistoryKind<GoodsMoved> => ({
  targetType,
  title: row => goodsOf(row).name,
  lines: {
    [`${word}单号`]: 'billNo',
    [`${word}日期`]: 'billDate',
    结算单位类型: 'settleUintTypeShow',
    结算单位: 'settleUnitName',
    货号: 'product.mainNo',
    品号: row => goodsOf(row).no,
    品名: row => goodsOf(row).name,
    单位: row => goodsOf(row).unit,
    装箱规格: 'packingAndinnerBoxCountShow',
    仓位: { text: 'warehouse.wholeName', isLongText: true },
    // The sign is dropped because the label already tells the direction: an incNum of -12 under
    // 出库数量 reads 12.
    [`${word}数量`]: ({ incNum }) => Math.abs(Number(incNum)),
  },
});

/**
 * Receivables and payables spread these labels before their own. Object keys keep their order, so
 * the shared lines come first, and a label repeated after the spread would replace the shared one.
 */
const debts: CardLines<Settled> = {
  单号: 'no',
  开账日期: 'dealDate',
  单据类型: codeText('cost_direction', 'costType'),
  结算单位类型: 'settleUintTypeShow',
  结算单位: 'settleUnitName',
  关联单据号: 'billNo',
  结款方式: dictText('settlement_mode', 'settleAccountsMode'),
  款项类型: 'costBase.name',
};

const receivables: HistoryKind<Settled> = {
  targetType: 'receivablesOpen',
  title: 'no',
  lines: {
    ...debts,
    应收金额: amountText('actualAmt'),
    已收金额: amountText('cashierAmt'),
    收款到期日期: 'expireDate',
  },
};

/**
 * The full sum is read from amount here but from actualAmt in receivables, while cashierAmt is the
 * settled part in both.
 */
const payables: HistoryKind<Settled> = {
  targetType: 'payablesOpen',
  title: 'no',
  lines: {
    ...debts,
    应付金额: amountText('amount'),
    已付金额: amountText('cashierAmt'),
    状态: dictText('fi_receipt_status', 'receiptStatus'),
  },
};

/**
 * The keys are the tab titles, in this order. The row type is any because each kind reads rows of
 * its own type, which one Record could not name otherwise.
 */
export const history: Record<string, HistoryKind<any>> = {
  进货单: receipts,
  退货单: returns,
  出库明细: movements('inventoryOutDetail', '出库'),
  入库明细: movements('inventoryInDetail', '入库'),
  应收款开账: receivables,
  应付款开账: payables,
  操作日志: operationLog,
};

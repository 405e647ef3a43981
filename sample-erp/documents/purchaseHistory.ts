/** What followed from a purchase order: its goods came, lie on shelves, went back, and are paid. */
import type { PurchaseOrder } from '../../src/records/purchasing';
import type { Calls, Context } from '../calls';
import { followers, historyOf, logOf, movements, owedFor, type Histories } from '../history';
import { goodsIn } from '../lines';
import { purchase } from './wmsPurchase';

const receipts = (bought: PurchaseOrder, context: Context) =>
  followers('wmsPurchaseIn', 'wmsPurchase', [bought], context);
/**
 * Goods go back against a receipt, so a purchase order that nothing came of has no returns either.
 */
const returns = (bought: PurchaseOrder, context: Context) =>
  followers('wmsPurchaseCancel', 'wmsPurchaseIn', receipts(bought, context), context);

/** What these documents have moved of the goods that were bought. */
function moved(documents: { no: string }[], { wmsSupplier, wmsPurchaseDetailList }: PurchaseOrder, context: Context) {
  // Receipts and returns may hold goods of other orders too; only movements of goods bought here
  // are kept.
  const goods = new Set(wmsPurchaseDetailList.map(goodsIn));
  // Every movement is shown with the supplier of this order as its partner, replacing such fields
  // of the movement itself.
  const partner = { settleUintTypeShow: '供应商', settleUnitName: wmsSupplier.name };
  return movements(documents, context)
    .filter(movement => goods.has(goodsIn(movement)))
    .map(movement => ({ ...movement, ...partner }));
}

/**
 * Builds both lists of open sums from the same documents. Each entry lands in exactly one: '1' in
 * receiptPayment makes it payable, anything else receivable.
 */
const owed = (isPayable: boolean) => (bought: PurchaseOrder, context: Context) =>
  owedFor([...receipts(bought, context), ...returns(bought, context)], context).filter(
    ({ receiptPayment }) => (receiptPayment === '1') === isPayable,
  );

const history: Histories<PurchaseOrder> = {
  purchaseOrder: receipts,
  returnOrder: returns,
  inventoryOutDetail: (bought, context) => moved(returns(bought, context), bought, context),
  inventoryInDetail: (bought, context) => moved(receipts(bought, context), bought, context),
  receivablesOpen: owed(false),
  payablesOpen: owed(true),
  // The keys 5 to 7 mark order, receipts and returns, apart from the 1 to 3 of sales orders.
  operationLog: (bought, context) => logOf({ 5: [bought], 6: receipts(bought, context), 7: returns(bought, context) }),
};

export const purchaseHistoryCalls: Calls = {
  '/app/wms/wmsPurchase/getInfoByPurchase': historyOf(purchase, history),
};

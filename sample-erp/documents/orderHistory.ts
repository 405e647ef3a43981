/** What followed from a sales order. Nobody makes work orders for it here, or gives work out. */
import type { Calls, Context } from '../calls';
import { shown } from '../goods';
import {
  deliveredBatches,
  followers,
  historyOf,
  logOf,
  movements,
  owedFor,
  returnedGoods,
  type Histories,
} from '../history';
import { goodsIn, type OfGoods } from '../lines';
import { order, type StoredOrder } from './omContract';
import { lotsFor } from './omOrder';

const deliveries = (ordered: StoredOrder, context: Context) => followers('omOrder', 'omContract', [ordered], context);
/**
 * Returns refer to deliveries and not to the sales order, so the deliveries have to be found
 * first.
 */
const returns = (ordered: StoredOrder, context: Context) =>
  followers('omReturnorder', 'omOrder', deliveries(ordered, context), context);
const purchases = (ordered: StoredOrder, context: Context) =>
  followers('wmsPurchase', 'omContract', [ordered], context);
/**
 * Receipts are likewise reached in two steps, by way of the purchases made for the order.
 */
const receipts = (ordered: StoredOrder, context: Context) =>
  followers('wmsPurchaseIn', 'wmsPurchase', purchases(ordered, context), context);

const sold = (ordered: StoredOrder, context: Context) => [
  ...deliveries(ordered, context),
  ...returns(ordered, context),
];

/**
 * Stands in for the kinds of documents that have no entries here, so their lists are empty.
 */
const none = () => [];

/** With what is told of the goods beside their codes. */
const withFacts = <Row extends OfGoods>({ product, material, ...row }: Row) => ({
  ...row,
  product: product && shown(product),
  material: material && shown(material),
});

const history: Histories<StoredOrder> = {
  // A delivery may hold batches of several sales orders, so those that name another one are left
  // out.
  salesOrder: (ordered, context) =>
    deliveries(ordered, context)
      .flatMap(deliveredBatches)
      .filter(({ omContract }) => omContract.id === ordered.id),
  salesReturn: (ordered, context) => returns(ordered, context).map(returnedGoods),
  workOrder: none,
  purchaseOrder: purchases,
  consignOrder: none,
  injectionConsignOrder: none,
  inventoryDetail(ordered, context) {
    // The documents may also have moved goods that this order doesn't contain; the set keeps those
    // out of the list.
    const goods = new Set(ordered.omContractDetailList.map(goodsIn));
    // Both directions belong here: what went to the customer and came back, and what was bought in
    // for the order.
    const moved = [...sold(ordered, context), ...receipts(ordered, context)];
    return movements(moved, context)
      .filter(movement => goods.has(goodsIn(movement)))
      .map(withFacts);
  },
  // Only deliveries and returns count towards what is receivable, and only receipts of purchases
  // towards what is payable.
  receivablesOpen: (ordered, context) => owedFor(sold(ordered, context), context),
  payablesOpen: (ordered, context) => owedFor(receipts(ordered, context), context),
  // Stock is looked up by the lines of the order itself, so it shows even when nothing has been
  // delivered.
  productInventory: (ordered, context) => lotsFor(ordered.omContractDetailList, context).map(withFacts),
  salesReminder: none,
  // The keys tell the kinds of documents apart in the log. The history of purchases uses 5 to 7,
  // so the two don't overlap.
  operationLog: (ordered, context) =>
    logOf({ 1: [ordered], 2: deliveries(ordered, context), 3: returns(ordered, context) }),
};

export const orderHistoryCalls: Calls = { '/app/om/omContract/getInfoByContract': historyOf(order, history) };

/** The goods of a carry order, as its form holds them and as they are saved. */
import type { One } from '@/api/endpoint';
import { getUnFetchOmOrder } from '@/api/om';
import type { Taking } from '@/components/TalmUI/form/documentForm/taking';
import type { PickedLines } from '@/components/TalmUI/picker/linePicker/linePicker.vue';
import { pickGoods } from '@/components/TalmUI/picker/pick';
import { usePage } from '@/platform/pageStack';
import type { Named, Quantity } from '@/records/common';
import type { SalesDeliveryBatch, SalesDeliveryLine } from '@/records/deliveries';
import type { Partly, Told } from '@/records/fields';
import type { Product } from '@/records/goods';
import type { CarriedLine } from '@/records/logistics';
import type { OfferedProduct } from '@/records/quotes';
import { batchPicker } from '@/subPackage/salesManagement/omReturnOrder/omReturnOrder';
import { bill } from '@/utils/bill';
import { goodsIn, paidPercent, unitOf } from '@/utils/goods';
import { numSub } from '@/utils/numbers';
import { askUser } from '@/utils/pageFeedback';
import { isBlank, linked, membersOf, named } from '@/utils/records';

/** Whom the server knows an order to be for, if anybody: it goes back with every save. */
export const customerOf = ({ customer }: { customer?: Partly<Named> }) =>
  customer?.id ? { customer: named(customer) } : {};

/** What ties a line to its sales delivery, whether or not its form shows it. */
const ties = ['omOrderNo', 'omContractNo', 'omContractBatchNo', 'packingCount'] as const;
const terms = ['price', 'discount', 'remarks'] as const;

type Held = (typeof ties | typeof terms)[number] | 'customer' | 'wmsWarehouse' | 'unitType';

/** A line as the form holds it. */
export interface LoadedLine extends Pick<Partly<CarriedLine>, Held>, Told<'amount' | 'shelf'> {
  product: Partly<Product>;
  num: Quantity;
}

const lineOf = (line: Partly<LoadedLine>): LoadedLine => ({
  product: {},
  num: '',
  discount: '100',
  remarks: '',
  ...line,
});

/** Chosen goods go at what their unit is sold for. */
export const goodsLine = ({ product, unitType, salePrice = product?.salePrice }: Partly<OfferedProduct>) =>
  lineOf({ product, unitType, price: salePrice });

/** Lets the user choose goods, each of which becomes a line of its own. */
export const addGoods = (title: string, lines: LoadedLine[]) =>
  pickGoods({ title }, goods => lines.push(...goods.map(goodsLine)));

/** A line of a stored order; the goods keep their kind. */
export const storedLine = ({ goods, carryNum, ...line }: Partly<CarriedLine>): LoadedLine =>
  lineOf({
    ...membersOf(line, ...ties, ...terms, 'unitType'),
    customer: line.customer,
    wmsWarehouse: line.wmsWarehouse,
    product: goods ?? {},
    num: carryNum,
  });

/** The goods of a sales delivery, of whom and by which number. */
export const deliveredLine = (line: Partly<SalesDeliveryLine>, { customer, omOrder }: Partly<SalesDeliveryBatch>) =>
  lineOf({
    ...membersOf(line, 'omContractNo', 'omContractBatchNo', 'packingCount', ...terms),
    wmsWarehouse: line.wmsWarehouse,
    product: goodsIn(line),
    unitType: unitOf(line),
    discount: isBlank(line.discount) ? line.discountRate : line.discount,
    // Without what has come back.
    num: numSub(line.num, line.fetchedNum),
    omOrderNo: omOrder?.no,
    customer,
  });

/** What the server knows of the goods, and where they come from: a save that left it out would cut them off. */
export function lineRecord(line: LoadedLine, sort: number) {
  const { id, mainNo, name, type = '0' } = line.product;
  const { id: shelfId, parentId, rootParent } = linked(line.wmsWarehouse);
  return {
    ...membersOf(line, ...ties, ...terms),
    discount: paidPercent(line.discount),
    ...customerOf(line),
    ...(shelfId && { wmsWarehouse: { id: shelfId, parent: { id: parentId }, rootParent: { id: rootParent?.id } } }),
    carryNum: line.num || 0,
    sort,
    unitType: unitOf(line),
    goods: { id, mainNo, name, type },
  } satisfies Partly<CarriedLine & { wmsWarehouse: { parent: Named } }>;
}

/** 取单: the goods of a sales delivery. `held` are the lines that the form has already. */
export function fromDeliveries(held: () => LoadedLine[], put: (batch: Partly<SalesDeliveryBatch>) => void) {
  const page = usePage();
  const isHeld = ({ omOrder, omOrderDetailList = [] }: Partly<SalesDeliveryBatch>) =>
    held().some(
      line => line.omOrderNo === omOrder?.no && omOrderDetailList.some(taken => goodsIn(taken).id === line.product.id),
    );
  const taking: Taking = {
    from: batchPicker,
    query: () => ({ billId: '', currentSelectedCustomId: '' }),
    fetch: ({ lines, document }: PickedLines<SalesDeliveryLine, SalesDeliveryBatch>, ok, fail) => {
      const incDetailIds = lines.map(({ id }) => id).join();
      getUnFetchOmOrder({ id: document!.id, incDetailIds, billId: '', billType: bill.OM_RETURNORDER }, ok, fail);
    },
    into: (_, { data }: One<SalesDeliveryBatch>) =>
      isHeld(data)
        ? askUser(page, `单中已有销货单${data.omOrder.no}的这些商品，确定再取一次吗？`, () => put(data))
        : put(data),
  };
  return { 销货单: taking };
}

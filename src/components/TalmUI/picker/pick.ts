/** The picker pages that many documents take their lines from. `picked` hears of what was ticked, in its order. */
import { pageUrl, type QueryValues } from '@/platform/address';
import type { OrderedLine } from '@/records/deliveries';
import type { OfferedProduct } from '@/records/quotes';
import type { StockLot } from '@/records/stock';
import { openPicker, openPickerWith } from '@/utils/pickerPages';
import type { PickedLines } from './linePicker/linePicker.vue';
import { pickers } from './pickers';

/** Products; where a customer is named, the server offers his, at his prices. */
export const pickGoods = (query: { title: string; customerId?: string }, picked: (goods: OfferedProduct[]) => void) =>
  openPicker<OfferedProduct[] | null>('/subPackage/crmQuote/index/crmQuoteForm', query, goods => picked(goods ?? []));

/** Rows of the stock. Those with the ids in `taken` can be chosen again, and are marked. */
export const pickLots = (query: QueryValues, picked: (lots: StockLot[]) => void, taken: string[] = []) =>
  openPickerWith<PickedLines<StockLot> | null>(pageUrl(pickers.stock.pageUrl, query), taken, answer =>
    picked(answer?.lines ?? []),
  );

/** Lines of sales orders, but those with the ids in `excIds`. */
export const pickOrderLines = (query: { excIds: string }, picked: (lines: OrderedLine[]) => void) =>
  openPicker<PickedLines<OrderedLine> | null>(
    '/subPackage/salesManagement/omOrder/reportContract/reportContractList',
    query,
    answer => picked(answer?.lines ?? []),
  );

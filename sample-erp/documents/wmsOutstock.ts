/** What is scanned out (出库单): it takes goods from a shelf. */
import { FOR_ANYBODY } from '../../src/records/codes';
import type { ScannedLine, StockOut } from '../../src/records/stockDocuments';
import type { Calls, Context } from '../calls';
import { labelOf } from '../dictionaries';
import type { Entity } from '../entity';
import { amongAny, ignored } from '../filters';
import type { Posting } from '../ledger';
import { goodsIn } from '../lines';
import { list } from '../lists';
import { lot, stocked } from '../lots';
import { recordCalls, save, view } from '../records';
import { orPlans, planList, planView, toGoOut } from './stockPlans';
import { withStock } from './wmsInstockReal';

/** Goods leave a shelf: those for anybody first, then what is kept for orders. */
function leaveShelf(line: ScannedLine, context: Context): Posting[] {
  // Goods and shelves are compared by identity below, so a copy of either would match no lot.
  const goods = goodsIn(line);
  // Only lots that still hold something count. The sort is stable, so lots of the same sort keep
  // the order of the table.
  const lots = context.company
    .table('wmsStock')
    .rows.filter(each => goodsIn(each) === goods && each.warehouse === line.warehouse && Number(each.num) > 0)
    .toSorted((one, other) => Number(other.isCommon === FOR_ANYBODY) - Number(one.isCommon === FOR_ANYBODY));
  // Shared by the steps of `map` below, which therefore has to go through the lots in their order.
  let left = Number(line.num);
  // Taking 10 from lots of 6 and 8 posts -6 and -4. Lots after that get a posting of zero.
  const postings = lots.map(each => {
    const num = Math.min(left, Number(each.num));
    left -= num;
    return stocked(each, -num);
  });
  // What the lots do not cover is still posted: taking 10 from a single lot of 6 adds a posting of
  // -4, so that the postings add up to the whole line.
  return left > 0 ? [...postings, stocked(lot(context, line, line.warehouse), -left)] : postings;
}

/**
 * The counterpart of `stockIn`, with the same shape but its own way of posting.
 */
export const stockOut: Entity<StockOut> = {
  name: '出库单',
  table: 'wmsOutstockReal',
  json: 'outstockReal',
  prefix: 'CKD',
  status: 'auditStatus',
  required: { dealDate: '出库日期', 'wmsWarehouse.id': '仓库', wmsOutstockRealDetailList: '出库明细' },
  links: { wmsWarehouse: 'wmsWarehouse', driverBy: 'crmConsignee', carFollowBy: 'crmConsignee' },
  lines: { wmsOutstockRealDetailList: { warehouse: 'wmsPosition' } },
  filters: {
    ...ignored('queryType', 'wholeName'),
    warehouseIdList: amongAny('wmsWarehouse.id', 'wmsOutstockRealDetailList.warehouse.id'),
  },
  // Completes a document before it is kept.
  complete: saved => {
    // A source that is already there stays.
    saved.source ??= '1';
    // Unlike the source, the label is set anew each time, so it follows a changed type.
    saved.outstockTypeShow = labelOf('outstock_type', saved.outstockType);
  },
  // Lines show the present stock of their shelf, as they do for goods coming in.
  view: (saved, context) => ({
    ...saved,
    wmsOutstockRealDetailList: withStock(saved.wmsOutstockRealDetailList, context),
  }),
  // Flattened, as one line can leave from several lots.
  posts: ({ wmsOutstockRealDetailList }, context) =>
    wmsOutstockRealDetailList.flatMap(line => leaveShelf(line, context)),
};

/**
 * Saving has a path and an answer of its own here.
 */
export const stockOutCalls: Calls = {
  ...recordCalls('/app/wmsOutstock', stockOut, { list: '', form: '', view: '', save: '' }),
  '/app/wmsOutstock/saveOutStock': (fields, context) => {
    // A refused save throws, so only a successful one gets as far as the answer below, which
    // carries the bare id as `data`.
    const { id, msg } = save(stockOut)(fields, context) as { id: string; msg: string };
    return { data: id, msg };
  },
  '/app/wmsOutstock/findOutStockHistory': orPlans(list(stockOut), planList(toGoOut)),
  '/app/wmsOutstock/findOutStockHistoryView': orPlans(view(stockOut), planView(toGoOut)),
};

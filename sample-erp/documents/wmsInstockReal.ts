/** What is scanned in (入库单): it brings goods onto shelves. */
import type { ScannedLine, StockIn } from '../../src/records/stockDocuments';
import type { Calls, Context } from '../calls';
import type { Entity } from '../entity';
import { amongAny, has, ignored, is } from '../filters';
import { stockOf } from '../goods';
import { goodsIn } from '../lines';
import { list } from '../lists';
import { lot, stocked } from '../lots';
import { recordCalls, save, view } from '../records';
import { orPlans, planList, planView, toComeIn } from './stockPlans';

/** Lines with what lies of their goods on their shelf. */
export const withStock = (lines: ScannedLine[], context: Context) =>
  lines.map(line => ({ ...line, stock: stockOf(goodsIn(line), context, line.warehouse?.id) }));

/**
 * Describes the document to the shared record calls. Its shelves are kept per line, while the
 * warehouse in the head is required as well.
 */
export const stockIn: Entity<StockIn> = {
  name: '入库单',
  table: 'wmsInstockReal',
  json: 'wmsInstockRealStr',
  prefix: 'RK',
  status: 'auditStatus',
  required: { dealDate: '入库日期', 'wmsWarehouse.id': '仓库', wmsInstockRealDetailList: '入库明细' },
  links: {
    wmsWarehouse: 'wmsWarehouse',
    inStockBy: 'crmConsignee',
    driverUser: 'crmConsignee',
    carFollowUser: 'crmConsignee',
  },
  lines: { wmsInstockRealDetailList: { warehouse: 'wmsPosition' } },
  filters: {
    ...ignored('queryType', 'wholeName'),
    warehouseIdList: amongAny('wmsWarehouse.id', 'wmsInstockRealDetailList.warehouse.id'),
    detailContractNo: has('wmsInstockRealDetailList.omContractNo'),
    'wmsInstock.searchNo': has('wmsInstock.no'),
    instockType: is('instockType'),
  },
  // Runs on what is being saved, so a source that is already there has to survive.
  complete: saved => {
    // Set only where none is given.
    saved.source ??= '1';
  },
  // What lies on the shelf is looked up at each view and put on copies, as a stored number would
  // soon be out of date.
  view: (saved, context) => ({
    ...saved,
    wmsInstockRealDetailList: withStock(saved.wmsInstockRealDetailList, context),
  }),
  // Each line adds its number to one lot on its shelf: a `num` of "12" posts +12. Going out, the
  // sign is negative and one line may need several lots.
  posts: ({ wmsInstockRealDetailList }, context) =>
    wmsInstockRealDetailList.map(line => stocked(lot(context, line, line.warehouse), Number(line.num))),
};

/**
 * Entries after the spread win over those of the same path within it, so the `save` below has to
 * stay behind `recordCalls`. The two history paths give plans instead of documents when
 * `queryType` is "0".
 */
export const stockInCalls: Calls = {
  ...recordCalls('/app/wms/wmsInstockReal', stockIn, { list: '', form: '', view: '' }),
  // The form sends the date under another name than it reads.
  '/app/wms/wmsInstockReal/save': save(stockIn, ({ dealData, ...sent }) =>
    dealData ? { ...sent, dealDate: dealData } : sent,
  ),
  '/app/wmsInstock/findInStockHistory': orPlans(list(stockIn), planList(toComeIn)),
  '/app/wmsInstock/findInStockHistoryView': orPlans(view(stockIn), planView(toComeIn)),
};

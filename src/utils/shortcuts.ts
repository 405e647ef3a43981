/** The shortcut tiles: the set of a user who has saved none, and the menu of all functions. */
import { v1 as newId } from 'uuid';
import type { PageAddress, PageUrl } from '@/platform/pageTable';

/**
 * A category added here must also get a list name in `categoryList`, whose `satisfies` clause
 * fails to compile otherwise. The new list name then becomes a required member of both the default
 * set and the menu.
 */
export type ShortcutType =
  'sales' | 'purchase' | 'produce' | 'base' | 'warehouse' | 'finance' | 'statistics' | 'transportation';

/**
 * Tiles are saved with the user's set. `readCommonUseData` wants `name`, `url` and `src` to be
 * texts in every tile, and one tile that fails makes the whole saved set count as none. The other
 * members are not checked there.
 */
export interface commonUseItem {
  type: ShortcutType;
  name: string;
  /** Style text of the tile's square. */
  bgc: string;
  /**
   * Not unique: 配送单 and 配送列表 lead to the same page. A saved tile keeps the address it was saved
   * with, since `readCommonUseData` does not compare it with the table of functions.
   */
  url: PageUrl;
  /**
   * Made anew whenever a tile is built, so the same function has one id in the default set and
   * another in the menu. What tells functions apart is `name`, the key of their table.
   */
  id: string;
  src: string;
}

/** The list that holds the tiles of a category. */
export const categoryList = {
  sales: 'salesUsedData',
  purchase: 'purchaseUsedData',
  produce: 'produceUsedData',
  base: 'baseUsedData',
  warehouse: 'warehouseUsedData',
  finance: 'financeUsedData',
  statistics: 'statisticsUsedData',
  transportation: 'transportationData',
} as const satisfies Record<ShortcutType, string>;

/**
 * The members are the values of `categoryList`, not names formed from the category: sales gives
 * `salesUsedData`, but transportation gives `transportationData`. Go through `categoryList` to get
 * from a tile's type to its list.
 */
type CategoryLists = Record<(typeof categoryList)[ShortcutType], commonUseItem[]>;
/**
 * `indexUsedData` belongs to no category and mixes tiles of several. It is therefore missing from
 * `categoryList`, and code that goes through all lists has to name it as well, as
 * `shortcutStorage` does.
 */
export type commonUseData = { indexUsedData: commonUseItem[] } & CategoryLists;

const TEAL = '#5ee5cc';
const ORANGE = '#fdad4e';
const BLUE = '#0000FF';

/** Every function with its category, colour and page. */
const functions: Record<string, [ShortcutType, colour: string, url: PageAddress]> = {
  报价单: ['sales', TEAL, '/subPackage/crmQuoteList/crmQuoteList'],
  销货单: ['sales', TEAL, '/subPackage/salesManagement/omOrder/omOrderList/omOrderList'],
  销售订单: ['sales', TEAL, '/subPackage/salesManagement/omContract/omContractList/omContractList'],
  销售退货单: ['sales', TEAL, '/subPackage/salesManagement/omReturnOrder/omReturnOrderList/omReturnOrderList'],
  销售报表: ['sales', '#1492ff', '/subPackageC/report/saleReport/saleReport'],
  采购单: ['purchase', TEAL, '/subPackageC/wmsPurchase/wmsPurchase/wmsPurchaseList/wmsPurchaseList'],
  采购进货单: ['purchase', TEAL, '/subPackageC/wmsPurchase/wmsPurchaseIn/wmsPurchaseInList/wmsPurchaseInList'],
  采购退货单: [
    'purchase',
    TEAL,
    '/subPackageC/wmsPurchase/wmsPurchaseCancel/wmsPurchaseCancelList/wmsPurchaseCancelList',
  ],
  采购报表: ['purchase', '#f46262', '/subPackageC/report/purchaseReport/purchaseReport'],
  派工单: ['produce', TEAL, '/subPackageC/mesDispatchWork/mesDispatchWorkList/mesDispatchWorkList'],
  报工单: ['produce', TEAL, '/subPackageC/mesOrderWork/mesOrderWorkList/mesOrderWorkList'],
  工序流转卡: ['produce', TEAL, '/subPackageC/pdmWork/pdmWorkFlowCardRawList/pdmWorkFlowCardRawList'],
  小工单: ['produce', TEAL, '/subPackageC/mesSmallWorkDetail/mesSmallWorkDetailList/mesSmallWorkDetailList'],
  客户信息: ['base', ORANGE, '/subPackageB/crmCustomer/crmCustomerList/crmCustomerList'],
  供应商信息: ['base', ORANGE, '/subPackageB/wmsSupplier/wmsSupplierList/wmsSupplierList'],
  仓库信息: ['base', ORANGE, '/subPackageB/wmsWarehouse/wmsWarehouseList/wmsWarehouseList'],
  条码档案: ['base', ORANGE, '/subPackageB/wmsBarcode/wmsBarcodeList/wmsBarcodeList'],
  出库单: ['warehouse', TEAL, '/subPackageB/outstockReal/outStockList/outStockList'],
  入库单: ['warehouse', TEAL, '/subPackageB/instockReal/inStockList/inStockList'],
  盘点单: ['warehouse', TEAL, '/subPackage/wmsAdjustStock/wmsAdjustStockList/wmsAdjustStockList'],
  调仓单: ['warehouse', TEAL, '/subPackage/wmsMoveStock/wmsMoveStockList/wmsMoveStockList'],
  仓库: ['warehouse', '#f46262', '/subPackageB/wmsWarehouse/index'],
  改货单: ['warehouse', TEAL, '/subPackageB/wmsUpdateStock/wmsUpdateStockList/wmsUpdateStockList'],
  冻结单: ['warehouse', TEAL, '/subPackageB/wmsLockStock/wmsLockStockList/wmsLockStockList'],
  出纳记账: ['finance', TEAL, '/subPackageC/fiCashier/fiCashierList/fiCashierList'],
  经营概况: ['finance', ORANGE, '/subPackageC/report/wmsReport/wmsReport'],
  供应商对账: ['finance', ORANGE, '/subPackageC/report/supplierStatement/supplierStatement'],
  客户对账: ['finance', ORANGE, '/subPackageC/report/customerStatement/customerStatement'],
  营收报表: ['statistics', ORANGE, '/subPackageC/report/revenueReport/revenueReport'],
  成品布产参谋: ['statistics', ORANGE, '/subPackageC/report/OrderOrReturnAmtReport/OrderOrReturnAmtReport'],
  调拨报表: ['statistics', ORANGE, '/subPackageC/report/transferReport/transferReport'],
  盘点报表: ['statistics', ORANGE, '/subPackageC/report/inventoryReport/inventoryReport'],
  出入库流水: ['statistics', ORANGE, '/subPackageC/report/wmsStockJournal/wmsStockJournalList'],
  接单中心: ['transportation', BLUE, '/subPackageD/tmsCarryStation/tmsCarryStation'],
  配送单: ['transportation', BLUE, '/subPackageD/tmsCarry/carryList'],
  我的配送单: ['transportation', BLUE, '/subPackageD/tmsCarry/tmsCarryList'],
  配送列表: ['transportation', BLUE, '/subPackageD/tmsCarry/carryList'],
  自提单: ['transportation', BLUE, '/subPackageD/pick/pick'],
  装柜单: ['transportation', BLUE, '/subPackageD/container/container'],
  配送单商品明细: ['transportation', BLUE, '/subPackageD/tmsCarry/carryReport'],
  自提单商品明细: ['transportation', BLUE, '/subPackageD/pick/pickReport'],
  装柜单商品明细: ['transportation', BLUE, '/subPackageD/container/containerReport'],
  配送运费结算表: ['transportation', BLUE, '/subPackageD/tmsCarry/listForTmsCarryAddressDetailReport'],
  车辆管理: ['transportation', BLUE, '/subPackageD/tmsCar/tmsCar'],
  车辆型号: ['transportation', BLUE, '/subPackageD/tmsCarModel/tmsCarModel'],
  司机管理: ['transportation', BLUE, '/subPackageD/tmsDriver/tmsDriver'],
};

/**
 * The name must be a key of `functions`. The table is typed with plain string keys, so the
 * compiler does not notice a misspelt name; taking `undefined` apart then throws, and the whole
 * set or menu that was being built is lost.
 */
const tile = (name: string): commonUseItem => {
  const [type, colour, url] = functions[name]!;
  // All tiles share this one picture; only the colour in `bgc` sets their squares apart.
  const src = '/static/images/homePage/index/common/tempCommon.svg';
  return { type, name, bgc: `background-color:${colour};`, url, id: newId(), src };
};
/**
 * Takes names separated by exactly one space and keeps their order. Two spaces in a row, or one at
 * either end, would give an empty name, on which `tile` throws.
 */
const tiles = (names: string) => names.split(' ').map(name => tile(name));

/**
 * A function rather than a constant, so that each call gives new lists and tiles, and changing one
 * set leaves the others alone. No function appears twice: 报价单 stands in `indexUsedData` and is
 * therefore left out of `salesUsedData`.
 */
export const createShortcuts = (): commonUseData => ({
  indexUsedData: tiles(
    '报价单 出库单 入库单 盘点单 调仓单 销货单 销售订单 采购单 采购进货单 采购退货单 销售退货单 出纳记账',
  ),
  salesUsedData: tiles('销售报表'),
  purchaseUsedData: tiles('采购报表'),
  produceUsedData: tiles('派工单 报工单 工序流转卡 小工单'),
  baseUsedData: tiles('客户信息 供应商信息 仓库信息 条码档案'),
  warehouseUsedData: tiles('仓库 改货单 冻结单'),
  financeUsedData: tiles('经营概况 供应商对账 客户对账'),
  statisticsUsedData: tiles('营收报表 成品布产参谋 调拨报表 盘点报表 出入库流水'),
  transportationData: tiles('接单中心 配送单'),
});

/**
 * Has no `indexUsedData`; here the functions stand under their own categories, so 报价单 is in
 * `salesUsedData`. A new function needs a row in `functions` and its name in a list here, and the
 * two must agree on the category, as nothing compares them. 配送单 is in the default set only; the
 * menu has 配送列表, which opens the same page.
 */
export const createMenu = (): CategoryLists => ({
  produceUsedData: tiles('派工单 报工单 工序流转卡 小工单'),
  salesUsedData: tiles('销售报表 报价单 销货单 销售订单 销售退货单'),
  purchaseUsedData: tiles('采购报表 采购单 采购进货单 采购退货单'),
  warehouseUsedData: tiles('出库单 入库单 仓库 盘点单 调仓单 改货单 冻结单'),
  financeUsedData: tiles('经营概况 供应商对账 客户对账 出纳记账'),
  baseUsedData: tiles('客户信息 供应商信息 仓库信息 条码档案'),
  statisticsUsedData: tiles('营收报表 成品布产参谋 调拨报表 盘点报表 出入库流水'),
  transportationData: tiles(
    '接单中心 我的配送单 配送列表 自提单 装柜单 配送单商品明细 自提单商品明细 装柜单商品明细 配送运费结算表 车辆管理 车辆型号 司机管理',
  ),
});

/** The page table: every page of the app by its address, with its title, its package and its options. */
import type { Component } from 'vue';

/** A page without a file of its own names a shared page and that page's settings. */
export interface PageOptions {
  /**
   * Every row ends up with one: an entry of the table that is a bare string becomes `{ title: row
   * }` when `pages` is built.
   */
  title: string;
  /**
   * A function and not the component itself, so that the module is loaded when somebody calls it
   * and not together with this table. The module has to export its page as `default`.
   */
  shared?: () => Promise<{ default: Component }>;
  /**
   * Typed as `unknown`, so the compiler doesn't compare the names and shapes given here with what
   * the shared page expects. Whoever renames a setting there has to look through the rows here.
   */
  settings?: Record<string, unknown>;
  /** No title bar: the page fills the screen. */
  fullScreen?: boolean;
}

/**
 * An entry of the table after flattening: its options, together with what follows from its place
 * in the table. Rows are made once in `pages`, and `findPage` hands out those same objects, so a
 * change to one is seen by everybody who holds it.
 */
export interface PageRow extends PageOptions {
  /**
   * Complete and without a query: it begins with a slash and contains the package, such as
   * "/subPackageB/wmsProduct/wmsProductForm". Lookups compare it as a whole.
   */
  path: string;
  /** The package that delivers the page; the main package has no name. */
  package: string;
  /**
   * Present only where the path equals that of an entry in `tabBar`, and then it is that very
   * entry. The back key relies on it: on a page that has one it leaves the app instead of going
   * back.
   */
  tab?: TabRow;
}

/**
 * One button of the tab bar. It is tied to its page by nothing but an equal path.
 */
export interface TabRow {
  /**
   * Has to equal the `path` of a row in `pages`, leading slash included. It is a plain string, so
   * the compiler doesn't notice a misspelt one: no row would get the tab, and its page would count
   * as an ordinary one.
   */
  path: string;
  /**
   * Kept apart from the title of the page. The two agree for all tabs now, but changing one
   * doesn't change the other.
   */
  text: string;
  /**
   * Counts from the root of the app, with a leading slash.
   */
  icon: string;
  /**
   * The picture for the chosen tab, from the same folder as `icon` and named after it.
   */
  selectedIcon: string;
}

/**
 * Derives both pictures from one name: "homePage" gives "homePage.png" and "selectedHomePage.png",
 * with only the first letter raised. A new tab therefore needs two files named in this way. The
 * name must not be empty, since `icon[0]` would then be undefined and `toUpperCase` would throw
 * while the module loads.
 */
const tab = (path: string, text: string, icon: string): TabRow => ({
  path,
  text,
  icon: `/static/images/tabbar/${icon}.png`,
  selectedIcon: `/static/images/tabbar/selected${icon[0]!.toUpperCase()}${icon.slice(1)}.png`,
});

/**
 * The order counts: the first entry is also the `entryPage`. Each path here needs its row in the
 * main package of the table below, from which it takes its title.
 */
export const tabBar = [
  tab('/pages/index/index', '首页', 'homePage'),
  tab('/pages/tabbar/wmsProduct/wmsProduct', '商品', 'product'),
  tab('/pages/tabbar/statistics/statistics', '统计', 'statistics'),
  tab('/pages/tabbar/mySelf/mySelf', '我的', 'mySelf'),
];

/**
 * "/pages/index/index" as things stand. It follows the first tab, so putting another tab in front
 * also changes where `completeLogin` sends a user who isn't the one from before.
 */
export const entryPage = tabBar[0]!.path;
/**
 * Compared by `===` with the path of the page on top, so it has to stay free of a query and equal
 * to the address in the table. The logout in src/pages/tabbar/mySelf/parts spells the same address
 * out by hand and has to change along with it.
 */
export const loginPage = '/pages/login/login';

/** Packages fetched ahead while a page is open. */
export const preloadRules: Record<string, string> = {
  '/pages/index/index': 'subPackage',
  '/pages/tabbar/wmsProduct/wmsProduct': 'subPackageB',
};

/** A page of fields that its opener tells it, such as the search page of a list. */
const search = (title: string): PageOptions => ({
  title,
  // All search rows lead to this one component, and only their titles differ here. Each call of
  // `search` makes a new function, but the module behind them is loaded once.
  shared: () => import('@/components/TalmUI/list/tl_searchPage/tl_searchPage.vue'),
});

/** The columns by which a report can be sorted; the report tells them. */
const moreSort: PageOptions = {
  title: '更多排序',
  // The sorting pages of the sales report and of OrderOrReturnAmtReport use this same object.
  // `pages` copies its fields into a row for each, so the two rows still differ in their paths.
  shared: () => import('@/subPackageC/report/parts/moreSort.vue'),
};

/**
 * Addresses stand here without a leading slash and without their package, which is the outer key;
 * "" is the main package. The same address may occur in two packages: "wmsProduct/wmsProductView"
 * is in both subPackage and subPackageB and makes two pages. The table has no type annotation on
 * purpose of its keys: `satisfies` at its end checks the rows but keeps each address as a literal,
 * and `PageAddress` is made of those. Annotated as a Record, they would all widen to `string`. It
 * must stay below `search` and `moreSort`, which it uses while the module loads.
 */
const table = {
  '': {
    'pages/index/index': '首页',
    'pages/index/menu/regularMenuList': '常用设置',
    'pages/index/menu/allMenuList': '全部功能',
    'pages/tabbar/wmsProduct/wmsProduct': '商品',
    'pages/tabbar/statistics/statistics': '统计',
    'pages/tabbar/wmsProduct/wmsProductSearch': search('商品查询'),
    'pages/tabbar/mySelf/mySelf': '我的',
    'pages/login/forgetPwd': '忘记密码',
    'pages/login/login': '登录',
    'pages/login/reg': '注册',
    'pages/tabbar/wmsProduct/settingShow': '显示设置',
    'pages/login/protocol/protocol': '用户服务协议',
  },
  subPackage: {
    'bluetoothConnect/bluetoothConnect': '单据打印',
    'print/printSetting/printSetting': '打印设置',
    'print/printSetting/bleDevicePrintSetting': '打印机设置',
    'print/printSetting/settingPrintQR': '二维码',
    'print/printPair/printPair': '打印机配对',
    'print/printPair/reName': '打印机重命名',
    'print/printTemplate/printView': '打印预览',
    'print/printTemplate/printTemplateList': '打印模板',
    'print/printTemplate/printNoDataTemplate': '打印模板预览',
    'print/blePrintList/blePrintList': '打印机列表',
    'print/wifiPrintSetting/wifiPrintSetting': '配置打印机WIFI设置',
    'crmQuote/index/crmQuoteForm': '报价单',
    'crmQuote/form/crmQuoteDetailForm': '报价单',
    'crmCustomerSelect/index/crmCustomerSelect': '选择客户',
    'wmsProduct/wmsProductView': '商品详情',
    'crmConsigneeSelect/crmConsigneeSelect': '选择业务员',
    'wmsWarehouseKeeperSelect/wmsWarehouseKeeperSelect': '选择仓管员',
    'wmsSupplier/wmsSupplierSelect': '选择供应商',
    'crmQuoteView/crmQuoteView': '推款预览',
    'crmQuoteList/crmQuoteList': '报价单',
    'crmQuoteList/crmQuoteListSearch': search('报价单查询'),
    'crmQuoteList/crmQuoteViewDetail/crmQuoteViewDetail': '报价详情',
    'crmQuoteView/productQuotation/productQuotation': '产品报价',
    'wmsAdjustStock/wmsAdjustStockForm': '盘点单',
    'wmsAdjustStock/wmsAdjustStockList/wmsAdjustStockList': '盘点单',
    'wmsAdjustStock/wmsAdjustStockList/wmsAdjustStockView': '盘点详情',
    'wmsAdjustStock/wmsAdjustStockList/wmsAdjustStockSearch': search('盘点单查询'),
    'selectStock/selectStockList': '选择库存',
    'selectStock/selectStockSearch': search('选择库存-查询'),
    'wmsMoveStock/wmsMoveStockForm': '调仓单',
    'wmsMoveStock/wmsMoveStockList/wmsMoveStockList': '调仓单',
    'wmsMoveStock/wmsMoveStockList/wmsMoveStockView': '调仓详情',
    'wmsMoveStock/wmsMoveStockList/wmsMoveStockSearch': search('调仓单查询'),
    'login/scanCode': '确认登录',
    'salesManagement/omOrder/omOrderList/omOrderList': '销货单',
    'salesManagement/omOrder/omOrderList/omOrderSearch': search('销货单查询'),
    'salesManagement/omOrder/omOrderList/omOrderView': '销货单详情',
    'salesManagement/omOrder/omOrderForm': '销货单',
    'salesManagement/omOrder/reportContract/reportContractList': '订单列表',
    'salesManagement/omOrder/reportContract/reportContractListSearch': search('订单列表查询'),
    'salesManagement/omContract/omContractList/omContractList': '销售订单',
    'salesManagement/omContract/omContractList/omContractView': '订单详情',
    'salesManagement/omContract/omContractList/omContractTrack': '订单跟踪',
    'salesManagement/omContract/omContractList/omContractSearch': search('订单查询'),
    'salesManagement/omContract/omContractForm': '订单',
    'salesManagement/omContract/reportOrder/reportOrderList': '报价列表',
    'salesManagement/omContract/reportOrder/reportOrderListSearch': search('报价列表查询'),
    'selectStockByTreeStruct/selectStockByTreeStructList': '挑选库存',
    'selectStockByTreeStruct/selectStockByTreeStructListSearch': search('查询'),
    'salesManagement/omReturnOrder/omReturnOrderList/omReturnOrderList': '销售退货单',
    'salesManagement/omReturnOrder/omReturnOrderList/omReturnOrderListSearch': search('销售退货单查询'),
    'salesManagement/omReturnOrder/omReturnOrderForm': '销售退货单',
    'salesManagement/omReturnOrder/omReturnOrderView': '销售退货单详情',
    'salesManagement/omReturnOrder/reportOrder/reportOrderList': '销货明细列表',
    'salesManagement/omReturnOrder/reportOrder/reportOrderListSearch': search('销货明细列表查询'),
    'salesManagement/omReturnOrder/omReturnOrderAssistProduct/omReturnOrderAssistProductList': '辅助商品',
    'salesManagement/omReturnOrder/omReturnOrderAssistProduct/omReturnOrderAssistProductListSearch':
      search('辅助商品查询'),
    'fiFinanceAccount/fiFinanceAccountList': '结算账户',
  },
  subPackageB: {
    'custom/wmsScanCodeTemp': { title: '扫码界面', fullScreen: true },
    'instockReal/commonInstockReal/commonInstockRealFormForManyShelf': '入库上架',
    'instockReal/commonInstockReal/commonInstockRealFormForSingleShelf': '通用入库',
    'instockReal/inStockList/inStockList': '入库单',
    'instockReal/inStockList/inStockListSearch': search('入库单查询'),
    'wmsWarehouse/warehouseSelectList': '选择仓位',
    'instockReal/instockRealView': '入库详情',
    'scanCode/codeScanList': '扫码记录',
    'wmsWarehouse/index': '仓库',
    'wmsWarehouse/warehouseConsign/index': '委外仓',
    'outstockReal/commonOutstockReal/commonOutstockRealForm': '通用出库',
    'outstockReal/outStockList/outStockList': '出库单',
    'outstockReal/outStockList/outStockListSearch': search('出库查询'),
    'outstockReal/outStockList/outStockViewDetail': '出库详情',
    'instockReal/contractInstockReal/contractInstockRealSearch': '订单查询',
    'wmsMaterial/wmsMaterialForm': '物料',
    'wmsMaterial/wmsMaterialView': '物料详情',
    'wmsProduct/wmsProductForm': '成品',
    'wmsProduct/wmsProductView': '成品详情',
    'crmCustomer/crmCustomerForm': '客户信息',
    'crmCustomer/crmCustomerList/crmCustomerView': '客户信息详情',
    'crmCustomer/crmCustomerList/crmCustomerTrack': '客户信息 跟踪',
    'crmCustomer/crmCustomerList/crmCustomerList': '客户信息',
    'crmCustomer/crmCustomerList/crmCustomerListSearch': search('客户信息查询'),
    'wmsSupplier/wmsSupplierForm': '供应商信息',
    'wmsSupplier/wmsSupplierList/wmsSupplierView': '供应商信息详情',
    'wmsSupplier/wmsSupplierList/wmsSupplierList': '供应商信息',
    'wmsSupplier/wmsSupplierList/wmsSupplierListSearch': search('供应商信息查询'),
    'wmsWarehouse/wmsWarehouseList/wmsWarehouseList': '仓库信息',
    'wmsWarehouse/wmsWarehouseList/wmsWarehouseView': '仓库信息详情',
    'wmsWarehouse/wmsWarehouseList/wmsWarehouseListSearch': search('仓库信息查询'),
    'wmsWarehouse/wmsWarehouseForm': '仓库信息',
    'wmsBarcode/wmsBarcodeList/wmsBarcodeList': '条码档案',
    'wmsBarcode/wmsBarcodeList/wmsBarcodeListSearch': search('条码档案查询'),
    'wmsBarcode/wmsBarcodeForm': '条码生成',
    'wmsBarcode/wmsBarcodeView': '条码详情',
    'wmsBarcode/wmsBarcodeSelectDetail/wmsBarcodeSelectDetailList': {
      title: '商品明细',
      // The component lies in subPackageC, though the row belongs to subPackageB and keeps that in
      // its path and `package`. The settings below pair captions with names of fields, so a change
      // to the component has to keep reading them.
      shared: () => import('@/subPackageC/mesDispatchWork/mesWorkSelectDetail/mesWorkSelectDetailList.vue'),
      settings: { amounts: { 计划工数: 'arrangeNum', 完工工数: 'finishNum' } },
    },
    'wmsUpdateStock/wmsUpdateStockList/wmsUpdateStockList': '改货单',
    'wmsUpdateStock/wmsUpdateStockList/wmsUpdateStockListSearch': search('改货单查询'),
    'wmsUpdateStock/wmsUpdateStockForm': '改货单',
    'wmsUpdateStock/wmsUpdateStockView': '改货单详情',
    'wmsLockStock/wmsLockStockList/wmsLockStockList': '冻结单',
    'wmsLockStock/wmsLockStockList/wmsLockStockListSearch': search('冻结单查询'),
    'wmsLockStock/wmsLockStockForm': '冻结单',
    'wmsLockStock/wmsLockStockView': '冻结单详情',
  },
  subPackageC: {
    'systemSetting/index': '系统设置',
    'legalDocument/index': '法律文件',
    'legalDocument/privacyAgreement': '隐私政策',
    'legalDocument/serviceAgreement': '服务协议',
    'report/wmsReport/wmsReport': '经营概况',
    'report/transferReport/transferReport': '调拨报表',
    'report/supplierStatement/supplierStatement': '供应商对账',
    'report/supplierStatement/supplierStatementSearch': search('供应商对账查询'),
    'report/revenueReport/revenueReport': '营收报表',
    'report/purchaseReport/purchaseReport': '采购报表',
    'report/purchaseReport/purchaseReportSearch': search('采购报表查询'),
    'report/customerStatement/customerStatement': '客户对账',
    'report/customerStatement/customerStatementSearch': search('客户对账查询'),
    'report/wmsStockJournal/wmsStockJournalList': '出入库流水',
    'report/wmsStockJournal/wmsStockJournalSearch': search('出入库流水-查询'),
    'report/saleReport/saleReport': '销售报表',
    'report/saleReport/saleReportMoreSort': moreSort,
    'report/saleReport/saleQuery': search('销售报表-查询'),
    'report/OrderOrReturnAmtReport/OrderOrReturnAmtReport': '成品布产参谋',
    'report/OrderOrReturnAmtReport/OrderOrReturnAmtReportSearch': search('查询'),
    'report/OrderOrReturnAmtReport/OrderOrReturnAmtReportMoreSort': moreSort,
    'report/inventoryReport/inventoryReport': '盘点报表',
    'report/statisticsReport/statisticsReport': '统计报表',
    'report/statisticsReport/statisticsQuery': search('查询'),
    'report/saleAnalysisReport/saleAnalysisReport': '销售分析',
    'report/saleAnalysisReport/saleAnalysisQuery': search('查询'),
    'report/saleTrendReport/saleTrendReport': '销售趋势',
    'report/saleTrendReport/saleTrendReportQuery': search('查询'),
    'report/customerOrderRank/customerOrderRank': '客户下单排行',
    'report/customerOrderRank/customerOrderRankQuery': search('查询'),
    'report/costAmtReport/costAmtReport': '应收款统计',
    'wmsPurchase/wmsPurchase/wmsPurchaseForm': '采购单',
    'wmsPurchase/wmsPurchase/wmsPurchaseView': '采购单详情',
    'wmsPurchase/wmsPurchase/wmsPurchaseTrack': '采购单跟踪',
    'wmsPurchase/wmsPurchase/wmsPurchaseList/wmsPurchaseList': '采购单',
    'wmsPurchase/wmsPurchase/wmsPurchaseList/wmsPurchaseListSearch': search('采购单查询'),
    'wmsPurchase/wmsPurchasePlanSelectDetail/wmsPurchasePlanSelectDetailList': '采购计划明细列表',
    'wmsPurchase/wmsPurchasePlanSelectDetail/wmsPurchasePlanSelectDetailListSearch': search('采购计划明细列表查询'),
    'wmsPurchase/wmsPurchase/selectWmsPurchaseDetail': '明细选择',
    'wmsPurchase/wmsPurchase/selectContractNo': '选择订单号',
    'wmsPurchase/wmsPurchaseIn/wmsPurchaseInList/wmsPurchaseInList': '采购进货单',
    'wmsPurchase/wmsPurchaseIn/wmsPurchaseInList/wmsPurchaseInListSearch': search('采购进货单查询'),
    'wmsPurchase/wmsPurchaseIn/wmsPurchaseInView': '采购进货单详情',
    'wmsPurchase/wmsPurchaseIn/wmsPurchaseInForm': '采购进货单',
    'wmsPurchase/wmsPurchaseSelectDetail/wmsPurchaseSelectDetailList': '采购单明细列表',
    'wmsPurchase/wmsPurchaseSelectDetail/wmsPurchaseSelectDetailListSearch': search('采购单明细列表查询'),
    'wmsPurchase/wmsPurchaseCancel/wmsPurchaseCancelList/wmsPurchaseCancelList': '采购退货单',
    'wmsPurchase/wmsPurchaseCancel/wmsPurchaseCancelList/wmsPurchaseCancelListSearch': search('采购退货单查询'),
    'wmsPurchase/wmsPurchaseCancel/wmsPurchaseCancelForm': '采购退货单',
    'wmsPurchase/wmsPurchaseCancel/wmsPurchaseCancelView': '采购退货单详情',
    'wmsPurchase/wmsPurchaseCancel/reportWmsPurchaseIn/reportWmsPurchaseInList': '进货单明细列表',
    'wmsPurchase/wmsPurchaseCancel/reportWmsPurchaseIn/reportWmsPurchaseInListSearch': search('进货单明细列表查询'),
    'wmsPurchase/wmsPurchaseCancel/selectWmsPurchaseCancelDetail': '进货单明细列表',
    'wmsPurchase/wmsPurchaseCancel/selectStockList/selectStockList': '库存列表',
    'wmsPurchase/wmsPurchaseCancel/selectStockList/selectStockListSearch': search('库存列表查询'),
    'fiCashier/fiCashierList/fiCashierList': '出纳记账',
    'fiCashier/fiCashierList/fiCashierListSearch': search('出纳记账查询'),
    'fiCashier/fiCashierForm': '出纳记账',
    'fiCashier/fiCashierView': '出纳记账详情',
    'categoryManage/index': '商品分类',
    'mesDispatchWork/mesDispatchWorkList/mesDispatchWorkList': '派工单',
    'mesDispatchWork/mesDispatchWorkForm': '派工单',
    'mesDispatchWork/mesDispatchWorkView': '派工单详情',
    'mesDispatchWork/mesDispatchWorkList/mesDispatchWorkListSearch': search('派工单查询'),
    'mesDispatchWork/mesWorkSelectDetail/mesWorkSelectDetailList': '工艺明细',
    'mesDispatchWork/mesWorkSelectDetail/mesWorkSelectDetailListSearch': search('工艺明细查询'),
    'mesOrderWork/mesOrderWorkList/mesOrderWorkList': '报工单',
    'mesOrderWork/mesOrderWorkList/mesOrderWorkListSearch': search('报工单查询'),
    'mesOrderWork/mesOrderWorkForm': '报工单',
    'mesOrderWork/mesOrderWorkView': '报工单详情',
    'mesOrderWork/mesOrderWorkSelectDetail/mesOrderWorkSelectDetailList': '派工单列表',
    'mesOrderWork/mesOrderWorkSelectDetail/mesOrderWorkSelectDetailListSearch': search('派工单列表查询'),
    'pdmWork/pdmWorkFlowCardRawList/pdmWorkFlowCardRawList': '工序流转卡',
    'pdmWork/pdmWorkFlowCardRawList/pdmWorkFlowCardRawListSearch': search('工序流转卡查询'),
    'mesSmallWorkDetail/mesSmallWorkDetailList/mesSmallWorkDetailList': '小工单',
    'mesSmallWorkDetail/mesSmallWorkDetailList/mesSmallWorkDetailListSearch': search('小工单查询'),
    'mesSmallWorkDetail/mesSmallWorkDetailForm': '小工单',
    'mesSmallWorkDetail/mesSmallWorkDetailView': '小工单详情',
  },
  subPackageD: {
    'tmsCarry/carryList': '配送列表',
    'tmsCarry/carryListForm': '运输单',
    'tmsCarry/CarryListSearch': search('配送单查询'),
    'tmsCarry/carryListRevise': '配送单详情',
    'tmsCarry/statusForm': search('状态变更'),
    'pick/pick': '自提单',
    'pick/pickForm': '自提单',
    'container/container': '装柜单',
    'tmsCarry/servedForm': search('状态变更'),
    'tmsCarry/uploadImage': '状态变更',
    'container/containerForm': '装柜单',
    'pick/pickView': '自提单详情',
    'container/containerView': '装柜单详情',
    'tmsCarry/carryReport': '配送单商品明细表',
    'pick/pickReport': '自提单商品明细',
    'container/containerReport': '装柜单商品明细表',
    'tmsCarry/listForTmsCarryAddressDetailReport': '配送运费结算表',
    'tmsCarry/CarryAddressDeatilReportRevise': search('配送运费查询'),
    'pick/pickRevise': search('自提单查询'),
    'container/containerRevise': search('装柜单查询'),
    'tmsCarModel/tmsCarModel': '车辆型号',
    'tmsCar/tmsCar': '车辆管理',
    'tmsDriver/tmsDriver': '司机管理',
    'tmsCar/tmsCarView': '车辆详情',
    'tmsCar/tmsCarForm': '车辆管理',
    'tmsCar/tmsCarTree': '车辆分类',
    'tmsCarModel/tmsCarModelView': '车辆详情',
    // New cars are entered from the list of models, too.
    'tmsCarModel/tmsCarModelForm': { title: '车辆型号', shared: () => import('@/subPackageD/tmsCar/tmsCarForm.vue') },
  },
} satisfies Record<string, Record<string, string | PageOptions>>;

/**
 * Taken from the value, so a new row in the table extends the address types without a further
 * edit.
 */
type Table = typeof table;
/**
 * Joins a package to each of its addresses, giving a union of literals: "subPackageB" with
 * "wmsProduct/wmsProductForm" becomes "/subPackageB/wmsProduct/wmsProductForm". The empty name
 * gets a branch of its own, or main pages would begin with "//". `PageAddress` applies this
 * package by package, because `keyof` on all of them together would give only the keys they share.
 * The path built in `pages` follows the same rule at run time, and the two have to change
 * together.
 */
type AddressIn<Package extends keyof Table> =
  `/${Package extends '' ? '' : `${Package}/`}${keyof Table[Package] & string}`;
/** The address of a page, without a query. */
export type PageAddress = { [Package in keyof Table]: AddressIn<Package> }[keyof Table];

/**
 * Flattens the table into one list, packages and rows in the order they are written. The type
 * argument widens each row to a string or options; the packages have different literal keys, which
 * are of no use here.
 */
export const pages: PageRow[] = Object.entries<Record<string, string | PageOptions>>(table).flatMap(([name, rows]) =>
  Object.entries(rows).map(([address, row]) => {
    // The counterpart of `AddressIn`: "" and "pages/login/login" give "/pages/login/login", while
    // "subPackageD" and "pick/pick" give "/subPackageD/pick/pick".
    const path = `/${name ? `${name}/` : ''}${address}`;
    // A bare string supplies the title alone; options are spread as they are, so `shared`,
    // `settings` and `fullScreen` are missing from the row unless the table names them. For a page
    // outside the tab bar, `find` leaves `tab` undefined.
    return {
      path,
      package: name,
      tab: tabBar.find(t => t.path === path),
      ...(typeof row === 'string' ? { title: row } : row),
    };
  }),
);

/**
 * Filled once, while the module loads: a row added to `pages` later would not be found. Should two
 * rows have the same path, the later one wins here, though both stay in `pages`.
 */
const byPath = new Map(pages.map(row => [row.path, row]));
/**
 * Needs the exact path, upper and lower case included: "/subPackageD/tmsCarry/CarryListSearch" is
 * found, with a small "c" it isn't. A query has to be cut off first, as `parseUrl` does. An
 * unknown path gives undefined, so callers have to allow for that.
 */
export const findPage = (path: string) => byPath.get(path);

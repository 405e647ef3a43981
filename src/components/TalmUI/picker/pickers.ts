/** The picker pages that many forms, lines and searches open, as their fields name them in `extParams`. */
export const categoryPage = '/subPackageC/categoryManage/index';

const categories = (billType: string, productType = '') => ({
  pageUrl: categoryPage,
  pageParams: { onlySelectlastLevelNode: true, readonly: false, isOnlySelect: false, billType, productType },
});

export const pickers = {
  shelf: { pageUrl: '/subPackageB/wmsWarehouse/warehouseSelectList' },
  warehouse: { pageUrl: '/subPackageB/wmsWarehouse/index' },
  /** Warehouses of those who work for the company. */
  consignWarehouse: { pageUrl: '/subPackageB/wmsWarehouse/warehouseConsign/index' },
  /** Rows of the stock, to tick: what one shelf holds, or what one kind of document may take. */
  stock: { pageUrl: '/subPackageC/wmsPurchase/wmsPurchaseCancel/selectStockList/selectStockList' },
  keeper: { pageUrl: '/subPackage/wmsWarehouseKeeperSelect/wmsWarehouseKeeperSelect' },
  supplier: { pageUrl: '/subPackage/wmsSupplier/wmsSupplierSelect' },
  /** "0" finished and "1" half-finished products, "2" raw materials, "3" moulded parts. */
  goodsCategory: (goodsType: string) => categories('0', goodsType),
  customerCategory: categories('1'),
  supplierCategory: categories('2'),
  warehouseCategory: categories('3'),
  carCategory: categories('4'),
};

/** The picker pages that many forms, lines and searches open, as their fields name them in `extParams`. */
import type { PageAddress } from '@/platform/pageTable';
export const categoryPage: PageAddress = '/subPackageC/categoryManage/index';

/** What a field says of the page that it opens. */
const page = (pageUrl: PageAddress) => ({ pageUrl });

const categories = (billType: string, productType = '') => ({
  pageUrl: categoryPage,
  pageParams: { onlySelectlastLevelNode: true, readonly: false, isOnlySelect: false, billType, productType },
});

export const pickers = {
  shelf: page('/subPackageB/wmsWarehouse/warehouseSelectList'),
  warehouse: page('/subPackageB/wmsWarehouse/index'),
  /** Warehouses of those who work for the company. */
  consignWarehouse: page('/subPackageB/wmsWarehouse/warehouseConsign/index'),
  /** Rows of the stock, to tick: what one shelf holds, or what one kind of document may take. */
  stock: page('/subPackageC/wmsPurchase/wmsPurchaseCancel/selectStockList/selectStockList'),
  keeper: page('/subPackage/wmsWarehouseKeeperSelect/wmsWarehouseKeeperSelect'),
  salesman: page('/subPackage/crmConsigneeSelect/crmConsigneeSelect'),
  customer: page('/subPackage/crmCustomerSelect/index/crmCustomerSelect'),
  supplier: page('/subPackage/wmsSupplier/wmsSupplierSelect'),
  /** "0" finished and "1" half-finished products, "2" raw materials, "3" moulded parts. */
  goodsCategory: (goodsType: string) => categories('0', goodsType),
  customerCategory: categories('1'),
  supplierCategory: categories('2'),
  warehouseCategory: categories('3'),
  carCategory: categories('4'),
};

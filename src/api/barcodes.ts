/** Barcodes, and what the scanned ones stand for. */
import type { Barcode, BarcodeRequest } from '@/records/barcodes';
import type { Partly } from '@/records/fields';
import type { Product } from '@/records/goods';
import type { ScannedGoods, ScanTime } from '@/records/stockDocuments';
import { change, post, save, shortPost, type One } from './endpoint';

const BARCODES = '/app/wms/wmsBarcode';

/** The goods of a code that is scanned into or out of stock, and how much of them there is. */
export const scanCodeGetProduct = shortPost<ScannedGoods, 'code' | 'inOrOut' | 'warehouseId'>(`${BARCODES}/scanCode`);
/** The goods of a code, as a customer buys them. */
export const scanCodeData = shortPost<{ wmsProduct?: Partly<Product> }, 'code' | 'customerId'>(
  `${BARCODES}/scanCodeData`,
);
/** When each code of a stock document was scanned. */
export const getScanCodeRecord = post<{ data?: ScanTime[] }, 'billId'>(`${BARCODES}/getScanCodeRecord`);

export const getMesBarcodeList = post<{ list?: Barcode[]; lastPage: boolean }>(`${BARCODES}/listData`);
export const getWmsBarcodeView = post<One<Barcode>>(`${BARCODES}/view`);
export const generateCode = save<BarcodeRequest, { id: string; warnMsg?: string }>(
  `${BARCODES}/generateCode`,
  'barcode',
);
export const mesBarcodeDelete = change(`${BARCODES}/delete`);
export const mesBarcodeEnd = change(`${BARCODES}/end`);
export const mesBarcodeBackEnd = change(`${BARCODES}/backEnd`);

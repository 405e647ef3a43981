/** Where the lines of a purchase return come from: a received batch, free stock, or stock of the spare parts. */
import { openBeside, type ReturnedLine } from '@/components/TalmUI/lines/returnedLines';
import type { Quantity } from '@/records/common';
import type { Partly, Told } from '@/records/fields';
import type { ReceiptLine, ReturnLine, StockToReturn } from '@/records/purchasing';
import { paidPercent } from '@/utils/goods';
import { numAdd, numMul } from '@/utils/numbers';
import { isZero } from '@/utils/records';
import type { Unit } from '../../purchasing';

/** A line as the form holds it. */
export interface Line extends Omit<Partly<ReturnLine>, 'unitType'>, ReturnedLine, Told<'shelf' | 'mainUnit'> {
  unitType?: Partly<Unit>;
}

const piecesIn = (packingCount?: Quantity) => (isZero(packingCount) ? 1 : packingCount);

/** The line of a receipt, to go back as a whole. `own` is what the return that is edited has taken of it. */
export function receivedLine(line: Partly<ReceiptLine>, own?: Quantity): Line {
  const { product, wmsStock } = line;
  const num = openBeside(own, line);
  const open = { ...line, num, fetchedNum: num };
  const goods: Partial<Line> = product?.id
    ? { product, packingCount: piecesIn(product.packingCount), unitType: product.unitType }
    : { product: wmsStock?.product, packingCount: piecesIn(wmsStock?.packingCount), unitType: wmsStock?.unit };
  return {
    ...open,
    ...goods,
    openNum: num,
    wmsPurchaseInDetail: open,
    purchaseDetailId: line.wmsPurchaseDetail?.id,
  };
}

/** Free stock that goes back. Nobody knows how much of it came from this supplier. */
export function stockLine(stock: Partly<StockToReturn>): Line {
  const { product, material, unit } = stock;
  const goods = product?.id
    ? { product, price: product.price, packingCount: product.packingCount, unitType: product.unitType }
    : { product: { ...material, orderUnit: undefined, no: material?.code }, price: 0, packingCount: 1, unitType: unit };
  return {
    ...ofStock(stock),
    ...goods,
    discountRate: 100,
    openNum: '',
    purchaseDetailId: '',
    purchaseNo: stock.purchaseNo || stock.wmsPurchaseInDetail?.purchaseNo || '',
  };
}

const ofStock = (stock: Partly<StockToReturn>): Line => ({
  wmsStock: stock,
  warehouse: stock.warehouse,
  stockUnit: stock.unit,
  basicRatio: '1',
  stockRatio: '1',
  salePrice: stock.salePrice,
  costPrice: stock.costPrice,
  num: '',
  remarks: '',
});

/** How many pieces may go back with so many of the main product; without a known share, any number. */
const returnable = (mainNum?: Quantity, composeNum?: Quantity) =>
  isZero(composeNum) ? '' : numMul(mainNum, composeNum);

/** Stock of a spare part that goes back with the goods of a receipt line. `main` is the line for those goods. */
export function partLine(stock: Partly<StockToReturn>, main: Line): Line {
  const { wmsPurchaseInDetail, purchaseDetailId, openNum } = main;
  const { product, unit } = stock;
  const parts = wmsPurchaseInDetail?.product?.assistProductList ?? [];
  const composeNum = parts.find(({ id }) => id === product?.id)?.composeNum;
  return {
    ...ofStock(stock),
    isAssist: '1',
    discountRate: paidPercent(main.discountRate),
    openNum: returnable(openNum, composeNum),
    wmsPurchaseInDetail,
    purchaseDetailId,
    purchaseNo: stock.purchaseNo || wmsPurchaseInDetail?.purchaseNo || '',
    product: { ...product, composeNum },
    salePrice: product?.salePrice ?? 0,
    price: product?.price ?? 0,
    ...(product?.id
      ? { packingCount: product.packingCount, unitType: product.unitType }
      : { packingCount: 1, unitType: unit }),
  };
}

/** A line of a stored return, and how much of its main product may go back beside what the return has taken itself. */
export function storedLine(line: Partly<ReturnLine>, own?: Quantity): { line: Line; mainNum: Quantity } {
  const { wmsPurchaseInDetail: received, product, wmsStock, num } = line;
  const isAssist = line.isAssist === '1';
  const mainNum = received?.id ? openBeside(own, received) : '';
  const openNum = isAssist && mainNum !== '' ? returnable(mainNum, product?.composeNum) : mainNum;
  return {
    line: {
      ...line,
      openNum,
      packingCount: piecesIn(product?.packingCount),
      wmsStock: wmsStock?.id ? { ...wmsStock, num: numAdd(wmsStock.num, num) } : wmsStock,
    },
    mainNum,
  };
}

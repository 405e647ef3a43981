/** Where the lines of a purchase return come from: a received batch, free stock, or stock of the assist goods. */
import type { Line } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { numAdd, numMul, numSub } from '@/utils/numbers';
import { isZero } from '@/utils/records';

const piecesIn = (packingCount: unknown) => (isZero(packingCount) ? 1 : packingCount);

/** The line of a receipt, to go back as a whole. */
export function receivedLine(line: Line): Line {
  const { product, wmsStock } = line;
  const num = numSub(line.num, line.fetchedNum);
  const open = { ...line, num, fetchedNum: num };
  const goods = product?.id
    ? { product, packingCount: piecesIn(product.packingCount), unitType: product.unitType }
    : { product: wmsStock?.product, packingCount: piecesIn(wmsStock?.packingCount), unitType: wmsStock?.unit };
  return {
    ...open,
    ...goods,
    openNum: num,
    wmsPurchaseInDetail: open,
    purchaseDetailId: line.wmsPurchaseDetail?.id ?? line.purchaseDetailId,
  };
}

const purchaseNoOf = (stock: Line, receiptLine: Line = {}) => stock.purchaseNo || receiptLine.purchaseNo || '';

/** Free stock that goes back. Nobody knows how much of it came from this supplier. */
export function stockLine(stock: Line): Line {
  const { product, material, unit } = stock;
  const goods = product?.id
    ? { product, price: product.price, packingCount: product.packingCount, unitType: product.unitType }
    : { product: { ...material, no: material?.code }, price: 0, packingCount: 1, unitType: unit };
  return {
    ...stock,
    ...goods,
    wmsStock: stock,
    stockUnit: unit,
    basicRatio: '1',
    stockRatio: '1',
    num: '',
    discountRate: 100,
    openNum: '',
    remarks: '',
    purchaseDetailId: '',
    purchaseNo: purchaseNoOf(stock, stock.wmsPurchaseInDetail),
    wmsPurchaseDetail: undefined,
    wmsPurchaseInDetail: undefined,
  };
}

/** How many pieces may go back with so many of the main product; without a known share, any number. */
const returnable = (mainNum: number, composeNum: unknown) =>
  isZero(composeNum) ? '' : numMul(mainNum, composeNum as number);

/** Stock of an assist product that goes back with the goods of a receipt line. `main` is the line for those goods. */
export function assistLine(stock: Line, main: Line): Line {
  const { wmsPurchaseInDetail, purchaseDetailId, discountRate, openNum } = main;
  const { product, unit } = stock;
  const parts: Line[] = wmsPurchaseInDetail.product?.assistProductList ?? [];
  const composeNum = parts.find(({ id }) => id === product?.id)?.composeNum;
  const salePrice = product?.salePrice ?? 0;
  return {
    ...stock,
    wmsStock: stock,
    stockUnit: unit,
    basicRatio: '1',
    stockRatio: '1',
    isAssist: '1',
    num: '',
    discountRate: discountRate || 0,
    openNum: returnable(openNum, composeNum),
    remarks: '',
    wmsPurchaseInDetail,
    purchaseDetailId,
    purchaseNo: purchaseNoOf(stock, wmsPurchaseInDetail),
    product: { ...product, composeNum },
    salePrice,
    price: salePrice,
    ...(product?.id
      ? { packingCount: product.packingCount, unitType: product.unitType }
      : { packingCount: 1, unitType: unit }),
  };
}

/**
 * A line of a stored return, and how much of its main product may go back. `taken` says what the return itself has taken
 * of each receipt line.
 */
export function storedLine(line: Line, taken: Record<string, number>): { line: Line; mainNum: number | '' } {
  const { wmsPurchaseInDetail: received, product, wmsStock, num } = line;
  const isAssist = line.isAssist === '1';
  const own = taken[received?.id] || (isAssist ? 0 : num);
  const mainNum = received?.id ? numSub(numAdd(own, received.num), received.fetchedNum) : '';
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

/** Where the rows of a count or a move come from: camera, scanner, or the picker of what lies on a shelf. */
import { nextTick } from 'vue';
import type { Rows } from '@/api/endpoint';
import { getStockList } from '@/api/lots';
import { askFor } from '@/components/TalmUI/form/documentForm/missingField';
import { showPlace } from '@/components/TalmUI/form/problem/problem';
import { isNumberInput } from '@/platform/typedInputs';
import { pickLots } from '@/components/TalmUI/picker/pick';
import { useCodes, type Lookup } from '@/components/TalmUI/scan/codes';
import { NO_GOODS, reversedLines } from '@/components/TalmUI/scan/scanLines';
import { useScannerKeys } from '@/components/TalmUI/scan/scannerKeys';
import { readCode } from '@/platform/scan';
import type { Shelf, StockLot } from '@/records/stock';
import { goodsOf } from '@/utils/goods';
import { showTips } from '@/utils/pageFeedback';
import { countRow, type RowLine } from './rowLines';
import { useLots, type ScannedLots } from './useLots';

export interface RowSource {
  lines: () => RowLine[];
  /** Id of the shelf that the rows lie on, if there is one yet, and how to choose one. */
  shelf: () => string;
  choose: (shelf: Shelf) => void;
  /** Its field at the head, and what is said while it is empty. */
  field: string;
  missing: string;
  /** Where codes are looked up, unless on the shelf. */
  scanned?: () => string;
  billType: string;
  /** How much of a row scans may count. */
  most?: (row: StockLot) => number;
}

export function useRows({ lines, shelf, choose, field, missing, scanned = shelf, billType, most }: RowSource) {
  /** `asked` are the lots of a scanned box whose user has to say which he means. */
  function pick(query: object, asked?: ScannedLots) {
    const taken = lines().map(({ wmsStock }) => wmsStock.id!);
    const picked = (lots: StockLot[]) => {
      const counted = lots.map(lot => countRow(lines(), lot));
      scannedLots.choose(
        counted.map(({ line }) => line),
        asked,
      );
      if (asked && counted.some(({ isNew }) => isNew)) tellFound();
    };
    pickLots(query, picked, taken);
  }

  /** Who scans a hundred boxes has to scan the first one twice. */
  const tellFound = () => showTips('已找到，再扫一次开始计数');

  /** What the camera read last. */
  let seen = '';

  function countLot(row: StockLot, { code, reversed }: ScannedLots) {
    const { line, isNew, isFull } = countRow(lines(), row, most?.(row), reversed);
    if (isNew) tellFound();
    // A scanner may be typing the next code already, and its user a quantity.
    const isSeen = code === seen;
    if (isSeen) seen = '';
    if (isSeen || !isNumberInput(document.activeElement)) void nextTick(() => showPlace(line, isSeen));
    if (isFull) return `${goodsOf(line).name}的调整数量应小于等于可调仓数量!`;
  }

  // What was found may lie where the records know of none.
  const pickLot = (asked: ScannedLots) =>
    pick({ warehouseId: asked.shelf, productId: asked.code, stockNumTypes: '0,1,2' }, asked);
  const scannedLots = useLots({ lines, shelf, count: countLot, pick: pickLot });

  const codes = useCodes(lookUp, { isMissing: () => !shelf(), choose });

  function lookUp(code: string): Lookup | string {
    const own = shelf();
    if (!own) return missing;
    const reversed = reversedLines(lines());
    const query = { warehouseId: scanned(), productId: code, billType, pageSize: 20, pageNo: 1 };
    return {
      send: (...answered) => getStockList(query, ...answered),
      count({ data: rows }: Rows<StockLot>) {
        if (!rows?.length) return NO_GOODS;
        return scannedLots.take({ code, rows, shelf: own, reversed });
      },
    };
  }

  useScannerKeys(codes.take);

  return {
    codes,
    async scan() {
      if (!shelf()) return askFor(field, missing);
      seen = await readCode().catch(() => '');
      if (seen) codes.take(seen);
    },
    add: () => (shelf() ? pick({ warehouseId: shelf(), billType }) : askFor(field, missing)),
  };
}

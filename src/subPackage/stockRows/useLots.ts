/** Goods that lie there in several lots: who scans them says which lot he means, once for all boxes. */
import { OTHER_SHELF } from '@/components/TalmUI/scan/codes';
import { refuseCode } from '@/components/TalmUI/scan/refusedCodes/refusedCodes';
import { onShow, topPage, usePage } from '@/platform/pageStack';
import type { StockLot } from '@/records/stock';
import { goodsIn } from '@/utils/goods';
import type { RowLine } from './rowLines';

export interface ScannedLots {
  code: string;
  rows: StockLot[];
  /** Id of the shelf that was being counted. */
  shelf: string;
}

interface LotSource {
  lines: () => RowLine[];
  shelf: () => string;
  /** Counts a box of this lot; a text says why it doesn't count. */
  count: (row: StockLot, code: string) => string | void;
  /** Opens the picker, which adds what is chosen to the lines. */
  pick: (lots: ScannedLots) => void;
}

export function useLots({ lines, shelf, count, pick }: LotSource) {
  const page = usePage();
  const goodsId = ({ rows }: ScannedLots) => goodsIn(rows[0]!).id ?? '';
  /** Goods whose user has been asked. */
  const asked = new Set<string>();
  /** What the open picker asks for, and what was scanned while another page lay over the form. */
  let question: ScannedLots | undefined;
  let later: ScannedLots[] = [];

  const chosenLot = ({ rows }: ScannedLots) =>
    lines()
      .map(({ wmsStock }) => rows.find(({ id }) => id === wmsStock.id))
      .findLast(Boolean);

  function take(lots: ScannedLots): string | void {
    if (shelf() && shelf() !== lots.shelf) return OTHER_SHELF;
    const lot = asked.has(goodsId(lots)) && chosenLot(lots);
    if (lot) return count(lot, lots.code);
    if (question || topPage.value !== page) return void later.push(lots);
    question = lots;
    pick(lots);
  }

  onShow(() => {
    const [answered, scanned] = [question, later];
    [question, later] = [undefined, []];
    if (answered) asked.add(goodsId(answered));
    const isDeclined = answered && !chosenLot(answered);
    if (isDeclined) scanned.unshift(answered);
    for (const lots of scanned) {
      const isSame = isDeclined && goodsId(lots) === goodsId(answered);
      const reason = isSame ? '没有选择库存，没有计入' : take(lots);
      if (reason) refuseCode(lots.code, reason);
    }
  });

  return take;
}

/** Goods that lie there in several lots: who scans them says which lot he means, once for all boxes. */
import { watch } from 'vue';
import { OTHER_SHELF } from '@/components/TalmUI/scan/codes';
import { refuseCode, settleCode } from '@/components/TalmUI/scan/refusedCodes/refusedCodes';
import { reversedLines } from '@/components/TalmUI/scan/scanLines';
import { onShow, topPage, usePage } from '@/platform/pageStack';
import type { Partly } from '@/records/fields';
import type { StockLot } from '@/records/stock';
import type { RowLine } from './rowLines';

export interface ScannedLots {
  code: string;
  rows: StockLot[];
  /** Id of the shelf that was being counted. */
  shelf: string;
  /** Where 红冲 was on at the scan. */
  reversed: RowLine[];
}

interface LotSource {
  lines: () => RowLine[];
  shelf: () => string;
  /** Counts a box of this lot; a text says why it doesn't count. */
  count: (row: StockLot, scanned: ScannedLots) => string | void;
  /** Opens the picker, which adds what is chosen to the lines. */
  pick: (lots: ScannedLots) => void;
}

/** Products and materials may have the same ids. */
const goodsKey = ({ product, material, equipment }: Partly<StockLot>) =>
  [product?.id, material?.id, equipment?.id ?? equipment?.no].join();

export function useLots({ lines, shelf, count, pick }: LotSource) {
  const page = usePage();
  /** The line that boxes count on, by the goods that their code finds: several kinds may go by one code. */
  const chosen = new Map<string, RowLine>();
  /** Where 红冲 was switched on last, by goods: until it is off, boxes mean that line. */
  const reversed = new Map<string, RowLine>();
  /** What the open picker asks for, and what was scanned while another page lay over the form. */
  let question: ScannedLots | undefined;
  let later: ScannedLots[] = [];

  watch(
    () => lines().filter(({ isReversed }) => isReversed),
    (now, before) => {
      for (const line of now) if (!before.includes(line)) reversed.set(goodsKey(line.wmsStock), line);
    },
  );

  const goodsFound = ({ rows }: ScannedLots) => [...new Set(rows.map(goodsKey))];

  function meantLine(goods: string[], on = reversedLines(lines())) {
    // In the next document it is gone.
    const standing = (line?: RowLine) => lines().find(each => each === line);
    const corrected = goods.map(each => standing(reversed.get(each))).find(line => line && on.includes(line));
    return corrected ?? standing(chosen.get(goods.join()));
  }

  /** Its row may have changed since it was chosen, or stand beyond the first ones of the reply. */
  function meantLot(lots: ScannedLots) {
    const lot = meantLine(goodsFound(lots), lots.reversed)?.wmsStock as StockLot | undefined;
    return lots.rows.find(({ id }) => id === lot?.id) ?? lot;
  }

  /** Lots were picked: for the boxes that were `asked` about, or by hand. Then the next box asks which is meant now. */
  function choose(picked: RowLine[], asked?: ScannedLots) {
    const goods = asked ? goodsFound(asked) : [];
    const answers = picked.filter(({ wmsStock }) => goods.includes(goodsKey(wmsStock)));
    if (answers.length) {
      settleCode(asked!.code);
      question = undefined;
    }
    for (const line of picked) {
      const own = goodsKey(line.wmsStock);
      if (line !== meantLine([own])) forget(own);
    }
    // Of several, none is the one.
    if (answers.length === 1) chosen.set(goods.join(), answers[0]!);
  }

  function forget(goods: string) {
    reversed.delete(goods);
    for (const [key, { wmsStock }] of chosen) if (goodsKey(wmsStock) === goods) chosen.delete(key);
  }

  /** Gives false while a box waits for its lot. */
  function take(lots: ScannedLots): string | false | void {
    // A code that finds one lot alone means it: a label may be that of one lot.
    if (lots.rows.length === 1) return count(lots.rows[0]!, lots);
    if (shelf() && shelf() !== lots.shelf) return OTHER_SHELF;
    const lot = meantLot(lots);
    if (lot) return count(lot, lots);
    if (question || topPage.value !== page) later.push(lots);
    else pick((question = lots));
    return false;
  }

  onShow(() => {
    const [declined, scanned] = [question, later];
    [question, later] = [undefined, []];
    if (declined) scanned.unshift(declined);
    for (const lots of scanned) {
      const isSame = declined && goodsFound(lots).join() === goodsFound(declined).join();
      const reason = isSame ? '没有选择库存，没有计入' : take(lots);
      if (reason) refuseCode(lots.code, reason);
      else if (reason === undefined) settleCode(lots.code);
    }
  });

  return { take, choose };
}

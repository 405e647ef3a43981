/** Receiving and shelving at once (边入边上): what is scanned lies on shelves, from where the form saves it. */
import { reactive } from 'vue';
import { scanCodeGetProduct } from '@/api/barcodes';
import { warehouseIdOf, type GivenShelf } from '@/components/TalmUI/picker/shelfField';
import type { Codes, Lookup } from '@/components/TalmUI/scan/codes';
import { refuseCode } from '@/components/TalmUI/scan/refusedCodes/refusedCodes';
import {
  countCode,
  holds,
  isSameGoods,
  mergeLines,
  NO_GOODS,
  NOT_COUNTED,
  reversedLines,
  takeOff,
  type ScanLine,
  type ScannedItem,
  type Shelf,
} from '@/components/TalmUI/scan/scanLines';
import type { ScannedGoods } from '@/records/stockDocuments';
import { useStore } from '@/store';
import { getNowDate } from '@/utils/dates';

interface Scan {
  code: string;
  goods: ScannedItem;
  time: string;
}

export const shelfOf = (record?: GivenShelf | null): Shelf | undefined =>
  record?.id
    ? { id: record.id, wholeName: record.wholeName || record.name || '', rootParent: warehouseIdOf(record) }
    : undefined;

export function createShelving() {
  const shelves = reactive(new Map<string, ScanLine[]>()) as Map<string, ScanLine[]>;
  const state = reactive({
    /** The shelf that scanned goods go to. */
    shelf: undefined as Shelf | undefined,
    /** 商品默认匹配: goods go to the shelf that is theirs, if they have one. */
    isMatched: false,
    /** Scanned before there was a shelf. */
    unplaced: [] as Scan[],
    /** The warehouse of the shelf that the user picked last. */
    warehouseId: '',
  });

  /** Which groups have moved, and where to. */
  const moves: [from: string, to: Shelf][] = [];

  /** A shelf that was chosen stays in use, with or without goods. */
  function use({ id }: Shelf): ScanLine[] {
    if (!shelves.has(id)) shelves.set(id, []);
    return shelves.get(id)!;
  }

  const lines = () => [...shelves.values()].flat();

  /** Where a box goes that has no shelf of its own. While others wait for theirs, it waits with them. */
  const target = () => (state.unplaced.length ? undefined : state.shelf);

  /** `reversed` are the lines that were in reversal at the scan: none for a box that has waited for its shelf. */
  const place = ({ code, ...scan }: Scan, shelf: Shelf, reversed: ScanLine[] = []) =>
    countCode(
      use(shelf),
      code,
      { ...scan, shelf },
      reversed.filter(line => line.shelf?.id === shelf.id),
    );

  /** Its user has gone on since the scan, and hears when it doesn't count. */
  function placeLate(scan: Scan, shelf: Shelf) {
    const reason = place(scan, shelf);
    if (reason) refuseCode(scan.code, reason);
  }

  /** The line that 红冲 takes a box off, if it was on for such goods. */
  function reversedLine({ code, goods }: Scan, isOn: (line: ScanLine) => boolean): ScanLine | undefined {
    const alike = lines().filter(line => isSameGoods(line.goods, goods));
    const reversed = alike.filter(isOn);
    if (!reversed.length) return;
    // It means the box, on whatever shelf it lies; one that lies on two goes from where 红冲 is on.
    return [...reversed, ...alike].find(line => holds(line, code)) ?? reversed[0];
  }

  function endReversal() {
    for (const line of lines()) line.isReversed = false;
  }

  return {
    state,
    shelves,
    lines,
    target,
    isReversing: () => lines().some(line => line.isReversed),
    endReversal,

    /** The answer may come late: what held at the scan is kept for it. `isSum`: the form shows all shelves in one. */
    lookUp(code: string, isSum = false): Lookup {
      const { isMatched, shelf: shown } = state;
      const chosen = target();
      const time = getNowDate();
      const before = moves.length;
      /** A group that has moved since takes the box along. */
      const follow = (shelf?: Shelf) =>
        moves.slice(before).reduce((at, [from, to]) => (at?.id === from ? to : at), shelf);
      /** Only a switch in sight counts: on the form that of any shelf, whatever label was scanned there. */
      const isSeen = ({ shelf }: ScanLine) => isSum || (shown ? shelf?.id === shown.id : !isMatched);
      const on = reversedLines(lines());
      const reversed = on.filter(isSeen);
      const wasReversed = ({ goods, shelf }: ScanLine) =>
        reversed.some(line => isSameGoods(line.goods, goods) && follow(line.shelf)?.id === shelf?.id);
      return {
        send: (...answered) => scanCodeGetProduct({ inOrOut: 'in', code, warehouseId: '' }, ...answered),
        count({ wmsProduct: goods }: ScannedGoods) {
          if (!goods?.id) return NO_GOODS;
          const scan = { code, goods, time };
          const line = reversedLine(scan, wasReversed);
          if (line) return takeOff(shelves.get(line.shelf!.id)!, line, code, time);
          // The last box went after the scan: this one was meant to go, too, and waits for no shelf.
          if (reversed.some(each => isSameGoods(each.goods, goods))) return NOT_COUNTED;
          // Scanned before there was a shelf, it follows what was chosen since.
          const own = isMatched || (!chosen && state.isMatched) ? follow(shelfOf(goods.warehouse)) : undefined;
          // Its user may have chosen another one since, or left the page.
          if (own && state.isMatched) state.shelf = own;
          const shelf = own ?? follow(chosen) ?? target();
          // Where goods go to a shelf of their own, 红冲 there counts, also out of sight.
          if (shelf) return place(scan, shelf, on);
          state.unplaced.push(scan);
        },
      };
    },

    /** The user has picked a shelf, or none: what waits for one goes there. */
    choose(record: GivenShelf | null) {
      const shelf = shelfOf(record);
      if (shelf && (shelf.id !== state.shelf?.id || state.unplaced.length)) state.isMatched = false;
      state.shelf = shelf;
      if (!shelf) return;
      use(shelf);
      state.warehouseId = shelf.rootParent;
      for (const scan of state.unplaced.splice(0)) placeLate(scan, shelf);
    },

    match(isMatched: boolean) {
      state.isMatched = isMatched;
      state.shelf = undefined;
      if (!isMatched) return;
      state.unplaced = state.unplaced.filter(scan => {
        const own = shelfOf(scan.goods.warehouse);
        if (own) placeLate(scan, (state.shelf = own));
        return !own;
      });
    },

    /** Puts all that lies on one shelf onto another. */
    move(from: string, record: GivenShelf | null) {
      const shelf = shelfOf(record);
      const moved = shelves.get(from);
      if (!shelf || !moved || shelf.id === from) return;
      const there = shelves.get(shelf.id) ?? [];
      moves.push([from, shelf]);
      shelves.delete(from);
      shelves.set(shelf.id, mergeLines(there, moved, shelf));
      state.warehouseId = shelf.rootParent;
      if (state.shelf?.id !== from) return;
      state.shelf = undefined;
      // No shelf shows now: nobody would see where 红冲 is on.
      endReversal();
    },

    /** Puts these lines on their shelves, in place of all others. What waits for a shelf goes on waiting. */
    replace(all: ScanLine[]) {
      shelves.clear();
      for (const line of all) {
        const { shelf = { id: '', wholeName: '', rootParent: '' } } = line;
        use(shelf).push({ ...line, shelf });
      }
    },

    clear() {
      shelves.clear();
      state.unplaced.splice(0);
      state.shelf = undefined;
      state.warehouseId = '';
    },
  };
}

export type Shelving = ReturnType<typeof createShelving> & { codes: Codes };

let current: Shelving | undefined;
/** The page that shelves belongs to the form below it. */
export const shelvingBelow = () => current;
/** For the form that has come to the top: the picker of shelves then knows those in use there. */
export function openShelving(shelving: Shelving) {
  current = shelving;
  useStore().stockProductMap = shelving.shelves;
}
/** Another form may have come to the top meanwhile. */
export function closeShelving(shelving: Shelving) {
  if (current !== shelving) return;
  current = undefined;
  useStore().saveScanningRecord({});
}

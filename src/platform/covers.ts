/**
 * What lies over the top page, such as a sheet: the back key takes it away before the page. While anything does, the page
 * has a second entry in the browser's history, from which its user goes back.
 */
import { inTurn, travel } from './historyMoves';

/** The back key, a page that opens on top, or one that takes the place of the covered one. */
type Reason = 'back' | 'opening' | 'leaving';
type Taken = (reason: Reason) => void;
const covers: Taken[] = [];

export const topCover = () => covers.at(-1);

/**
 * The user has gone back, or has reloaded a page from its second entry, and has touched nothing since. Who comes back from
 * another site has that before him.
 */
let isBack = !!history.state?.covers;
for (const name of ['pointerup', 'keydown', 'pagehide']) addEventListener(name, () => (isBack = false), true);

/** How far into the app an entry lies. */
const placeOf = ({ depth = 0, covers = 0 } = history.state ?? {}) => depth + Math.min(covers, 1) / 2;

/** Forward to the first entry that lies so far into the app, or to the last. The user may be going back meanwhile. */
async function travelUpTo(place: number) {
  let left: unknown;
  while (placeOf() < place && history.state !== left) {
    left = history.state;
    await travel(1);
  }
}

/** Back to the last entry that lies no deeper than this. */
async function travelBackTo(depth: number) {
  while (history.state?.depth > depth) await travel(-1);
}

/**
 * Gives the page on top its second entry. Once an app adds one that no touch has asked for, browsers skip all of its
 * entries: the next step back leaves it. Who has gone back finds the entry that he came from in use again.
 */
async function addEntry() {
  const { state } = history;
  const { href } = location;
  const from = placeOf();
  if (isBack) await travelUpTo(from + 0.5);
  history[placeOf() > from ? 'replaceState' : 'pushState']({ ...state, covers: 1 }, '', href);
}

/**
 * Leaves the second entry of the page on top. Where the page was reached by the forward button, the one before may by now
 * be that of another page: it becomes the first of the page on top.
 */
async function leaveEntry() {
  const { state } = history;
  const { href } = location;
  await travel(-state.covers);
  const { depth, covers = 0 } = history.state ?? {};
  if (depth + covers === state.depth) history.replaceState({ ...state, covers: 0 }, '', href);
}

/** The page on top has its second entry while something lies over it, and else none. */
export function keepCovers(): Promise<void> | void {
  const has = !!history.state?.covers;
  if (has && !covers.length) return leaveEntry();
  if (!has && covers.length) return addEntry();
}

/**
 * Something lies over the top page: the back button takes it away before the page, and so does opening a page. In that
 * case `reason` is "opening", and what belongs to the covered page may stay with it, to cover it again later. Gives the
 * function that takes it away, whatever has come over it since. What is lowest lies under all others, whenever it comes.
 */
export function coverPage(taken: Taken, isLowest = false) {
  covers[isLowest ? 'unshift' : 'push'](taken);
  void inTurn(keepCovers);
  return () => {
    const at = covers.indexOf(taken);
    if (at < 0) return;
    covers.splice(at, 1);
    void inTurn(keepCovers);
  };
}

/** Takes away what was put over the page last; tells whether there was something. */
export function uncoverPage(reason: Reason = 'back') {
  const taken = covers.pop();
  if (taken) void inTurn(keepCovers);
  taken?.(reason);
  return !!taken;
}

/**
 * After the user has moved through the history. Whoever goes back meets what lies over the page first, and then the page
 * `below` that may have work in it: if he has come further, he is led there.
 */
export function followCovers(depth: number, below = 0) {
  const { state } = history;
  // Forward of a covered page lie only those that its user has left: he stays.
  if (covers.length && state?.depth > depth) return void inTurn(() => travelBackTo(depth));
  isBack = !!state && placeOf() < placeOf({ depth, covers: covers.length });
  // An address that was typed, or a link, opens a page on top.
  if (!state) while (covers.length) covers.pop()!('opening');
  const next = covers.length ? depth : below;
  if (state?.depth < next) void inTurn(() => travelUpTo(next));
  covers.pop()?.('back');
}

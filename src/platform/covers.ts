/**
 * What lies over the top page, such as a sheet: the back key takes it away before the page. Each cover has an entry of its
 * own in the browser's history, which counts how many there are.
 */
import { inTurn, travel } from './historyMoves';

/** The back key, a page that opens on top, or one that takes the place of the covered one. */
type Reason = 'back' | 'opening' | 'leaving';
type Taken = (reason: Reason) => void;
const covers: Taken[] = [];

export const topCover = () => covers.at(-1);

/**
 * Something lies over the top page: the back button takes it away before the page, and so does opening a page. In that
 * case `reason` is "opening", and what belongs to the covered page may stay with it, to cover it again later. Gives the
 * function that takes it away, whatever has come over it since. What is lowest lies under all others, whenever it comes.
 */
export function coverPage(taken: Taken, isLowest = false) {
  covers[isLowest ? 'unshift' : 'push'](taken);
  void inTurn(() => history.pushState({ ...history.state, covers: (history.state.covers ?? 0) + 1 }, ''));
  return () => {
    const at = covers.indexOf(taken);
    if (at < 0) return;
    covers.splice(at, 1);
    void inTurn(() => travel(-1));
  };
}

/** Takes away what was put over the page last; tells whether there was something. */
export function uncoverPage(reason: Reason = 'back') {
  const taken = covers.pop();
  if (taken) void inTurn(() => travel(-1));
  taken?.(reason);
  return !!taken;
}

/** The same after the user has moved through the history, which has left the entry already. */
export function followCovers() {
  // An address that was typed, or a link, opens a page on top.
  if (!history.state) while (covers.length) covers.pop()!('opening');
  else covers.pop()?.('back');
}

/** Each cover has its entry again, after some were lost. */
export function keepCovers() {
  for (let has = history.state.covers ?? 0; has < covers.length; has++)
    history.pushState({ ...history.state, covers: has + 1 }, '');
}

/** Behind a page that came over covers lie their entries: what covers its page again gets a new one. */
export const leaveCovers = () => travel(Math.min(0, covers.length - (history.state?.covers ?? 0)));

/** What is near the screen is drawn first: a long page opens as quickly as a short one. */
import { nextTick, reactive } from 'vue';

/** How far a long list is drawn: at first as far as the screen reaches. Then `restOfList` asks for more. */
export function useLongList(first: number) {
  const list = reactive({
    drawn: first,
    /** So many have been laid out: they may have the class `settled`. */
    settled: 0,
    draw(items: number) {
      list.settled = list.drawn;
      list.drawn += items;
    },
  });
  return list;
}

type Draw = (items: number) => void;

/** The lists that aren't drawn to their end, by what draws more of them. */
const unfinished = new Set<Draw>();
let timer: ReturnType<typeof setTimeout> | undefined;
/** A page that has just opened answers its user first; then a few items fit in a frame, also on a slow phone. */
const START = 400;
const PAUSE = 30;
const AT_ONCE = 4;

function drawSome() {
  const [draw] = unfinished;
  draw?.(AT_ONCE);
  timer = unfinished.size ? setTimeout(drawSome, PAUSE) : undefined;
}

/** Draws the rest of a list by and by. Gives what ends that. */
export function drawLater(draw: Draw) {
  unfinished.add(draw);
  timer ??= setTimeout(drawSome, START);
  return () => void unfinished.delete(draw);
}

/** For whoever leads the user to a place, which may not be drawn yet. */
export async function drawRest() {
  unfinished.forEach(draw => draw(Infinity));
  await nextTick();
}

/** What comes near the screen has its true height only then, and moves the place that is led to: so it is led there again. */
export async function scrollTo(place: Element, block: ScrollLogicalPosition) {
  for (let frame = 0; frame < 4; frame++) {
    place.scrollIntoView({ block });
    await new Promise(requestAnimationFrame);
  }
}

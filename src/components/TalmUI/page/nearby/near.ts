/** What is near the screen is drawn first: a long page opens as quickly as a short one. */
import { nextTick, ref, type Directive } from 'vue';

type Seen = (place: IntersectionObserverEntry) => void;

const places = new WeakMap<Element, Seen>();
const tell = (all: IntersectionObserverEntry[]) => all.forEach(entry => places.get(entry.target)?.(entry));

/** One watcher for all places of a page. */
type Watchers = WeakMap<Element, IntersectionObserver>;
/** Of what is only drawn while it is near, more is kept ready than of what follows by itself. */
export const wide: Watchers = new WeakMap();
const narrow: Watchers = new WeakMap();

/** Tells whenever a place comes near the screen, or leaves it. */
export function watchPlace(place: Element, seen: Seen, watchers: Watchers) {
  // A pop-up lies beside what scrolls.
  const root = place.closest('.scroller');
  const key = root ?? document.body;
  const rootMargin = watchers === wide ? '150% 0px' : '30% 0px';
  if (!watchers.has(key)) watchers.set(key, new IntersectionObserver(tell, { root, rootMargin }));
  const watcher = watchers.get(key)!;
  places.set(place, seen);
  watcher.observe(place);
  return () => watcher.unobserve(place);
}

/** The empty places, with what draws them. */
const waiting = new Map<Element, () => void>();
let timer: ReturnType<typeof setTimeout> | undefined;
/** A page that has just opened answers its user first; then a few places fit in a frame, also on a slow phone. */
const START = 400;
const PAUSE = 30;
const AT_ONCE = 8;

function drawSome() {
  for (const [place, draw] of [...waiting].slice(0, AT_ONCE)) {
    waiting.delete(place);
    draw();
  }
  timer = waiting.size ? setTimeout(drawSome, PAUSE) : undefined;
}

/** For whoever leads the user to a place: from then on, what stands above it keeps its height. */
export async function drawRest() {
  waiting.forEach(draw => draw());
  waiting.clear();
  await nextTick();
}

/** An empty place, and what draws it when it comes near. */
export const vNear: Directive<Element, () => void> & { unwatch: WeakMap<Element, () => void> } = {
  unwatch: new WeakMap(),
  mounted(place, { value: draw }) {
    vNear.unwatch.set(
      place,
      watchPlace(place, ({ isIntersecting }) => isIntersecting && draw(), narrow),
    );
    waiting.set(place, draw);
    timer ??= setTimeout(drawSome, START);
  },
  beforeUnmount(place) {
    vNear.unwatch.get(place)!();
    waiting.delete(place);
  },
};

/**
 * For the items of a long list. The first ones are drawn at once and the others when they come near, or by and by: the
 * browser's own search and screen readers find all of them.
 */
export function useNearFirst(first: number) {
  const drawn = new WeakSet<object>();
  const changes = ref(0);
  return {
    isDrawn(item: object, i: number) {
      void changes.value;
      if (i < first) drawn.add(item);
      return drawn.has(item);
    },
    draw(item: object) {
      drawn.add(item);
      changes.value++;
    },
  };
}

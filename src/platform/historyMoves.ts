/** The browser moves through its history later than it is asked to: one move at a time. */
let isMoving = false;
const waiting: (() => unknown)[] = [];

/** Runs a step now or, while another one is under way, in its turn. */
export async function inTurn(step: () => unknown) {
  if (isMoving) {
    waiting.push(step);
    return;
  }
  isMoving = true;
  try {
    const pending = step();
    if (pending instanceof Promise) await pending;
  } finally {
    isMoving = false;
    const next = waiting.shift();
    if (next) void inTurn(next);
  }
}

/** Runs it now or, while a page is on its way out or in, right after that. */
export const whenStill = (run: () => void) => void inTurn(run);

let arrived: (() => void) | undefined;

/** A step of its own, or part of one. */
export function travel(steps: number): Promise<void> | void {
  if (!steps) return;
  return new Promise(resolve => {
    const timer = setTimeout(() => arrived?.(), 1000);
    arrived = () => {
      clearTimeout(timer);
      arrived = undefined;
      resolve();
    };
    history.go(steps);
  });
}

/** For whoever hears that the history has moved: whether the app has asked for it. Else it was the user. */
export function endTravel(): boolean {
  if (!arrived) return false;
  arrived();
  return true;
}

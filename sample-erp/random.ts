/** The same company at every start: choices drawn from a fixed seed. */
export function random(seed: number) {
  let state = seed;
  const share = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
  const between = (least: number, most: number) => least + Math.floor(share() * (most - least + 1));
  /** One of some choices; without any there is nothing to draw. */
  const pick = <T>(choices: readonly T[]): T => choices[between(0, choices.length - 1)]!;
  return { between, pick };
}

export type Random = ReturnType<typeof random>;

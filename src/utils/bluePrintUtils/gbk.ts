/** Text to GBK bytes, which label printers read. The table is the browser's own decoder turned round. */

const UNKNOWN = 0x3f; // "?"
const LINE_END = 0x0a;
let codes: Uint16Array | undefined;

function readCodes() {
  const pairs: number[] = [];
  // Downwards, so that the lowest code stays where two of them stand for the same character.
  for (let high = 0xfe; high >= 0x81; high--)
    for (let low = 0xfe; low >= 0x40; low--) if (low !== 0x7f) pairs.push((high << 8) | low);
  // A line end after each pair keeps an unassigned one from moving those behind it.
  const bytes = Uint8Array.from(pairs.flatMap(pair => [pair >> 8, pair & 0xff, LINE_END]));
  const texts = new TextDecoder('gbk').decode(bytes).split('\n');

  const table = new Uint16Array(0x10000);
  pairs.forEach((pair, i) => {
    const isAssigned = texts[i].length === 1 && !/[\uE000-\uF8FF\uFFFD]/.test(texts[i]);
    if (isAssigned) table[texts[i].charCodeAt(0)] = pair;
  });
  table['€'.charCodeAt(0)] = 0x80;
  return table;
}

export function encodeGbk(text: string): Uint8Array<ArrayBuffer> {
  codes ??= readCodes();
  const bytes = new Uint8Array(text.length * 2);
  let length = 0;
  for (const char of text) {
    const point = char.codePointAt(0)!;
    const code = point < 0x80 ? point : (codes[point] ?? 0) || UNKNOWN;
    if (code > 0xff) bytes[length++] = code >> 8;
    bytes[length++] = code & 0xff;
  }
  return bytes.slice(0, length);
}

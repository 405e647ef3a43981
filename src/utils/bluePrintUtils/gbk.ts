/** Text to GBK bytes, which label printers read. The table is the browser's own decoder turned round. */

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
    const text = texts[i]!;
    const isAssigned = text.length === 1 && !/[\uE000-\uF8FF\uFFFD]/.test(text);
    if (isAssigned) table[text.charCodeAt(0)] = pair;
  });
  table['€'.charCodeAt(0)] = 0x80;
  return table;
}

/** Signs of which the table has only another one that looks the same, or nearly so. */
const alike = new Map(
  [
    '¥￥',
    '£￡',
    '¢￠',
    '•·',
    '・·',
    '‧·',
    '∙·',
    '⋅·',
    '−-',
    'ØΦ',
    '⌀Φ',
    '∅Φ',
    'øφ',
    '✓√',
    '✔√',
    '☑√',
    '✕×',
    '✗×',
    '✘×',
  ].map(([char, sign]) => [char, sign]),
);

/** A character in plainer ones. Accents are left out, and what can't be seen. */
const plainer = (char: string) =>
  alike.get(char) ??
  char
    .normalize('NFKD')
    .replaceAll('⁄', '/')
    .replace(/[\p{M}\p{Default_Ignorable_Code_Point}]/gu, '');

export function encodeGbk(text: string): Uint8Array<ArrayBuffer> {
  const table = (codes ??= readCodes());
  const isKnown = (char: string) => char < '\x80' || table[char.codePointAt(0)!]! > 0;
  const printable = text.replace(/\P{ASCII}/gu, (char, at: number) => {
    if (isKnown(char)) return char;
    const plain = plainer(char);
    if (![...plain].every(isKnown)) return '?';
    // "10²" would become another number, and so would "10½" without a space.
    const isMisread = /^\d/.test(plain) && /\d/.test(text[at - 1] ?? '');
    if (!isMisread) return plain;
    return plain.includes('/') ? ` ${plain}` : '?';
  });

  const bytes = new Uint8Array(printable.length * 2);
  let length = 0;
  for (const char of printable) {
    const code = char < '\x80' ? char.charCodeAt(0) : table[char.charCodeAt(0)]!;
    if (code > 0xff) bytes[length++] = code >> 8;
    bytes[length++] = code & 0xff;
  }
  return bytes.slice(0, length);
}

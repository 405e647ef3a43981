/** What people mean by what they type or paste. */

/** A number as it is written here, of "１２。５", "1,200" or "1,5": before groups of three digits a comma says nothing. */
export function plainNumber(text: string) {
  const plain = text.normalize('NFKC').replace(/。/g, '.');
  const isGrouped = /^\D*[1-9]\d{0,2}(,\d{3})+(?![\d,])/.test(plain);
  return plain.replace(/,/g, isGrouped ? '' : '.');
}

/** "12-5", "1.2.3" or "3箱24只". A point typed twice, as in "7..5", is one. */
const severalNumbers = /\d\.*[^\d.]\D*\d|\.\d+\.+\d/;

/**
 * What a number input keeps of a text: digits, one point and a sign in front. Several numbers stay as they are, for the
 * form to refuse; `keepsZeros` is for digits that others may still be typed before.
 */
export function typedNumber(text: string, keepsZeros = false) {
  const plain = plainNumber(text);
  if (severalNumbers.test(plain)) return text;
  const digits = plain.replace(/[^\d.-]/g, '').replace(/(?!^)-/g, '');
  const [whole, ...rest] = digits.split('.') as [string, ...string[]];
  const start = keepsZeros ? whole : whole.replace(/^(-?)0+(?=\d)/, '$1');
  return rest.length ? `${start}.${rest.join('')}` : start;
}

/**
 * A point without digits is nothing, and one behind all digits says nothing. Before one the 0 comes last: it would get
 * between ".5" and a 3 that is still typed in front.
 */
export const finishedNumber = (text: string) =>
  typedNumber(text)
    .replace(/^0\.$|\.$/, '')
    .replace(/^-?(?=\.)/, '$&0');

/** A mobile number without what it was copied with: blanks, dashes, +86, and marks that nobody sees. */
export function plainPhone(text: string) {
  const shown = text
    .normalize('NFKC')
    .replace(/\p{Cf}/gu, '')
    .trim();
  return /^(?:\+|00)?(?:86)?(1\d{10})$/.exec(shown.replace(/[\s()-]/g, ''))?.[1] ?? shown;
}

/** What people mean by what they type or paste. */

/** A number as it is written here, of "１２。５", "1,200" or "1,5": before groups of three digits a comma says nothing. */
export function plainNumber(text: string) {
  const plain = text.normalize('NFKC').replace(/。/g, '.');
  const isGrouped = /^\D*[1-9]\d{0,2}(,\d{3})+(?![\d,])/.test(plain);
  return plain.replace(/,/g, isGrouped ? '' : '.');
}

/** What a number input keeps of a text: digits, one point and a sign in front. */
export function typedNumber(text: string, keepsZeros = false) {
  const digits = plainNumber(text)
    .replace(/[^\d.-]/g, '')
    .replace(/(?!^)-/g, '');
  const [whole, ...rest] = digits.split('.') as [string, ...string[]];
  const start = keepsZeros ? whole : whole.replace(/^(-?)0+(?=\d)/, '$1');
  return rest.length ? `${start.replace(/^-?$/, '$&0')}.${rest.join('')}` : start;
}

/** A point without digits is nothing, and one behind all digits says nothing. */
export const finishedNumber = (text: string) => (text === '0.' ? '' : typedNumber(text).replace(/\.$/, ''));

/** A mobile number without what it was copied with: blanks, dashes, +86, and marks that nobody sees. */
export function plainPhone(text: string) {
  const shown = text
    .normalize('NFKC')
    .replace(/\p{Cf}/gu, '')
    .trim();
  return /^(?:\+|00)?(?:86)?(1\d{10})$/.exec(shown.replace(/[\s()-]/g, ''))?.[1] ?? shown;
}

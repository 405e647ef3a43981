/** Numbers that travel as texts: some servers write "85.00" for 85, and "0E-8" for 0. */

/** A number's decimal text without an exponent. */
export function decimalText(value: unknown) {
  const text = String(value);
  const match = /^(-?)(\d+)\.?(\d*)e([+-]?\d+)$/i.exec(text);
  if (!match) return text;
  const [, sign, first, rest, power] = match;
  const digits = first! + rest!;
  const point = first!.length + Number(power);
  if (point <= 0) return `${sign}0.${'0'.repeat(-point)}${digits}`;
  const fraction = digits.slice(point);
  return sign + digits.slice(0, point).padEnd(point, '0') + (fraction && `.${fraction}`);
}

/** A quantity as it came. What has an exponent, or zeros that say nothing, becomes the number that it stands for. */
export function readQuantity(text: string) {
  const plain = decimalText(text).replace(/^(-?\d+)(?:\.0*|(\.\d*[1-9])0+)$/, '$1$2');
  if (plain === text) return text;
  // More digits than a number holds stay a text.
  return String(Number(plain)) === plain ? Number(plain) : plain;
}

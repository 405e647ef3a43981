/**
 * The page rules written a second time, apart from the page builders: from the server's reply straight to the printer
 * text. Tests hold the builders' output against it.
 */

type Reply = { records: any[]; rowLists?: any[]; template: { printElements: string } };
type Options = {
  width: number;
  height?: number;
  copies: number;
  offset?: number;
  qrText?: string;
  qrDescription?: string;
};

/**
 * Eight dots to a millimetre, rounded up: 10 points are 28.216 dots and become 29. A missing
 * position counts as 0.
 */
const dots = (points = 0) => Math.ceil(0.3527 * points * 8);
/**
 * A path that breaks off gives an empty text, while a 0 or false at its end is kept, because `??`
 * replaces only null and undefined.
 */
const walk = (record: any, path = '') => path.split('.').reduce((value, name) => value?.[name], record) ?? '';

/** A document's own fields: a path that meets 0 or false prints it, one that meets another plain value is blank. */
function fieldOf(record: any, path: string) {
  for (const name of path.split('.')) {
    if (!record) break;
    record = typeof record === 'object' ? record[name] : '';
  }
  return record ?? '';
}

function elementsOf({ template }: Reply): any[] {
  // A backslash before a raw line break becomes the two-character escape first, since JSON.parse
  // rejects a raw break inside a string.
  const json = template.printElements.split('&quot;').join('"').split('\\\r').join('\\r').split('\\\n').join('\\n');
  return JSON.parse(json)
    .map(({ options, printElementType }: any) => ({ ...options, kind: printElementType.type }))
    .sort((a: any, b: any) => a.top - b.top);
}

/**
 * A weight given as a word, such as 'bold', is no number and counts as heavy. A size of 21 gives 8
 * * 15 / 15 = 8, and a missing one gives 2.
 */
function fontOf({ fontWeight = 400, fontSize }: any) {
  const heavy = fontWeight >= 600 || isNaN(fontWeight);
  return `${heavy ? 4 : 7} ${fontSize ? Math.floor((8 * (fontSize - 6)) / 15) : 2}`;
}

/** A sheet that is written from y down. */
function sheet(y: number) {
  const commands: string[] = [];
  return {
    commands,
    // Read through a getter because y moves; taken out by destructuring, it would stay at the
    // value it had then.
    get y() {
      return y;
    },
    down: (by: number) => void (y += by),
    write(font: string, x: number, text: string, perLine: number, step: number) {
      const paragraphs = text.split(/\r?\n/);
      while (paragraphs.length) {
        let rest = paragraphs.shift()!;
        let heightOfEmpty = paragraphs.length ? step : 0;
        // A paragraph of exactly `perLine` characters leaves an empty rest, which is still written
        // but adds no height: 16 characters at 16 per line give two T commands and one step. An
        // empty paragraph moves y only when another one follows.
        while (rest.length >= perLine) {
          commands.push(`T ${font} ${x} ${y} ${rest.slice(0, perLine)}`);
          rest = rest.slice(perLine);
          heightOfEmpty = 0;
          y += step;
        }
        commands.push(`T ${font} ${x} ${y} ${rest}`);
        y += rest ? step : heightOfEmpty;
      }
    },
  };
}

/**
 * The empty last entry ends the text with a line break, without which `readCpcl` throws.
 */
const finish = (commands: string[]) => [...commands, 'PRINT', ''].join('\r\n');
const dotsOfOffset = (offset = 0) => Number((offset * 8).toFixed(0));

/** The smallest code holds 16 digits and capitals, the next one 29. */
const sideOfCode = (text: string) => 8 * (text.length > 16 ? 25 : 21);

export function expectedDocument(reply: Reply, index: number, options: Options) {
  const { width, copies, offset, qrText, qrDescription = '' } = options;
  const record = { ...reply.records[index], table: reply.rowLists?.[index] };
  const paper = sheet(10);
  const { commands, write, down } = paper;
  elementsOf(reply).forEach((element, i) => {
    const { kind, field, title = '', textType, columns } = element;
    const x = dots(element.left);
    if (kind === 'hline') {
      // The line goes to the y reached so far; `top` only sorts the elements.
      commands.push(`L ${x} ${paper.y} ${x + dots(element.width)} ${paper.y} 1`);
      down(20);
    }
    if (kind === 'tableCustom') {
      write('4 2', x, columns[0].map((column: any) => column.title + ' ').join(''), 20, 50);
      (walk(record, field || 'table') || []).forEach((row: any, n: number) => {
        const cells = columns[0].map((column: any) => {
          // With a field the rows are counted from 1, whatever their own `index` holds; without
          // one, `index` is read from the row like any other column.
          if (column.field === 'index' && field) return `${n + 1}  `;
          return walk(row, column.field) + (column.field === 'printShowMap.sort' ? '.  ' : '  ');
        });
        write('7 2', x, cells.join(''), 34, 40);
      });
    }
    if (kind !== 'text' || textType === 'barcode') return;
    if (field) return write(fontOf(element), x, `${title}：${fieldOf(record, field)}`, 32, 40);
    // Only the topmost element can be the page's title. `i` counts lines and tables too, so a text
    // below one of them is a heading at its own x.
    if (i > 0) return write('4 2', x, title, 16, 60);
    const heavy = fontOf(element).startsWith('4');
    if (heavy) commands.push('CENTER', 'SETMAG 2 2', 'SETBOLD 4');
    write('7 2', 0, title, 12, 80);
    if (heavy) commands.push('SETMAG 0 0', 'SETBOLD 0', 'LEFT');
  });
  if (qrText) {
    const height = 20 + sideOfCode(qrText) + 20;
    // Dots left to the next multiple of 1040, and 0 when y stands on one. At y = 900, 140 are
    // left; a small code needs 20 + 168 + 20 = 208, so y moves to 1040 and the code to 1060.
    const left = (1040 - (paper.y % 1040)) % 1040;
    if (left < height + 40 * Math.ceil(qrDescription.length / 20)) down(left);
    commands.push('CENTER', `B QR 64 ${paper.y + 20} M 8 U 8`, `QA,${qrText}`, 'ENDQR');
    down(height);
    if (qrDescription) write('7 2', 0, qrDescription, 20, 40);
    commands.push('LEFT');
  }
  // Height grows in whole steps: y = 1040 still fits the first, y = 1041 makes it 2080.
  let height = 1040;
  while (height < paper.y) height += 1040;
  return finish([
    `! ${dotsOfOffset(offset)} 200 200 ${height} ${copies}`,
    `PAGE-WIDTH ${width * 8}`,
    'ZPROTATE90',
    ...commands,
  ]);
}

/**
 * Printable ASCII counts 12 dots and a Chinese character 24, so 'A模' measures 36.
 */
const widthOf = (text: string) => 12 * text.replace(/[^ -~]/g, '**').length;

export function expectedLabel(reply: Reply, index: number, { width, height = 20, copies }: Options) {
  const paper = sheet(5);
  for (const element of elementsOf(reply)) {
    if (element.kind !== 'text') continue;
    const x = dots(element.left);
    const value = String(walk(reply.records[index], element.field?.replace('Entity.', '')));
    if (element.textType !== 'barcode') {
      for (let rest of `${element.title ?? ''}：${value}`.trimEnd().split(/\r?\n/))
        do {
          let end = rest.length;
          // At x = 20 on a width of 40, 25 ASCII characters end exactly at dot 320 and stay on one
          // line. At least one character is taken, or the loop would not end; where not even 24
          // dots fit, the text isn't cut.
          while (end > 1 && x + 24 <= width * 8 && x + widthOf(rest.slice(0, end)) > width * 8) end--;
          paper.commands.push(`T ${fontOf(element)} ${x} ${paper.y} ${rest.slice(0, end)}`);
          paper.down(40);
          rest = rest.slice(end);
        } while (rest);
      continue;
    }
    const code = [...value].filter(char => char >= ' ').join('');
    const bars = code.length > 10 ? '1 1' : '2 2';
    paper.commands.push(`B 128 ${bars} ${3 * element.height} ${x} ${paper.y} ${code}`);
    paper.down(3 * element.height + 20);
  }
  // Unlike a document, a label keeps the height it was given, however far down its elements reach.
  return finish([`! 0 200 200 ${height * 8} ${copies}`, `PAGE-WIDTH ${width * 8}`, 'ZPROTATE0', ...paper.commands]);
}

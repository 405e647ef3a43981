/*
 * Runs records and a template through the whole chain: parsing, page, then printer text or
 * preview. The printer text is encoded to GBK and read back by a small CPCL reader, so the checks
 * are about what would stand on the paper and not about command strings. Fixed examples cover
 * delivery notes and labels, and preview and print are compared with each other. The last part
 * builds random templates and compares the printer text with a second implementation of the rules.
 */
import { describe, expect, it } from 'vitest';
import { documentPage } from './documentPage';
import { splicPrintInstructions } from './documentPaper';
import { parsePrintDataStruct } from './documentPreview';
import { encodeGbk } from './gbk';
import { fitted, labelPage, parsePrintBarCodeDataStruct, splicPrintBarCode } from './labelPage';
import { parsePrintDataRecords, type PrintStruct } from './template';
import { expectedDocument, expectedLabel } from './testing/pageRules';
import { readCpcl } from './testing/readCpcl';
import { templateOf } from './testing/template';

const options = { width: 80, copies: 1 };
/**
 * Encodes before reading, so a character that GBK lacks would show up here as it prints.
 */
const printDocument = (struct: PrintStruct, index = 0, more = {}) =>
  readCpcl(encodeGbk(splicPrintInstructions(documentPage(struct, index)!, { ...options, ...more })));
const printLabel = (struct: PrintStruct, index: number, more = {}) =>
  readCpcl(encodeGbk(splicPrintBarCode(labelPage(struct, index)!, { ...options, ...more })));
const preview = (struct: PrintStruct, index: number, captionsOnly = false) =>
  parsePrintDataStruct(documentPage(struct, index)!, captionsOnly).map(item => item.value);

describe('a delivery note', () => {
  // The rule is listed first although it lies at 60. The expected pages run from top to bottom,
  // and the topmost text becomes the title.
  const template = templateOf([
    ['hline', { left: 10, top: 60, width: 200 }],
    ['text', { title: '"佳美"送货单', left: 60, top: 5, width: 100, fontSize: 15, fontWeight: 'bold' }],
    ['text', { field: 'customer.name', title: '客户', left: 10, top: 20, fontSize: 9 }],
    ['text', { field: 'remark', title: '备注', left: 10, top: 30 }],
    ['text', { field: 'code', title: '单号', left: 10, top: 40, textType: 'barcode' }],
    [
      'tableCustom',
      {
        field: 'lines',
        left: 10,
        top: 70,
        columns: [
          [
            { field: 'index', title: '序号' },
            { field: 'goods.name', title: '商品' },
          ],
        ],
      },
    ],
    ['text', { title: '签收：', left: 160, top: 90, width: 60 }],
  ]);
  // The remark holds lines that would be commands if its breaks reached the printer. The second
  // record has a null customer and no remark, which must print as nothing and not as "null".
  const records = [
    { code: 'PS1', customer: { name: '华东"一店"' }, remark: '易碎\r\nPRINT\n! 0 200 200 99 99', lines: [] },
    { code: 'PS2', customer: null, lines: [{ goods: { name: '茶几\nPRINT' } }, { goods: { name: '沙发' } }] },
  ];
  const struct = parsePrintDataRecords(records, undefined, template);

  it('prints a value with line breaks as text, never as commands', () => {
    const [page, ...others] = printDocument(struct, 0, { copies: 2, offset: -2.5, qrText: '123456' });
    // A PRINT taken as a command would end the page early and leave more than one.
    expect(others).toEqual([]);
    // The y values add up block by block: title 10, customer 90, three remark lines from 130 to
    // 210, nothing for the barcode, the rule at 250, table heading 270, signature 320. That ends
    // at 380, and the margin of 20 puts the QR code at 400. The offset of -2.5 mm is -20 dots.
    expect(page).toEqual({
      offset: -20,
      width: 640,
      height: 1040,
      copies: 2,
      rotation: 90,
      texts: [
        { x: 0, y: 10, font: '7', size: '2', text: '"佳美"送货单', centred: true, enlarged: true },
        { x: 29, y: 90, font: '7', size: '1', text: '客户：华东"一店"' },
        { x: 29, y: 130, font: '7', size: '2', text: '备注：易碎' },
        { x: 29, y: 170, font: '7', size: '2', text: 'PRINT' },
        { x: 29, y: 210, font: '7', size: '2', text: '! 0 200 200 99 99' },
        { x: 29, y: 270, font: '4', size: '2', text: '序号 商品 ' },
        { x: 452, y: 320, font: '4', size: '2', text: '签收：' },
      ],
      lines: [{ x0: 29, y0: 250, x1: 594, y1: 250, width: 1 }],
      barcodes: [],
      qrCodes: [{ x: 64, y: 400, data: '123456' }],
    });
  });

  it('shows the record that it prints', () => {
    // The empty string is the rule. The preview lists the barcode's value, which the printed page
    // leaves out, and keeps a line break inside one cell text where the printer text starts a
    // second line.
    expect(preview(struct, 1)).toEqual([
      '"佳美"送货单',
      '客户：',
      '备注：',
      '单号：PS2',
      '',
      '序号 商品 ',
      '1   茶几\nPRINT   ',
      '2   沙发   ',
      '签收：',
    ]);
    expect(printDocument(struct, 1)[0]!.texts.map(({ text }) => text)).toEqual([
      '"佳美"送货单',
      '客户：',
      '备注：',
      '序号 商品 ',
      '1  茶几',
      'PRINT  ',
      '2  沙发  ',
      '签收：',
    ]);
    expect(preview(struct, 1, true)).toEqual([
      '"佳美"送货单',
      '客户：',
      '备注：',
      '单号：',
      '',
      '序号 商品 ',
      '签收：',
    ]);
  });

  it('places titles as the template does', () => {
    // Matches the title, the table heading and the fixed text. The table heading has no alignment
    // class; the signature's centre, at 190 points, falls in the right third of the paper.
    const headings = parsePrintDataStruct(documentPage(struct, 0)!).filter(item => /title/i.test(item.type));
    expect(headings.map(item => item.class)).toEqual([
      'textWeight900 printTextCenter',
      'textWeight500',
      'textWeight500 printTextRight',
    ]);
  });
});

describe('labels', () => {
  // A barcode is three times its template height in dots, here 29.25. With the start at 5 and a
  // gap of 20, the text below begins at 54.25.
  const template = templateOf([
    ['text', { field: 'code', title: '条码', left: 10, top: 5, height: 9.75, textType: 'barcode' }],
    ['text', { field: 'Entity.name', title: '品名', left: 10, top: 20 }],
  ]);
  // The last code has ten characters, the most that still get wide bars. The empty record in the
  // middle must keep its index, or the labels after it would show another record's content.
  const records = [{ code: '\u{200b}6901\r\nPRINT\t1', name: '茶几' }, {}, { code: 'C-12345678', name: '沙发' }];
  const struct = parsePrintDataRecords(records, undefined, template);

  it('keep their place after an empty one', () => {
    const shown = records.map((_, i) => parsePrintBarCodeDataStruct(labelPage(struct, i)!));
    expect(shown.map(label => label.values)).toEqual([['品名：茶几'], [], ['品名：沙发']]);
    expect(shown[2]).toMatchObject({ barCode: 'C-12345678', opations: { text: 'C-12345678', width: '4' } });
    expect(printLabel(struct, 2)[0]).toMatchObject({
      height: 160,
      rotation: 0,
      barcodes: [{ x: 29, y: 5, height: 29.25, bar: 2, ratio: 2, data: 'C-12345678' }],
      texts: [{ x: 29, y: 54.25, text: '品名：沙发' }],
    });
  });

  it('are as high as their template, and a full one holds its last line', () => {
    // The caption and 64 characters make 67 squares of 24 dots. 25 of them fit across the paper,
    // so there are three lines.
    const full = [{ code: 'C-1', name: '儿童益智拼装积木'.repeat(8) }];
    const fullStruct = parsePrintDataRecords(full, undefined, template);
    const tops = (height: number) => {
      const [label] = printLabel(fullStruct, 0, { height });
      return [label!.height, ...label!.texts.map(({ y }) => y)];
    };
    expect(tops(40)).toEqual([320, 54.25, 94.25, 134.25]);
    // At a step of 40 the text would end at 174.25, below the bottom at 160. The 105.75 dots left
    // under the barcode shrink the step to 35, which still holds all three lines.
    expect(tops(20)).toEqual([160, 54.25, 89.25, 124.25]);
  });

  it('break a long text where they end', () => {
    const long = parsePrintDataRecords([{ name: '儿童益智拼装积木ABC-123' }], undefined, template);
    const lines = (width: number) => printLabel(long, 0, { width })[0]!.texts.map(({ text }) => text);
    expect(lines(60)).toEqual(['品名：儿童益智拼装积木ABC-123']);
    // 291 dots are free. Eleven square characters and two half ones take 288, so the third letter
    // starts a new line.
    expect(lines(40)).toEqual(['品名：儿童益智拼装积木AB', 'C-123']);
  });

  it('lose the end of a long name before their last field, and show what they print', () => {
    const label = templateOf([
      ['text', { field: 'code', title: '条码', left: 8, top: 4, height: 15, textType: 'barcode' }],
      ['text', { field: 'name', title: '品名', left: 8, top: 24 }],
      ['text', { field: 'mainNo', title: '货号', left: 8, top: 36 }],
      ['text', { field: 'spec', title: '规格', left: 8, top: 48 }],
    ]);
    const long = { code: 'C-1', name: '儿童益智拼装积木大颗粒套装ABC-123', mainNo: 'A1', spec: '120片' };
    const both = (width: number, height: number, spec = long.spec) => {
      const longStruct = parsePrintDataRecords([{ ...long, spec }], undefined, label);
      const { texts } = printLabel(longStruct, 0, { width, height })[0]!;
      // A line is 24 dots high, and 8 dots are a millimetre: the last line has to end on the
      // label.
      expect(texts.at(-1)!.y + 24).toBeLessThanOrEqual(8 * height);
      const shown = parsePrintBarCodeDataStruct(fitted(labelPage(longStruct, 0)!, { width, height })).values;
      // The preview of the fitted label must say the same as the print, apart from where lines
      // break.
      expect(shown.join('').replaceAll('\n', '')).toBe(texts.map(({ text }) => text).join(''));
      return shown;
    };
    // Three lines fit and four are needed, so the name gives up its second one. Its first line is
    // then shortened by one more character to make room for the ellipsis.
    expect(both(40, 20)).toEqual(['品名：儿童益智拼装积木…', '货号：A1', '规格：120片']);
    expect(both(40, 30)).toEqual(['品名：儿童益智拼装积木大颗粒套装ABC-123', '货号：A1', '规格：120片']);
    // Name and specification both take two lines here, and four of the five fit. Of two equally
    // long texts the first is cut, so the specification stays whole.
    const spec = '62*48*55厘米五层瓦楞';
    expect(both(40, 23, spec)).toEqual(['品名：儿童益智拼装积木…', '货号：A1', `规格：${spec}`]);
    // Three lines are all that it holds.
    expect(both(40, 16)).toEqual(['品名：儿童益智拼装积木…', '货号：A1']);
  });

  it('keep a text whole that begins at their right edge', () => {
    // At 110 points fewer than 24 dots are left of the 320, too few for one square character, so
    // the text isn't broken at all.
    const aside = templateOf([['text', { field: 'name', title: '品名', left: 110 }]]);
    const label = printLabel(parsePrintDataRecords([{ name: '茶几' }], undefined, aside), 0, { width: 40 })[0]!;
    expect(label.texts.map(({ text }) => text)).toEqual(['品名：茶几']);
  });

  it("print a code without what can't be seen, and show the same", () => {
    // Cleaned, the code has ten characters and gets wide bars; counted with its invisible ones it
    // would have 14 and get narrow bars.
    expect(printLabel(struct, 0)[0]!.barcodes).toMatchObject([{ bar: 2, ratio: 2, data: '6901PRINT1' }]);
    expect(parsePrintBarCodeDataStruct(labelPage(struct, 0)!).barCode).toBe('6901PRINT1');
  });
});

it('has no page without a template, one blank form without records, and refuses a broken template', () => {
  expect(documentPage(parsePrintDataRecords([{}], [], undefined), 0)).toBeUndefined();
  const template = templateOf([['text', { field: 'name', title: '品名', top: 1 }]]);
  // A template without records still gives a form with captions and empty values.
  expect(printDocument(parsePrintDataRecords([], [], template))[0]!.texts).toMatchObject([{ text: '品名：' }]);
  expect(() => parsePrintDataRecords([{}], [], { printElements: '[{&quot;' })).toThrow();
});

describe('the printer text of any template', () => {
  // Always the same series of numbers, so that a failure comes back.
  let seed = 1;
  // Gives a whole number from 0 to limit - 1 and moves the shared seed on. Each call changes all
  // later ones, so adding or reordering calls changes every template after it. The product stays
  // below 2^53, so it is exact.
  const below = (limit: number) => (seed = (seed * 48271) % 0x7fffffff) % limit;
  // All choices are evaluated before one is taken, so a text() among them uses up numbers even
  // when it isn't picked. Repeating a choice makes it more likely.
  const pick = <T>(...choices: T[]) => choices[below(choices.length)]!;
  // Up to eight copies of a ten-character piece with quotes and a backslash, less up to three
  // characters at the front. It may be empty, and may end in one or two line breaks.
  const text = () => '送货单 A"1"，\\'.repeat(below(9)).slice(below(4)) + pick('', '', '\n', '\r\n第二行', '\n\n末行');
  const fields = ['code', 'customer.name', 'Entity.name', 'none.at.all'];
  const columns = () => [['index', 'goods.name', 'printShowMap.sort', 'qty'].map(field => ({ field, title: text() }))];
  // A type such as image, which the page doesn't know, has to leave no trace.
  const element = (): [string, Record<string, unknown>] => [
    pick('text', 'text', 'text', 'tableCustom', 'hline', 'image'),
    {
      field: pick(undefined, ...fields),
      title: pick(undefined, text()),
      left: below(2000) / 10,
      top: below(300),
      width: below(2000) / 10,
      height: below(400) / 10,
      fontSize: pick(undefined, 6, 9, 10.5, 12, 21),
      fontWeight: pick<unknown>(undefined, 500, 600, 'bold', '400'),
      textType: pick(undefined, undefined, 'barcode'),
      columns: columns(),
    },
  ];
  const table = (entry: [string, Record<string, unknown>]) => {
    // Without a field, the rows are read from the record's own table entry.
    if (entry[0] === 'tableCustom') entry[1].field = pick(undefined, 'lines');
    return entry;
  };
  // Zero and null are both among the values, since a check for falsy ones would mix them up.
  const row = () => ({
    goods: pick(null, { name: text() }),
    printShowMap: { sort: below(9) },
    qty: pick(0, 1.5, null),
  });
  const rows = () => Array.from({ length: below(30) }, row);

  it('equals the page rules written a second time', () => {
    for (let round = 0; round < 300; round++) {
      const template = templateOf(Array.from({ length: 1 + below(12) }, element).map(table));
      const customer = () => pick<unknown>(null, 0, false, '散客', { name: text() });
      const records = [1, 2].map(() => ({ code: text(), name: text(), customer: customer(), lines: rows() }));
      // When given, the second entry, which belongs to the record printed below, is an empty
      // string and not a list.
      const rowLists = pick(undefined, [rows(), '']);
      const paper = {
        width: pick(57.5, 80),
        copies: 1 + below(5),
        offset: (below(201) - 100) / 10,
        qrText: pick(undefined, 'XS20270101', 'XS20270101-0001-03'),
        qrDescription: pick(undefined, '扫码查看送货单', '请扫码核对送货单，如有疑问请在三日内与业务员联系'),
      };
      const struct = parsePrintDataRecords(records, rowLists, template);
      const reply = { records, rowLists, template };
      // Index 1, so that always taking the first record would be noticed.
      expect(splicPrintInstructions(documentPage(struct, 1)!, paper)).toBe(expectedDocument(reply, 1, paper));
      // High enough for every line.
      const label = { ...paper, height: 2000, offset: 0 };
      // Ten and eleven characters, one on each side of the limit for wide bars.
      const codes = [{ code: pick('C-12345678', 'C-123456789'), name: text(), customer: { name: '6901' } }];
      expect(splicPrintBarCode(labelPage(parsePrintDataRecords(codes, [], template), 0)!, label)).toBe(
        expectedLabel({ records: codes, template }, 0, label),
      );
    }
  });
});

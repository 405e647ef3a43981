/*
 * Checks the byte and command helpers on their own, with fixed inputs and exact outputs. Text goes
 * through the GBK encoder, byte arrays through the slicing sender, and pictures, QR codes and
 * lines through their command builders. Where something is sent, a small write callback stands for
 * the connection: it records the slices or refuses one.
 */
import { expect, it } from 'vitest';
import * as cpcl from './bluetoolth';
import { encodeGbk } from './gbk';
import { charToArrayBuffer, overwriteImageData, printImage, printQR } from './rasterPrinter';
import { sendDataToDevice } from './sendDataToDevice';
import { printAndCutLineList, printLineList } from './textLines';

it('encodes what GBK knows and prints a question mark for the rest', () => {
  const text = 'A1：送货单、㎡×3 丂鎔〇';
  const bytes = encodeGbk(text);
  expect(new TextDecoder('gbk').decode(bytes)).toBe(text);
  // The euro sign is the single byte 0x80, and é has a pair of its own. The emoji is two UTF-16
  // units but gives one question mark; a private-use character counts as unknown.
  expect([...encodeGbk('中€😀é\u{e000}')]).toEqual([0xd6, 0xd0, 0x80, 0x3f, 0xa8, 0xa6, 0x3f]);
});

// A raised 2 after a letter may become a plain digit, but "10²" must not turn into 102, so it gets
// a question mark; "10½" is kept apart by a space.
it.each([
  ['¥12.50', '￥12.50'],
  ['180g/m²，2㎥，10²', '180g/m2，2m3，10?'],
  ['\u{feff}Müller\u{200b}\u{a0}& Søn™\u{200e}', 'Müller & SφnTM'],
  ['Ø20 ✓ 甲・乙 ½寸 10½', 'Φ20 √ 甲·乙 1/2寸 10 1/2'],
  ['cafe\u{301} Öl', 'cafe Ol'],
])('prints %j in characters that the printer has', (text, printed) => {
  expect(new TextDecoder('gbk').decode(encodeGbk(text))).toBe(printed);
});

const sliceLengths = async (size: number, onceLength: number) => {
  const value = Uint8Array.from({ length: size }, (_, i) => i);
  // Collects what is written, so that the joined slices can be compared with the input: nothing
  // lost, doubled or out of order.
  const slices: Uint8Array[] = [];
  await sendDataToDevice({ value, onceLength, write: async slice => slices.push(slice) });
  expect(slices.flatMap(slice => [...slice])).toEqual([...value]);
  return slices.map(slice => slice.length);
};

it('sends slices of at most 180 bytes, and no more than the connection takes', async () => {
  expect(await sliceLengths(400, 509)).toEqual([180, 180, 40]);
  expect(await sliceLengths(180, 180)).toEqual([180]);
  expect(await sliceLengths(41, 20)).toEqual([20, 20, 1]);
});

it('ends at a refused write and says so', async () => {
  // 4000 bytes would need 23 slices of 180. The count staying at 11 shows that the refused slice
  // isn't tried again and that none follows it.
  let writes = 0;
  const write = async () => {
    if (++writes === 11) throw new Error('refused');
  };
  await expect(sendDataToDevice({ value: new Uint8Array(4000), onceLength: 180, write })).rejects.toThrow('refused');
  expect(writes).toBe(11);
});

it('sends pictures row by row and QR codes as bytes', async () => {
  const sent: number[][] = [];
  const target = { onceLength: 180, write: async (slice: Uint8Array) => sent.push([...slice]) };
  const [black, white] = [Array(32).fill(0), Array(32).fill(255)];
  await printImage(target, overwriteImageData({ width: 8, height: 2, imageData: [...black, ...white] }));
  await printQR({ ...target, value: charToArrayBuffer('AB') });
  const row = [29, 118, 48, 0, 1, 0, 1, 0];
  expect(sent).toEqual([
    [...row, 255],
    [...row, 0],
    [13, 10],
    [29, 107, 97, 7, 4, 2, 0],
    [65, 66],
  ]);
});

// Every command must end in one line break and hold none from its data: "A\nPRINT" comes out as
// APRINT, since a break would begin a new command.
it.each([
  [printLineList({ x: 1, y: 5 }, ['A', 'B']), 'T 4 0 1 5 A\r\nT 4 0 1 45 B'],
  [
    printAndCutLineList({ x: 0, y: 0 }, ['1'.repeat(33), 'B'], 30),
    `T 5 0 0 0 ${'1'.repeat(32)}\r\nT 5 0 0 30 1\r\nT 5 0 0 60 B`,
  ],
  [cpcl.addCPCLText(0, 10, '7', '2', 0, 'ABC'), 'T 7 2 0 10 ABC'],
  [cpcl.addCPCLText(0, 10, '7', '2', 1, 'A\nPRINT'), 'T90 7 2 0 10 APRINT'],
  [cpcl.addCPCLBarCode(1, 2, 128, 30, 1, 2, 3, 'C1'), 'VB 128 2 3 30 1 2 C1'],
  [cpcl.addCPCLQRCode(64, 130, 'Q', 8, 8, 'abc'), 'B QR 64 130 M 8 U 8\r\nQA,abc\r\nENDQR'],
  [cpcl.addCPCLBACKGROUND(-1), 'BACKGROUND 255'],
  [cpcl.CreatCPCLPage(640, 1040, 2, 3, -20), '! -20 200 200 1040 2\r\nPAGE-WIDTH 640\r\nZPROTATE270'],
  // Nine black pixels in a row take two bytes, a white one leaves its bit empty.
  [
    cpcl.addCPCLImageCmd(0, 5, { width: 9, height: 1, imageData: [255, 255, 255, 255, ...Array(32).fill(0)] }),
    'EG 2 1 0 5 7f80',
  ],
])('writes the command %j', (written, command) => expect(written).toBe(`${command}\r\n`));

/*
 * Pins down two rules of the goods forms: how attachment text is split into files, and which price
 * enquiries a supplier strategy offers.
 */
import { expect, test } from 'vitest';
import { keepDictionary } from '@/utils/dictionary';
import { purchaseWays, readAttachments } from './goods';

test('an attachment has its path last, and size and type only in an entry of four', () => {
  // Blank pieces between bars are skipped. The last entry has three parts, so its 'x' is ignored
  // and the size stays 0.
  const files = readAttachments(' |说明.pdf;/f/1.pdf | |图.png;120;image/png;/f/2.png|旧.doc;x;/f/3.doc');
  expect(files.map(({ name, url, size, fileType }) => [name, url, size, fileType])).toEqual([
    ['说明.pdf', '/f/1.pdf', 0, ''],
    ['图.png', '/f/2.png', '120', 'image/png'],
    ['旧.doc', '/f/3.doc', 0, ''],
  ]);
});

test.each([
  ['1', ['', '供应商报价目录', '无需报价']],
  ['2', ['', '供应商报价目录']],
  ['', ['', '无需报价']],
])('the strategy "%s" of choosing suppliers offers %j', (strategy, ways) => {
  // purchaseWays reads this dictionary, so it must be filled first.
  keepDictionary('product_purchase_way', [
    { text: '', value: '', customDevId: '' },
    { text: '供应商报价目录', value: '1', customDevId: '' },
    { text: '无需报价', value: '3', customDevId: 'way_not_quote' },
  ]);
  expect(purchaseWays(strategy).map(({ text }) => text)).toEqual(ways);
});

/*
 * Checks how a page address, plain or with a scanned link in `q`, becomes the goods to show, and
 * how the record of those goods becomes labelled facts and pictures.
 */
import { expect, test } from 'vitest';
import { parseUrl } from '@/platform/address';
import { picturesOf } from '@/utils/goods';
import { factsOf, goodsAsked } from './goodsFacts';

const link = encodeURIComponent('https://erp.example.com/static/miniProgramQR/wmsProductView?id=12&type=2');

// The link that is cut by 8 characters loses its type, and a lone % can't be decoded, so both ask
// for nothing. A plain id does without a type.
test.each([
  [`q=${link}`, { id: '12', type: '2' }],
  [`q=${link.slice(0, -8)}`, undefined],
  [`q=${link.slice(0, 20)}%`, undefined],
  ['id=12', { id: '12', type: '' }],
])('the address %s asks for %o', (query, asked) => {
  expect(goodsAsked(parseUrl(`/page?${query}`).query)).toEqual(asked);
});

test('a type of packing that nobody has chosen is blank', () => {
  expect(factsOf({ packagingType: '0', boxSpec: '0' }, '0').slice(4, 6)).toEqual([
    ['包装类型', ''],
    ['彩盒规格', '0'],
  ]);
});

test('materials have their own facts and pictures; 0 is blank, the text "0" is not', () => {
  // The empty product picture gives way to the material's, and the gaps between semicolons are
  // dropped.
  const goods = { minExpendNum: 0, minPurchaseNum: '0', productImg: '', materialImg: ';a.png;;b.png;' };
  expect(factsOf(goods, '2').slice(3, 5)).toEqual([
    ['领料冗余量', ''],
    ['最低采购量', '0'],
  ]);
  expect(factsOf(goods, '')).toEqual([]);
  expect(picturesOf(goods)).toEqual(['a.png', 'b.png']);
});

/** Where the items of a section go. Sorted once for all its cards, which show hundreds of lines. */
import { fileAddress, noPicture } from '@/utils/files';
import { toFixed } from '@/utils/numbers';
import { getFieldValue } from '@/utils/records';
import type { DetailInput, DetailItem, DetailText, Line } from '../tl_formTable_comb/declaration';

type Of<P> = Extract<DetailItem, { posType: P }>;

/** Reads a field of a line; the dotted path is taken apart only once. A nested zero shows as nothing. */
export function reader(name = ''): (line: Line) => any {
  const [first, ...rest] = name.split('.') as [string, ...string[]];
  // Only null and undefined become '' here, so a `fee` of 0 still shows.
  if (!rest.length) return line => line[first] ?? '';
  // A missing record on the way ends in '' instead of throwing.
  return line => rest.reduce((value, part) => value?.[part], line[first]) || '';
}

const groupReader =
  (name = '') =>
  (group: Line) =>
    getFieldValue(group, name);

/** The values that a record shows, with their captions. */
const textsOf = (items: DetailText[], look = reader) => {
  // A `voParseFun` wins over `name`. Visibility is tested per record before reading, so
  // `voParseFun` may rely on what `visible` has checked.
  const shown = items.map(item => ({ ...item, read: item.voParseFun ?? look(item.name) }));
  return (record: Line) =>
    shown
      .filter(({ visible }) => !visible || visible(record))
      .map(({ label, read, isLongText }) => ({ label, text: read(record), isLongText }));
};

/**
 * `structure` is sorted when this is called, so items added to it later don't show; within a place
 * they keep their order.
 */
export function cardLayout(structure: DetailItem[]) {
  const items = <P extends DetailItem['posType']>(...places: P[]) =>
    structure.filter((item): item is Of<P> => places.includes(item.posType as P));
  const readers = (place: 'header' | 'content-image' | 'content-info' | 'warning') =>
    items(place).map(({ name }) => reader(name));
  // Shallow copies: setting a property on one leaves the declared item alone.
  const inputs = (place: DetailInput['posType']) => items(place).map(item => ({ ...item }));

  const [header, images] = [readers('header'), readers('content-image')];
  const [info, amounts] = [readers('content-info'), readers('warning')];
  // `hasBar` is true without an `iconBox` item too, as `every` holds for an empty list.
  return {
    // Only the first header field is bracketed, even when it is empty: 'A1' and '小熊' give '[A1]
    // 小熊'.
    title: (line: Line) => header.map((read, i) => (i ? read(line) : `[${read(line)}]`)).join(' '),
    pictures: (line: Line) =>
      images.map(read => {
        // Of several addresses joined by ';' the first counts; an empty field splits into [''] and
        // falls to `noPicture`.
        const [first] = String(read(line)).split(';');
        return first ? fileAddress(first) : noPicture;
      }),
    chips: (line: Line) => info.map(read => read(line)).filter(Boolean),
    amounts: (line: Line) => amounts.map(read => `￥${toFixed(read(line)) || 0}`),
    inputRows: [inputs('content-info-input'), inputs('content-input')].filter(row => row.length),
    bottom: textsOf(items('bottom')),
    titleLine: textsOf(items('title-line'), groupReader),
    titleBottom: textsOf(items('title-bottom'), groupReader),
    totals: items('total'),
    hasBar: items('iconBox').every(item => item.visible),
  };
}

export type CardLayout = ReturnType<typeof cardLayout>;

/** Fetches the dictionaries that the phone does not hold: all from home, and one as soon as a page wants to read it. */
import { getCrmConsigneeList } from './crm';
import { getDictList, getEnumList, getWmsProductType } from './dict';
import { bus } from '@/platform/bus';
import { DRIVERS, FOLLOWERS, PURCHASERS, WORKSHOPS } from '@/records/codes';
import type { Named } from '@/records/common';
import { dictionaries, peopleLists, type DictionaryEntry, type DictionaryName } from '@/records/dictionaries';
import { sameUser } from '@/utils/asUser';
import { cache } from '@/utils/cache';
import type { Reply } from '@/utils/calls';
import { keepDictionary, whenMissing, type dictItem } from '@/utils/dictionary';
import { gateway } from '@/utils/gateway';

type Entry = Partial<DictionaryEntry & Named>;

interface Source {
  call: (ok: Reply<any>, fail?: Reply) => void;
  rows: 'list' | 'data';
  item: (entry: Entry) => dictItem;
  /** Led by the empty choice. */
  hasEmpty?: boolean;
}

const EMPTY: Entry = { label: '', value: '', name: '', id: '', customDevId: '' };
const byLabel = ({ label = '', value = '' }: Entry): dictItem => ({ text: label, value });
const byName = ({ name = '', id = '' }: Entry): dictItem => ({ text: name, value: id });

const people = (role: string): Partial<Source> => ({
  call: (ok, fail) => getCrmConsigneeList(role, '', {}, '', '', ok, fail),
  item: byName,
});

/** What the source of a key has other than a plain dictionary. */
const others: { [Name in DictionaryName]?: Partial<Source> } = {
  product_type: { call: (ok, fail) => getWmsProductType({ type: '0' }, ok, fail), rows: 'data', item: byName },
  'WmsStock.CommonEnum': { call: (ok, fail) => getEnumList('WmsStock.CommonEnum', ok, fail) },
  'WmsStock.StockTypeEnum': { call: (ok, fail) => getEnumList('WmsStock.StockTypeEnum', ok, fail) },
  purchaserList: people(PURCHASERS),
  driverInfoList: people(DRIVERS),
  carFollowInfoList: people(FOLLOWERS),
  workShopInfoList: people(WORKSHOPS),
  product_purchase_way: { item: row => ({ ...byLabel(row), customDevId: row.customDevId }) },
};

const sourceOf = (key: DictionaryName): Source => ({
  call: (ok, fail) => getDictList(key, ok, fail),
  rows: 'list',
  item: byLabel,
  ...others[key],
});

function fetchDictionary(key: DictionaryName, { call, rows, item, hasEmpty }: Source, done: () => void) {
  const isSame = sameUser();
  const keep = (reply: { [Name in Source['rows']]?: Entry[] }) => {
    // It was still under way when its user signed out: nothing of his goes back to the phone.
    if (!isSame()) return;
    if (Array.isArray(reply[rows])) {
      const all = hasEmpty ? [EMPTY, ...reply[rows]] : reply[rows];
      keepDictionary(key, all.map(item));
    }
    done();
  };
  call(keep, reply => {
    console.warn(`dictionary "${key}" not fetched: ${reply?.msg ?? 'no reply'}`);
    done();
  });
}

const markOf = (key: DictionaryName) => [...dictionaries, ...peopleLists].find(mark => mark === `${key}+`) ?? key;

function fetchMarked(mark: string, done: () => void) {
  const key = mark.replace('+', '') as DictionaryName;
  fetchDictionary(key, { ...sourceOf(key), hasEmpty: key !== mark }, done);
}

/** Two dictionaries are made of records, and follow them. */
const madeOf: Record<string, string> = { wmsProductType: 'product_type+', crmConsignee: 'purchaserList+' };
bus.on('updateList', kind => madeOf[kind] && fetchMarked(madeOf[kind], () => undefined));

/** Phones have few connections to a server: most of them stay free for what the user opens meanwhile. */
const AT_ONCE = 2;
let latest = 0;
const isMissing = (mark: string) => !cache.get(mark.replace('+', ''));

export function getDictData() {
  const started = ++latest;
  const missing = dictionaries.filter(isMissing);
  function next(): void {
    const mark = started === latest && missing.shift();
    // A page that wanted it may have asked for it meanwhile.
    if (mark) return isMissing(mark) ? fetchMarked(mark, next) : next();
  }
  for (let i = 0; i < AT_ONCE; i++) next();
}

/** For who signs in: his company's people. */
export const fetchPeople = () => peopleLists.forEach(mark => fetchMarked(mark, () => undefined));

/** For a page that can't start without these dictionaries: goes on when they are there, or can't be had. */
export function withDictionaries([key, ...others]: DictionaryName[], goOn: () => void): void {
  if (!key) return goOn();
  const next = () => withDictionaries(others, goOn);
  if (cache.get(key)) return next();
  fetchMarked(markOf(key), next);
}

/** When a page last wanted a dictionary: one that can't be had is asked for once a minute, not with every card. */
const wanted = new Map<string, number>();
const MINUTE = 60_000;

whenMissing(key => {
  const now = Date.now();
  if (!gateway.getToken() || now - (wanted.get(key) ?? 0) < MINUTE) return;
  wanted.set(key, now);
  // A kept reply answers at once, and this is asked while a page is drawn.
  queueMicrotask(() => fetchMarked(markOf(key), () => undefined));
});

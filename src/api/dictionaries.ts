/** Fetches the dictionaries that the phone does not hold: all from home, and one as soon as a page wants to read it. */
import { getCrmConsigneeList } from './crm';
import { getDictList, getEnumList, getWmsProductType } from './dict';
import { bus } from '@/platform/bus';
import { toast } from '@/platform/feedback';
import { PURCHASERS } from '@/records/codes';
import { cache } from '@/utils/cache';
import type { Reply } from '@/utils/calls';
import { keepDictionary, whenMissing, type dictItem } from '@/utils/dictionary';
import { gateway } from '@/utils/gateway';

type Row = Record<string, any>;

interface Source {
  call: (ok: Reply, fail?: Reply) => void;
  rows: 'list' | 'data';
  item: (row: Row) => dictItem;
  /** Led by the empty choice. */
  hasEmpty?: boolean;
  /** What a failure does; it is logged when nothing else is said. */
  fail: Reply;
}

const EMPTY: Row = { label: '', value: '', name: '', id: '', customDevId: '' };
const byLabel = (row: Row): dictItem => ({ text: row.label, value: row.value });
const byName = (row: Row): dictItem => ({ text: row.name, value: row.id });

/** In the order in which they are asked for; a + marks those that are led by the empty choice. */
const KEYS =
  'outstock_type+ product_type+ printed_version+ instock_type+ stock_source+ WmsStock.CommonEnum+ ' +
  'WmsStock.StockTypeEnum+ purchase_source+ stock_deal_type+ bill_type+ settlement_mode+ retreat_dot_law+ ' +
  'purchaserList+ stock_type+ product_unit_type semi_unit_type product_attributes sources product_brand+ weight ' +
  'packaging_type+ age_stage+ supplier_way+ product_purchase_way+ customer_type customer_level cooperate_state ' +
  'supplier_level outside_warehouse currency invoice_type purchase_mode action_type object_type fi_cost_status ' +
  'order_status suit_scope yes_no material_unit_type purchase_way round_rules round_type dispatchWork_source ' +
  'business_type business_entity_type tms_carry_type carry_charge_type tms_carry_container_size ' +
  'carry_container_charge_type carry_status carry_settlement_status lock_type lock_stock_type car_able ' +
  'settle_uint_type cost_direction statement_status fi_receipt_status';

/** What the source of a key has other than a plain dictionary. */
const others: Record<string, Partial<Source>> = {
  product_type: { call: (ok, fail) => getWmsProductType({ type: '0' }, ok, fail), rows: 'data', item: byName },
  'WmsStock.CommonEnum': { call: (ok, fail) => getEnumList('WmsStock.CommonEnum', ok, fail) },
  'WmsStock.StockTypeEnum': { call: (ok, fail) => getEnumList('WmsStock.StockTypeEnum', ok, fail) },
  purchaserList: {
    call: (ok, fail) => getCrmConsigneeList(PURCHASERS, '', {}, '', '', ok, fail),
    item: byName,
    fail: () => undefined,
  },
  printed_version: { fail: reply => reply?.msg && toast(reply.msg, 1200) },
  product_purchase_way: { item: row => ({ ...byLabel(row), customDevId: row.customDevId }) },
};

const sourceOf = (key: string): Source => ({
  call: (ok, fail) => getDictList(key, ok, fail),
  rows: 'list',
  item: byLabel,
  fail: reply => console.warn(`dictionary "${key}" not fetched: ${reply?.msg ?? 'no reply'}`),
  ...others[key],
});

function fetchDictionary(key: string, { call, rows, item, hasEmpty, fail }: Source, done: () => void) {
  const keep = (reply: Row) => {
    if (Array.isArray(reply[rows])) {
      const all = hasEmpty ? [EMPTY, ...reply[rows]] : reply[rows];
      keepDictionary(key, all.map(item));
    }
    done();
  };
  call(keep, reply => {
    fail(reply);
    done();
  });
}

const markOf = (key: string) => KEYS.split(' ').find(mark => mark === `${key}+`) ?? key;

function fetchMarked(mark: string, done: () => void) {
  const key = mark.replace('+', '');
  fetchDictionary(key, { ...sourceOf(key), hasEmpty: key !== mark }, done);
}

/** Two dictionaries are made of records, and follow them. */
const madeOf: Record<string, string> = { wmsProductType: 'product_type+', crmConsignee: 'purchaserList+' };
bus.on('recordsChanged', kind => madeOf[kind] && fetchMarked(madeOf[kind], () => undefined));

/** Phones have few connections to a server: most of them stay free for what the user opens meanwhile. */
const AT_ONCE = 2;
let latest = 0;
const isMissing = (mark: string) => !cache.get(mark.replace('+', ''));

export function getDictData() {
  const started = ++latest;
  const missing = KEYS.split(' ').filter(isMissing);
  function next(): void {
    const mark = started === latest && missing.shift();
    // A page that wanted it may have asked for it meanwhile.
    if (mark) return isMissing(mark) ? fetchMarked(mark, next) : next();
  }
  for (let i = 0; i < AT_ONCE; i++) next();
}

/** For a page that can't start without these dictionaries: goes on when they are there, or can't be had. */
export function withDictionaries([key, ...others]: string[], goOn: () => void): void {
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

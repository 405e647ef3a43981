/** What the form holds of a delivery: the addresses that it goes to, each with its goods; and the record to save. */
import { getDriver, getListForSingleTable, treeData } from '@/api/tms';
import type { Problem } from '@/components/TalmUI/form/documentForm/problem';
import { fieldsByName, fillFields, formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import type { Group, Line, LineSection } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { dateOnly, getDays } from '@/utils/dates';
import { packingText, sumOf } from '@/utils/goods';
import { byIds, DELIVERY, found } from '../tmsCarry';
import { addGoods, lineRecord, storedLine } from './goodsLines';

type Row = Record<string, any>;

/** The fees of the order, and the name that an address has each of them under. */
const fees = {
  costsAmt: 'costsAmtDetails',
  costsAmtOther: 'costsAmtOtherDetails',
  upstairsCostAmt: 'upstairsCostAmtDetail',
} as const;
type Fee = keyof typeof fees;
/**
 * The same three names serve the head, the addresses in the form and the sums; only stored
 * addresses use the names on the right of `fees`.
 */
const feeNames = Object.keys(fees) as Fee[];

/**
 * The three totals are text fields that the user cannot edit, yet they are saved: deliveryRecord
 * does not filter by tag.
 */
const headFields = () =>
  formFields([
    { name: 'dealDate', label: '配送单日期', tag: 'datetime', type: 2, required: true },
    { name: 'type', label: '运输类型', tag: 'picker', dict: 'tms_carry_type', required: true },
    { name: 'tmsAddressCategory.name', label: '运输地区', required: true, ...found(treeData) },
    { name: 'tmsCar.name', label: '车辆名称', required: true, ...found(getListForSingleTable) },
    { name: 'tmsDriver.name', label: '司机', required: true, ...found(getDriver) },
    { name: 'chargeType', label: '计费方式', tag: 'picker', dict: 'carry_charge_type', required: true },
    { name: 'costsAmt', label: '运输总费用', tag: 'text' },
    { name: 'costsAmtOther', label: '其他总费用', tag: 'text' },
    { name: 'upstairsCostAmt', label: '上楼总费用', tag: 'text' },
  ]);

const moreFields = () => formFields([{ name: 'remarks', label: '备注', tag: 'textarea' }]);

/**
 * The form edits this object in place, and deliveryRecord reads it again on saving. openDelivery
 * gives it at least one unit, on which the checks and the placing of goods count.
 */
export interface Delivery {
  id: string;
  head: ReturnType<typeof headFields>;
  more: ReturnType<typeof moreFields>;
  units: Group[];
}

/** An address with its goods; a new one is empty. */
export const createUnit = (stored: Row = {}): Group => ({
  region:
    stored.province || stored.city || stored.area ? [stored.province ?? '', stored.city ?? '', stored.area ?? ''] : '',
  ...Object.fromEntries(['detailsAddress', 'name', 'phone'].map(name => [name, stored[name] ?? ''])),
  arriveDate: dateOnly(stored.arriveDate),
  ...Object.fromEntries(feeNames.map(name => [name, stored[fees[name]] ?? ''])),
  lines: [],
});

export function openDelivery(stored: Row): Delivery {
  const addresses: Row[] = stored.tmsCarryAddressDetailList ?? [];
  // A delivery without addresses gets one empty unit, so that index 0 exists for goods and for
  // messages.
  const units = (addresses.length ? addresses : [{}]).map(createUnit);
  for (const line of stored.tmsCarryDetailList ?? []) {
    // Goods without an address stand at the first: the next save would lose them.
    const at = addresses.findIndex(({ id }) => id === line.routeEndId);
    // findIndex gives -1 when no address matches, and Math.max turns that into 0. The units stand
    // in the same order as the addresses, so one index serves both.
    units[Math.max(at, 0)]!.lines.push(storedLine(line));
  }
  // A delivery without a date, such as a new one, starts with today.
  const dealDate = dateOnly(stored.dealDate) || getDays(0).endTime;
  return {
    id: stored.id ?? '',
    head: fillFields(headFields(), { ...stored, dealDate }),
    more: fillFields(moreFields(), stored),
    units,
  };
}

/**
 * region is an array once chosen and '' before that; flat copes with both. An address with nothing
 * filled in gives '', which also hides the line, as `visible` uses this function too.
 */
const placeOf = ({ region, detailsAddress }: Row) => [region, detailsAddress].flat().join('');

/**
 * The closures hold the head and units of this very delivery, so replacing either array on the
 * object would leave this section working on the old one.
 */
export const deliveryLines = ({ head, units }: Delivery): LineSection => ({
  title: '明细信息',
  groups: {
    itemsKey: 'lines',
    title: '地址信息',
    // The chosen goods are pushed into the unit's own array, the one that is read on saving.
    add: unit => addGoods('选择商品', unit!.lines),
    // Totals are computed only here, never on opening: a stored total of 99 stands, even if its
    // addresses add up to something else, until an address changes.
    changed() {
      const fields = fieldsByName(head);
      // Typed fees are strings, and a blank or unreadable one counts as 0, so '10.1' and '待定' add
      // up to 10.1.
      for (const name of feeNames) fields[name].value = sumOf(units, unit => Number(unit[name]) || 0);
    },
    values: {
      place: { label: '地址', text: placeOf, visible: placeOf, only: 'card' },
      region: { tag: 'region', label: '地区', only: 'popup' },
      detailsAddress: { tag: 'input', label: '详细地址', only: 'popup' },
      name: { tag: 'input', label: '收货人', visible: ({ name }) => name },
      phone: { tag: 'input', label: '电话', only: 'popup' },
      arriveDate: { tag: 'datetime', label: '预计到达时间', type: 2, required: true },
      costsAmt: { tag: 'input', label: '运输费', inputType: 'digit', only: 'popup' },
      costsAmtOther: { tag: 'input', label: '其他费用', inputType: 'digit', only: 'popup' },
      upstairsCostAmt: { tag: 'input', label: '上楼费', inputType: 'digit', only: 'popup' },
    },
  },
  values: {
    num: { tag: 'number', label: '商品数量', unit: packingText },
    'product.netWeightShow': '产品重量',
    'product.cubicNumShow': '立方数',
    omOrderNo: '销货单号',
    text: { label: '客户', isLongText: true },
  },
  totals: { 总数量: lines => sumOf(lines, ({ num }) => num) },
});

/**
 * Reports one problem at a time, dates first, together with the unit it belongs to; undefined
 * means that the delivery can be saved.
 */
export function deliveryProblem({ units }: Delivery): Problem | undefined {
  const undated = units.findIndex(({ arriveDate }) => !arriveDate);
  // Addresses count from 1 for the user, so index 0 is called 地址信息1.
  if (undated >= 0) return { text: `请选择地址信息${undated + 1}的预计到达时间`, at: units[undated] };
  // Goods at one address are enough; the others may stay empty.
  if (!units.some(({ lines }) => lines.length)) return { text: '请添加主商品的明细', at: units[0] };
}

const unitRecord = (unit: Group, addressIndex: number) => {
  // An unchosen region is '', which becomes an empty list, so all three parts fall back to ''.
  const [province = '', city = '', area = ''] = unit.region || [];
  const { detailsAddress, name, phone, arriveDate } = unit;
  // Puts the fees back under the names of a stored address: costsAmt becomes costsAmtDetails.
  const costs = Object.fromEntries(feeNames.map(fee => [fees[fee], unit[fee]]));
  return { addressIndex, province, city, area, detailsAddress, name, phone, arriveDate, ...costs };
};

/**
 * Addresses are saved without their ids. What ties goods to an address is addressIndex, the
 * position of the unit, so both lists must be made from the same units in the same order.
 */
export function deliveryRecord({ id, head, more, units }: Delivery) {
  return {
    id,
    despatchType: DELIVERY,
    ...byIds(recordOf([...head, ...more])),
    tmsCarryAddressDetailList: units.map(unitRecord),
    tmsCarryDetailList: units.flatMap(({ lines }, addressIndex) =>
      (lines as Line[]).map((line, sort) => ({ addressIndex, ...lineRecord(line, sort) })),
    ),
  };
}

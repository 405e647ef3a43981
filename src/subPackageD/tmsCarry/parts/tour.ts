/** What the form holds of a delivery by car: the addresses that it goes to, each with its goods; and the record to save. */
import { getDriver, getListForSingleTable, treeData } from '@/api/tms';
import type { Problem } from '@/components/TalmUI/form/problem/problem';
import { fieldsByName, fillFields, formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import type { LineSection } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import type { Money, Named } from '@/records/common';
import type { SalesDeliveryBatch } from '@/records/deliveries';
import type { FieldName, Partly, Told } from '@/records/fields';
import { DELIVERY, type CarDelivery, type CarryAddress } from '@/records/logistics';
import { dateOnly, today } from '@/utils/dates';
import { packingText, sumOf } from '@/utils/goods';
import { byIds, byTyping } from '../tmsCarry';
import {
  addGoods,
  customerOf,
  deliveredLine,
  lineRecord,
  storedLine,
  type LoadedLine,
} from '../../carryOrders/carriedLines';

/**
 * These names are shared by the head fields and the stops: changed() writes the sum of each fee
 * over the stops into the head field of the same name.
 */
const fees = ['costsAmt', 'costsAmtOther', 'upstairsCostAmt'] as const;

/**
 * Built anew for each tour, because changed() writes values into these fields.
 */
const headFields = () =>
  formFields([
    { name: 'dealDate', label: '配送单日期', tag: 'datetime', type: 2, required: true },
    { name: 'type', label: '运输类型', tag: 'picker', dict: 'tms_carry_type', required: true },
    { name: 'tmsAddressCategory.name', label: '运输地区', required: true, ...byTyping(treeData) },
    { name: 'tmsCar.name', label: '车辆名称', required: true, ...byTyping(getListForSingleTable) },
    { name: 'tmsDriver.name', label: '司机', required: true, ...byTyping(getDriver) },
    { name: 'chargeType', label: '计费方式', tag: 'picker', dict: 'carry_charge_type', required: true },
    { name: 'costsAmt', label: '运输总费用', tag: 'text' },
    { name: 'costsAmtOther', label: '其他总费用', tag: 'text' },
    { name: 'upstairsCostAmt', label: '上楼总费用', tag: 'text' },
  ]) satisfies { name: FieldName<CarDelivery> }[];

const moreFields = () =>
  formFields([{ name: 'remarks', label: '备注', tag: 'textarea' }]) satisfies { name: FieldName<CarDelivery> }[];

/** An address with its goods. */
interface Stop extends Record<(typeof fees)[number], Money>, Told<'place'> {
  /** Province, city and district. */
  region: string[] | '';
  detailsAddress: string;
  name: string;
  phone: string;
  /**
   * A day without a time, or empty until one is chosen. As year, month and day it can be compared
   * as text with the date of the delivery.
   */
  arriveDate: string;
  /** What the server knows of it, and no field shows. */
  route: Pick<Partly<CarryAddress>, 'fromLocation' | 'mileage' | 'settlementStatus'>;
  /**
   * The position carries meaning: tourRecord saves the index of the stop as addressIndex and that
   * of the line as its sort.
   */
  lines: LoadedLine[];
}

export interface Tour {
  id: string;
  /**
   * No field shows it; tourRecord passes it on to customerOf.
   */
  customer?: Partly<Named>;
  head: ReturnType<typeof headFields>;
  more: ReturnType<typeof moreFields>;
  /**
   * There is at least one from openTour on, and takeDelivered looks at the first without asking.
   */
  stops: Stop[];
}

/** A new one is empty. */
export const createStop = (stored: Partly<CarryAddress> = {}): Stop => ({
  region:
    stored.province || stored.city || stored.area ? [stored.province ?? '', stored.city ?? '', stored.area ?? ''] : '',
  detailsAddress: stored.detailsAddress ?? '',
  name: stored.name ?? '',
  phone: stored.phone ?? '',
  arriveDate: dateOnly(stored.arriveDate),
  costsAmt: stored.costsAmtDetails ?? '',
  costsAmtOther: stored.costsAmtOtherDetails ?? '',
  upstairsCostAmt: stored.upstairsCostAmtDetail ?? '',
  route: { fromLocation: stored.fromLocation, mileage: stored.mileage, settlementStatus: stored.settlementStatus },
  lines: [],
});

/**
 * Opens a stored record, or an empty one for a new delivery. The fees in the head are taken as
 * stored and not added up from the stops; that happens when changed() is called.
 */
export function openTour(stored: Partly<CarDelivery>): Tour {
  const addresses = stored.tmsCarryAddressDetailList ?? [];
  const stops = (addresses.length ? addresses : [{}]).map(createStop);
  for (const line of stored.tmsCarryDetailList ?? []) {
    // Goods without an address stand at the first: the next save would lose them.
    const at = addresses.findIndex(({ id }) => id === line.routeEndId);
    // An unknown address gives -1, which becomes 0. With addresses a and b, a line for b goes to
    // index 1 and one for "gone" to index 0.
    stops[Math.max(at, 0)]!.lines.push(storedLine(line));
  }
  const dealDate = dateOnly(stored.dealDate) || today();
  return {
    id: stored.id ?? '',
    customer: stored.customer,
    head: fillFields(headFields(), { ...stored, dealDate }),
    more: fillFields(moreFields(), stored),
    stops,
  };
}

/**
 * The region is either three parts or an empty text, and flat() makes one list of both forms. An
 * empty result means that the stop has no place yet; takeDelivered and tourProblem rely on that.
 */
const placeOf = ({ region, detailsAddress }: Stop) => [region, detailsAddress].flat().join('');

/** Puts goods of a sales delivery at the place that they are for, which may be on the tour already. */
export function takeDelivered({ head, stops }: Tour, batch: Partly<SalesDeliveryBatch>) {
  const { deliverAddr = '', consignee = '', consigneePhone = '', deliverDate, omOrderDetailList = [] } = batch;
  // The end is compared because a stop may have its region in front: 广东省汕头市澄海区莲下镇 still matches
  // 莲下镇. Without a consignee the place alone decides.
  const isSame = (stop: Stop) => placeOf(stop).endsWith(deliverAddr) && (!consignee || stop.name === consignee);
  /** What was typed stays: somebody else waits for goods, and an address, of his own. */
  const isHis = ({ name }: Stop) => !name || !consignee || name === consignee;
  // A typed name or fee doesn't count, so such a stop can still be filled, or be moved behind a
  // new first one.
  const isEmpty = (stop: Stop) => !placeOf(stop) && !stop.lines.length;
  const findEmpty = () => stops.find(stop => isEmpty(stop) && isHis(stop));
  // With an address, the stop of the same place and receiver is taken, else an empty one that is
  // his. Without an address, it is the last stop that is his, else the last of all; so only goods
  // with an address can lead to a new stop.
  let stop = deliverAddr ? (stops.find(isSame) ?? findEmpty()) : (stops.findLast(isHis) ?? stops.at(-1));
  if (!stop) {
    stop = createStop();
    // The first address can't be deleted: an empty one moves behind it, where its user can take it off.
    if (isEmpty(stops[0]!)) stops.unshift(stop);
    else stops.push(stop);
  }
  // Goods that join a stop with a place change neither its receiver nor its day.
  if (!placeOf(stop)) {
    // On the promised day, but not before the tour begins.
    const [promised, start] = [dateOnly(deliverDate), fieldsByName(head).dealDate.value];
    // A day that was chosen wins. Otherwise the later one is taken, compared as text: 2026-12-30
    // for a tour from 2027-01-04 gives 2027-01-04, while 2027-01-08 stays. Without a promised day
    // it is the start.
    const arriveDate = stop.arriveDate || (promised > start ? promised : start);
    // For somebody else this is false, and spreading false adds nothing: his name and phone stay.
    // A typed phone also wins over that of the batch.
    const receiver = isHis(stop) && { name: stop.name || consignee, phone: stop.phone || consigneePhone };
    Object.assign(stop, { detailsAddress: deliverAddr, arriveDate, ...receiver } satisfies Partial<Stop>);
  }
  stop.lines.push(...omOrderDetailList.map(line => deliveredLine(line, batch)));
}

/**
 * The callbacks work on the stops and head of the tour itself, not on copies, so tourProblem and
 * tourRecord see each change.
 */
export const tourLines = ({ head, stops }: Tour): LineSection<LoadedLine, Stop> => ({
  title: '明细信息',
  groups: {
    itemsKey: 'lines',
    title: '地址信息',
    add: stop => addGoods('选择商品', stop!.lines),
    changed() {
      const fields = fieldsByName(head);
      // A text that is no number counts as 0; otherwise one 待定 would turn the total into NaN.
      // Stored totals are replaced here.
      for (const name of fees) fields[name].value = sumOf(stops, stop => Number(stop[name]) || 0);
    },
    values: {
      place: { label: '地址', text: placeOf, visible: placeOf, only: 'card' },
      region: { tag: 'region', label: '地区', only: 'popup' },
      detailsAddress: { tag: 'input', label: '详细地址', only: 'popup' },
      name: { tag: 'input', label: '收货人', visible: ({ name }) => name },
      phone: { tag: 'input', label: '电话', inputType: 'phone', only: 'popup' },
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
    'customer.name': { label: '客户', isLongText: true },
  },
  totals: { 总数量: lines => sumOf(lines, ({ num }) => num) },
});

/**
 * Gives the first problem found, stop by stop: the place, the day, then the order of the days.
 * Goods are asked for once over the whole tour, so a single stop may be without.
 */
export function tourProblem({ head, stops }: Tour): Problem | undefined {
  const start = fieldsByName(head).dealDate.value;
  for (const [i, stop] of stops.entries()) {
    if (!placeOf(stop)) return { text: `请填写地址信息${i + 1}的地址`, at: stop };
    if (!stop.arriveDate) return { text: `请选择地址信息${i + 1}的预计到达时间`, at: stop };
    // Both are days as text; arriving on the day of the delivery itself is allowed.
    if (stop.arriveDate < start) return { text: `地址信息${i + 1}的预计到达时间不能早于配送单日期`, at: stop };
  }
  if (!stops.some(({ lines }) => lines.length)) return { text: '请添加主商品的明细', at: stops[0] };
}

/**
 * The way back from createStop: the short fee names become those of the record again. A stop keeps
 * no id of its address, so none is saved; the goods refer to it by addressIndex.
 */
function addressRecord(stop: Stop, addressIndex: number) {
  // An empty region becomes an empty list, so all three parts are saved as empty texts and not
  // left undefined.
  const [province = '', city = '', area = ''] = stop.region || [];
  const { detailsAddress, name, phone, arriveDate, route } = stop;
  return {
    ...route,
    addressIndex,
    province,
    city,
    area,
    detailsAddress,
    name,
    phone,
    arriveDate,
    costsAmtDetails: stop.costsAmt,
    costsAmtOtherDetails: stop.costsAmtOther,
    upstairsCostAmtDetail: stop.upstairsCostAmt,
  } satisfies Partly<CarryAddress>;
}

/**
 * Chosen records shrink to their ids: a car with id c and a name is saved with its id alone. The
 * goods of all stops become one flat list, in which addressIndex leads each line back to its
 * address. The fees are saved as the head holds them.
 */
export const tourRecord = ({ id, head, more, stops, ...order }: Tour) =>
  ({
    id,
    despatchType: DELIVERY,
    ...byIds(recordOf([...head, ...more])),
    ...customerOf(order),
    tmsCarryAddressDetailList: stops.map(addressRecord),
    tmsCarryDetailList: stops.flatMap(({ lines }, addressIndex) =>
      lines.map((line, sort) => ({ addressIndex, ...lineRecord(line, sort) })),
    ),
  }) satisfies Partly<CarDelivery>;

/** Carry orders of three kinds: deliveries (配送单), pick-ups (自提单) and loaded containers (装柜单). */
import {
  CONTAINER,
  DELIVERED,
  DELIVERY,
  PICK_UP,
  PICKED_UP,
  TAKEN,
  WAITING,
  type CarDelivery,
  type CarriedGoods,
  type CarriedLine,
  type CarryAddress,
  type CarryOrder,
  type FreightRow,
  type LoadedContainer,
  type PickUp,
} from '@/records/logistics';
import type { Call, Calls, Context, Fields } from '../calls';
import type { Entity } from '../entity';
import { codes, has, ignored, since, texts, until, type Filter } from '../filters';
import { kilograms, shown } from '../goods';
import { goodsIn, quantityText } from '../lines';
import { list, listRows } from '../lists';
import { change, recordCalls, view } from '../records';
import { exact, sum } from '../values';

/**
 * These texts are themselves the stored state, and the code below compares with them, so a changed
 * text would no longer match stored orders.
 */
const OPEN = '未结束';
const ENDED = '正常结束';

/**
 * Total of the order on the left, field of each address that it adds up on the right. `satisfies`
 * checks both names and still keeps the exact ones for `complete`.
 */
const fees = {
  costsAmt: 'costsAmtDetails',
  costsAmtOther: 'costsAmtOtherDetails',
  upstairsCostAmt: 'upstairsCostAmtDetail',
} as const satisfies { [Total in keyof CarDelivery]?: keyof CarryAddress };

/** What only one kind of them has. */
type Own<Kind extends CarryOrder> = Partial<Omit<Kind, keyof CarryOrder>>;

/** The lines count what is carried under the name that all documents have for it, too. */
export interface StoredCarry extends CarDelivery, Own<PickUp>, Own<LoadedContainer> {
  /**
   * `complete` sets `num` from `carryNum` at each save; the address report reckons weights with
   * it.
   */
  tmsCarryDetailList: (CarriedLine & { num: number })[];
  /** The id of the user who delivers it. */
  takenBy?: string;
}

/**
 * A new kind needs its name here, or `nameOf` calls it a delivery.
 */
const names: Record<number, string> = { [DELIVERY]: '配送单', [PICK_UP]: '自提单', [CONTAINER]: '装柜单' };

export const carryOrder: Entity<StoredCarry> = {
  name: '配送单',
  nameOf: ({ despatchType }) => names[despatchType] ?? '配送单',
  table: 'tmsCarry',
  prefix: 'YD',
  status: 'auditStatus',
  required: { dealDate: '日期', tmsCarryDetailList: '商品明细' },
  links: {
    tmsCar: 'tmsCar',
    tmsDriver: 'crmConsignee',
    tmsAddressCategory: 'tmsAddressCategory',
    customer: 'crmCustomer',
  },
  lines: {
    tmsCarryAddressDetailList: {},
    tmsCarryDetailList: { customer: 'crmCustomer', wmsWarehouse: 'wmsPosition' },
  },
  filters: {
    ...codes('despatchType', 'type'),
    ...texts('tmsDriver.name'),
    searchCarryNo: has('no'),
  },
  // Derives what the form does not have to send: states, numbers, the address of each line, and
  // totals.
  complete: saved => {
    // Both states are set only where they are missing, so saving an order again does not reopen it
    // or take it from its driver.
    saved.endauditStatus ??= OPEN;
    saved.logisticsStatus ??= WAITING;
    const units = saved.tmsCarryAddressDetailList ?? [];
    for (const line of saved.tmsCarryDetailList) {
      // A missing or unreadable number counts as 0.
      line.num = Number(line.carryNum) || 0;
      // The form names an address by its place in the list, as a new one may have no id yet. Index
      // 1 gives the id of the second address, and an index without an address gives an empty id.
      // The addresses need their ids before this runs, as the address report joins lines to them
      // by `routeEndId`.
      if (line.addressIndex !== undefined) line.routeEndId = units[line.addressIndex]?.id ?? '';
    }
    // Totals sent by the form are overwritten: addresses with `costsAmtDetails` of 30 and 20 give
    // a `costsAmt` of 50. A missing fee counts as 0.
    const totals = Object.entries(fees).map(([total, each]) => [total, sum(units, unit => unit[each] || 0)]);
    Object.assign(saved, Object.fromEntries(totals));
    saved.numDisplay = quantityText(saved.tmsCarryDetailList);
  },
  // The goods are added to copies of the lines, so the stored order does not keep them.
  view: order => ({
    ...order,
    tmsCarryDetailList: order.tmsCarryDetailList.map(line => ({ ...line, goods: shownGoods(line) })),
  }),
  // Gives the reason why an order is settled, or false. Ended is asked first, so an order both
  // taken and ended reads as ended.
  settled: ({ endauditStatus, logisticsStatus }) =>
    endauditStatus === ENDED ? '已结束' : logisticsStatus !== WAITING && '已被接单',
};

/**
 * Pictures are a list joined by ";", of which the first is shown: "a.png;b.png" gives "a.png", and
 * no picture gives an empty text. Goods without a `no` show their `code`.
 */
const shownGoods = (line: CarriedLine) => {
  const goods = shown(goodsIn(line));
  const [goodsImg = ''] = (goods.productImg ?? goods.materialImg ?? '').split(';');
  return { ...goods, no: goods.no ?? goods.code, goodsImg } as CarriedLine['goods'];
};

/**
 * The rows are those of the table, not copies, so reports have to build new objects rather than
 * write into these.
 */
const orders = (_fields: Fields, { company }: Context) => company.table('tmsCarry').rows;

/** Each line of goods with its order. */
const goodsReport: Call = listRows(
  (fields, context) =>
    orders(fields, context).flatMap(order =>
      order.tmsCarryDetailList.map((line, index): CarriedGoods => ({
        ...line,
        no: `${order.no}-${index + 1}`,
        tmsCarry: { no: order.no, dealDate: order.dealDate },
        despatchType: order.despatchType,
        customer: line.customer ?? order.customer,
        goods: shownGoods(line),
      })),
    ),
  {
    filters: {
      ...ignored('pageStatus'),
      ...codes('despatchType'),
      beginDealDate: since('tmsCarry.dealDate'),
      endDealDate: until('tmsCarry.dealDate'),
      searchCarryNo: has('tmsCarry.no'),
    },
  },
);

/** How far an order is, by the codes of the dictionary "carry_status". */
const progress: Record<number, string> = { [WAITING]: '0', [TAKEN]: '1', [PICKED_UP]: '2', [DELIVERED]: '3' };

/** The tabs of the address report: by progress, and by what is paid. */
const isAtStage: Filter<FreightRow> = ({ tmsCarry, settlementStatus }, tab) =>
  ({
    0: tmsCarry.status === '0',
    1: ['1', '2'].includes(tmsCarry.status),
    2: tmsCarry.status === '3',
    3: settlementStatus === '0',
    4: settlementStatus === '1',
  })[tab] ?? true;

/** Each address with its order, its weight and its fees. */
const addressReport: Call = listRows(
  (fields, context) =>
    orders(fields, context).flatMap(order =>
      order.tmsCarryAddressDetailList.map((unit, index): FreightRow & Pick<CarDelivery, 'despatchType'> => {
        // These fields of the order go partly onto the row and partly below its `tmsCarry`, where
        // the filters look for them.
        const { id, no, dealDate, auditBy, auditDate, auditStatus, endauditStatus, despatchType } = order;
        const { tmsDriver, tmsCar, logisticsStatus } = order;
        // Only lines bound to this address count towards its weight; a line whose `routeEndId`
        // matches no address adds to none.
        const lines = order.tmsCarryDetailList.filter(line => line.routeEndId === unit.id);
        // Number times weight of one piece, added up: 3 and 2 pieces of 4 kg each show as "20KG".
        const weight = sum(lines, line => exact(line.num * kilograms(goodsIn(line))));
        // An unknown state gives an empty code, which none of the three progress tabs matches.
        const status = progress[logisticsStatus] ?? '';
        // The row starts from the address, and the order's values are laid over it. A settlement
        // state of the address itself wins; without one, it follows from whether the order has
        // ended.
        return {
          ...unit,
          fromLocation: unit.fromLocation ?? '成品一仓',
          settlementStatus: unit.settlementStatus ?? (endauditStatus === ENDED ? '1' : '0'),
          no: `${no}-${index + 1}`,
          auditStatus,
          endauditStatus,
          despatchType,
          carryWeightDetailShow: `${weight}KG`,
          tmsCarry: { id, no, dealDate, status, auditDate, auditBy, tmsDriver, tmsCar },
        };
      }),
    ),
  {
    filters: {
      ...codes('despatchType', 'tmsCarry.status'),
      'page.pageStatus': isAtStage,
      'tmsCarry.beginDealDate': since('tmsCarry.dealDate'),
      'tmsCarry.endDealDate': until('tmsCarry.dealDate'),
      searchCarryNo: has('tmsCarry.no'),
      searchCarName: has('tmsCarry.tmsCar.name', 'tmsCarry.tmsCar.no'),
      searchAddress: has('province', 'city', 'area', 'detailsAddress'),
      searchDriverName: has('tmsCarry.tmsDriver.name'),
    },
  },
);

/**
 * Lists for drivers hold deliveries only, whatever the caller filters by; `isMeant` narrows them
 * further by order and user.
 */
const deliveries = (isMeant: (order: StoredCarry, context: Context) => boolean) =>
  listRows(
    (fields, context) =>
      orders(fields, context).filter(order => order.despatchType === DELIVERY && isMeant(order, context)),
    { filters: { ...carryOrder.filters, ...ignored('pageStatus') } },
  );

/**
 * What a driver may tell with a step. Other fields of the request are not copied onto the order,
 * so a new one has to be named here.
 */
const stepFields = [
  'takeOrderDate',
  'location',
  'takeOrderRemarks',
  'orderTakerName',
  'orderTakerPhone',
  'containerImg',
];

const path = '/app/tms/tmsCarry';
/**
 * The pick-up and container lists share this call, which does not fix the kind: the field
 * `despatchType` narrows it.
 */
const listCall = list(carryOrder);
/**
 * The name is sure to exist, as this is called only for kinds that `names` holds.
 */
const viewOf = (kind: number) => view({ ...carryOrder, name: names[kind]! });

export const carryCalls: Calls = {
  ...recordCalls(path, carryOrder),
  [`${path}/pick`]: listCall,
  [`${path}/container`]: listCall,
  [`${path}/pickView`]: viewOf(PICK_UP),
  [`${path}/pickForm`]: viewOf(PICK_UP),
  [`${path}/containerView`]: viewOf(CONTAINER),
  [`${path}/containerForm`]: viewOf(CONTAINER),

  [`${path}/findListForTake`]: deliveries(
    order => order.auditStatus === '1' && order.endauditStatus !== ENDED && order.logisticsStatus === WAITING,
  ),
  [`${path}/findListForMyTake`]: deliveries(({ takenBy }, { user }) => takenBy === user.id),

  [`${path}/ajaxEnd`]: (fields, context) => {
    // "1" ends the orders; any other value opens them again.
    const isEnd = fields.operate === '1';
    return change(carryOrder, {
      verb: isEnd ? '结束' : '反结束',
      // Refuses what is already so. Ending an ended order compares true with true and is refused;
      // ending an open one compares false with true and passes.
      refuse: ({ auditStatus, endauditStatus }) => {
        if (auditStatus !== '1') return '未审核';
        return (endauditStatus === ENDED) === isEnd && (isEnd ? '已结束' : '未结束');
      },
      // Only the end state changes, so an order opened again still has its driver and its
      // progress.
      apply: records => records.forEach(each => (each.endauditStatus = isEnd ? ENDED : OPEN)),
    })(fields, context);
  },
  /** A step of the driver: taken, picked up, delivered, or one of these taken back. */
  [`${path}/updateLogisticsStatusById`]: (fields, context) => {
    // One number serves steps forward and back; which of them it is follows from the order's
    // present state.
    const logisticsStatus = Number(fields.logisticsStatus);
    // Who delivers in error goes back to the same state, and tells nothing.
    const isTaking = logisticsStatus === TAKEN && 'takeOrderDate' in fields;
    return change(carryOrder, {
      verb: '变更状态',
      // Only taking asks whether the order still waits, so a second driver cannot take it over,
      // while later steps and steps back pass.
      refuse: order => {
        if (order.auditStatus !== '1') return '未审核';
        if (order.endauditStatus === ENDED) return '已结束';
        return isTaking && order.logisticsStatus !== WAITING && '已被接单';
      },
      apply: (records, { company, user }) => {
        // Fields that were not sent are left out, so what an earlier step told stays on the order.
        const told = stepFields.filter(name => name in fields).map(name => [name, fields[name]]);
        const tmsDriver = company.table('crmConsignee').get(fields['tmsDriver.id']);
        for (const record of records) {
          // Who takes back that he has fetched the goods still has the order; one that nobody took waits again.
          const isKept = logisticsStatus === WAITING && record.logisticsStatus === PICKED_UP;
          // Without a known driver, `Object.assign` gets undefined and skips it, so the present
          // driver stays.
          Object.assign(record, Object.fromEntries(told), tmsDriver && { tmsDriver });
          // Has to come before the state is worked out, as an order that is taken by nobody falls
          // back to waiting.
          if (isTaking) record.takenBy = user.id;
          const reached = isKept ? TAKEN : logisticsStatus;
          // Sent WAITING, an order at PICKED_UP goes to TAKEN if `takenBy` is set, and to WAITING
          // if not.
          record.logisticsStatus = reached === TAKEN && !record.takenBy ? WAITING : reached;
          // A waiting order belongs to nobody: it leaves the taker's own list and can be taken
          // again.
          if (record.logisticsStatus === WAITING) record.takenBy = undefined;
        }
      },
    })(fields, context);
  },
  // Of several ids only the first is asked for, and an order without a driver answers with empty
  // texts.
  [`${path}/getTakeInfo`]: ({ ids = '' }, { company }) => {
    const { name = '', mobile = '' } = company.table('tmsCarry').get(ids.split(',')[0])?.tmsDriver ?? {};
    return { data: { tmsDriver: { name, mobile } } };
  },

  '/app/tms/tmsCarryDetail/carryReport': goodsReport,
  '/app/tms/tmsCarryDetail/pickReport': goodsReport,
  '/app/tms/tmsCarryDetail/containerReport': goodsReport,
  '/app/tms/tmsCarryAddressDetail/getDataForTmsCarryAddressDetailReport': addressReport,
};

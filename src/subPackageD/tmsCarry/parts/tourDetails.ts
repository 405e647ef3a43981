/** What the view tells of a delivery by car: the addresses that it goes to, each with its goods; the fees, the car. */
import { dictText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { DetailLines } from '@/components/TalmUI/view/detailList/declaration';
import type { CarDelivery, CarriedLine, CarryAddress } from '@/records/logistics';
import { sumOf } from '@/utils/goods';
import { toFixed } from '@/utils/numbers';

/**
 * The address as stored, with the title and goods that stopsOf works out for the view.
 */
interface Stop extends CarryAddress {
  title: string;
  lines: CarriedLine[];
}

/**
 * join() writes a missing part as an empty text, so an address without any gives an empty one,
 * which stopsOf takes as the sign to use the number.
 */
export const placeOf = ({ province, city, area, detailsAddress }: CarryAddress) =>
  [province, city, area, detailsAddress].join('');

/**
 * Goods are found by comparing their routeEndId with the id of the address; a line that fits no
 * address is not shown. A missing list counts as empty.
 */
export const stopsOf = ({ tmsCarryAddressDetailList: addresses, tmsCarryDetailList: lines }: CarDelivery): Stop[] =>
  (addresses ?? []).map((address, i) => ({
    ...address,
    // One without a text is called by its number.
    title: placeOf(address) || `地址信息${i + 1}`,
    lines: (lines ?? []).filter(({ routeEndId }) => routeEndId === address.id),
  }));

export const goodsByStop: DetailLines<CarriedLine, Stop> = {
  groups: {
    itemsKey: 'lines',
    title: ({ title }) => title,
    startClosed: true,
    about: { 收货人: 'name', 电话: 'phone', 预计到达时间: 'arriveDate' },
  },
  opensGroup: true,
  figures: [({ carryNum }) => `数量 ${carryNum ?? ''}`],
  details: { 商品单号: 'id', '品名(修订)': 'goods.name', 销货单号: 'omOrderNo', 客户: 'customer.name' },
};

/**
 * Gives a function that adds up one fee over the addresses. It reads the addresses and not the
 * total stored in the head. A text that is no number counts as 0: 10.1 and 待定 add up to 10.1.
 */
const feeTotal =
  (name: 'costsAmtDetails' | 'costsAmtOtherDetails' | 'upstairsCostAmtDetail') =>
  ({ tmsCarryAddressDetailList = [] }: CarDelivery) =>
    toFixed(sumOf(tmsCarryAddressDetailList, (address: CarryAddress) => Number(address[name]) || 0));

export const totals: CardLines<CarDelivery> = {
  费用计算: 'numDisplay',
  总运输费: feeTotal('costsAmtDetails'),
  总其他费用: feeTotal('costsAmtOtherDetails'),
  总上楼费用: feeTotal('upstairsCostAmtDetail'),
};

export const details: CardLines<CarDelivery> = {
  车辆型号: 'tmsCar.no',
  运输类型: dictText('tms_carry_type', 'type'),
  司机: 'tmsDriver.name',
  车辆名称: 'tmsCar.name',
  计费方式: dictText('carry_charge_type', 'chargeType'),
  打印次数: 'printCount',
};

/** What the view tells of a delivery: its goods under the addresses that they go to, the fees, the car. */
import { dictText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLines, Row } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { DetailLines } from '@/components/TalmUI/view/detailList/declaration';
import { sumOf } from '@/utils/goods';
import { toFixed } from '@/utils/numbers';

/**
 * Hangs the goods under their address by comparing routeEndId with its id. Each address is copied
 * first, so the stored record does not gain a `related` list.
 */
export const addressesOf = ({ tmsCarryAddressDetailList: addresses, tmsCarryDetailList: lines }: Row): Row[] =>
  (addresses ?? []).map((address: Row) => ({
    ...address,
    related: (lines ?? []).filter(({ routeEndId }: Row) => routeEndId === address.id),
  }));

/**
 * Expects the rows that addressesOf makes; itemsKey must stay the name under which it puts the
 * goods.
 */
export const goodsByAddress: DetailLines = {
  groups: {
    itemsKey: 'related',
    // join leaves out missing parts, so an address without an area shows no "undefined".
    title: ({ province, city, area, detailsAddress }) => [province, city, area, detailsAddress].join(''),
    startClosed: true,
  },
  opensGroup: true,
  figures: [({ carryNum }) => `数量 ${carryNum ?? ''}`],
  details: { 商品单号: 'id', '品名(修订)': 'goods.name' },
};

/**
 * Adds one fee over all addresses; blank or unreadable fees count as 0, and a delivery without an
 * address list gives a total of zero.
 */
const feeTotal =
  (name: string) =>
  ({ tmsCarryAddressDetailList = [] }: Row) =>
    toFixed(sumOf(tmsCarryAddressDetailList, address => Number(address[name]) || 0));

/**
 * Summed from the addresses, not read from the totals stored with the order, so the two can
 * differ.
 */
export const totals: CardLines = {
  费用计算: 'numDisplay',
  总运输费: feeTotal('costsAmtDetails'),
  总其他费用: feeTotal('costsAmtOtherDetails'),
  总上楼费用: feeTotal('upstairsCostAmtDetail'),
};

export const details: CardLines = {
  车辆型号: 'tmsCar.no',
  运输类型: dictText('tms_carry_type', 'type'),
  司机: 'tmsDriver.name',
  车辆名称: 'tmsCar.name',
  计费方式: dictText('carry_charge_type', 'chargeType'),
  打印次数: 'printCount',
};

/** What goes on the road: deliveries by car (配送单), pick-ups (自提单) and loaded containers (装柜单), and the cars. */
import type { Category, Code, Day, Flag, Money, Named, Pictures, Quantity, Stamped } from './common';
import type { Product } from './goods';
import type { Employee } from './people';
import type { Shelf } from './stock';

/** The kinds of carry orders: `despatchType`. */
export const [PICK_UP, CONTAINER, DELIVERY] = [107, 108, 109] as const;

/** How far the driver is with a delivery: `logisticsStatus`. */
export const [WAITING, TAKEN, PICKED_UP, DELIVERED] = [0, 2, 3, 4] as const;

/** What the three kinds of carry orders share. */
export interface CarryOrder extends Stamped {
  id: string;
  no: string;
  despatchType: number;
  /** Entry of `tms_carry_type`; of deliveries alone, though all lists can be searched by it. */
  type: Code;
  dealDate: Day;
  auditStatus: Flag;
  /** A text, such as "正常结束". */
  endauditStatus: string;
  /** Whom all goods are for, if the server knows one. */
  customer?: Named;
  tmsDriver?: Driver;
  remarks: string;
  tmsCarryDetailList: CarriedLine[];
}

/** 配送单 */
export interface CarDelivery extends CarryOrder {
  logisticsStatus: number;
  tmsCar?: Car;
  /** Where to, roughly. */
  tmsAddressCategory?: Named;
  /** Entry of `carry_charge_type`. */
  chargeType: Code;
  /** Freight, others, and what it costs to carry goods upstairs: each the sum of its addresses. */
  costsAmt: Money;
  costsAmtOther: Money;
  upstairsCostAmt: Money;
  /** "10箱(240只)" */
  numDisplay: string;
  tmsCarryAddressDetailList: CarryAddress[];
}

/** Where a delivery goes, and to whom. */
export interface CarryAddress {
  id: string;
  /** Its place among the addresses, from 0: saved lines name their address by it. */
  addressIndex: number;
  province: string;
  city: string;
  area: string;
  detailsAddress: string;
  /** Who receives the goods. */
  name: string;
  phone: string;
  arriveDate: Day;
  /** Its part of the fees. */
  costsAmtDetails: Money;
  costsAmtOtherDetails: Money;
  upstairsCostAmtDetail: Money;
  fromLocation: string;
  mileage: Quantity;
  /** Entry of `carry_settlement_status`. */
  settlementStatus: Code;
}

/** 自提单 */
export interface PickUp extends CarryOrder {
  /** Who fetches the goods. */
  pickName: string;
  pickPhone: string;
  pickIdcard: string;
}

/** 装柜单 */
export interface LoadedContainer extends CarryOrder {
  containerCode: string;
  /** Entry of `tms_carry_container_size`. */
  containerSize: Code;
  containerPortStart: string;
  containerPortEnd: string;
  /** Entry of `carry_container_charge_type`. */
  containerChargeType: Code;
  containerCostAmt: Money;
}

export interface CarriedLine {
  id: string;
  sort: number;
  /** Of any kind, under the names of products. */
  goods: Product & { goodsImg: Pictures };
  carryNum: Quantity;
  /** The name of its unit. */
  unitType: string;
  packingCount: Quantity;
  price: Money;
  /** Per cent of the price that is paid. */
  discount: Quantity;
  /** The sales delivery that the goods come from, whose they are, and what they were ordered by. */
  omOrderNo: string;
  customer?: Named;
  omContractNo: string;
  omContractBatchNo: string;
  /** Where they are fetched. */
  wmsWarehouse?: Shelf;
  remarks: string;
  /** Of deliveries: the address that they go to, by its place in what is saved, and by its id in what comes back. */
  addressIndex: number;
  routeEndId: string;
}

export interface Driver extends Employee {
  idCard: string;
}

export interface Car extends Named, Stamped {
  /** On its plate. */
  no: string;
  carCategory?: Category;
  tmsCarModel?: CarModel;
  brand: string;
  driver?: Driver;
  /** Entry of `car_able`: 0 ready, 1 in maintenance, 2 in repair, 3 on the road. */
  isAble: Code;
  /** What its model says: its own weight in tonnes, and a load of cubic metres and kilograms. The texts come with the view alone. */
  carWeight: Quantity;
  loadCubicMax: Quantity;
  loadWeightMax: Quantity;
  loadCubicMaxShow: string;
  loadWeightMaxShow: string;
  commercialInsuranceEndDate: Day;
  compulsoryInsuranceEndDate: Day;
  drivingLicenseEndDate: Day;
  annualInspectionEndDate: Day;
  insuranceStatus: string;
  annualInspectionStatus: string;
  factoryBrandNo: string;
  factoryNo: string;
  engineNo: string;
  vehicleIdentificationNo: string;
  price: Money;
  /** When it was bought. */
  bugDate: Day;
  seat: Quantity;
  remarks: string;
  /** Some servers have the pictures as a list. */
  carImg: Pictures;
  imaArr?: string[];
}

export interface CarModel extends Named, Stamped {
  no: string;
  /** Metres. */
  modelLength: Quantity;
  modelWidth: Quantity;
  modelHeight: Quantity;
  /** Cubic metres and tonnes that its cars carry. */
  modelLoadVolume: Quantity;
  modelLoadWeight: Quantity;
  /** What such a car weighs itself. */
  carWeight: Quantity;
  remarks: string;
}

/** What the lists of carry orders are asked by, beside fields of the orders. */
export interface CarrySearch {
  pageStatus: Flag;
  beginDealDate: Day;
  endDealDate: Day;
  searchNo: string;
}

/** A line in the report about the goods of all orders. */
export interface CarriedGoods extends CarriedLine {
  /** With the line's place in its order. */
  no: string;
  despatchType: number;
  tmsCarry: Pick<CarryOrder, 'no' | 'dealDate'>;
}

/** What reports, cars and models are asked by. */
export interface CarriedSearch extends Omit<CarrySearch, 'searchNo'> {
  despatchType: number;
  /** Number of the order, or what a car is called. */
  searchCarryNo: string;
}

/** An address in the report about freight. */
export interface FreightRow extends CarryAddress {
  /** With the address's place in its order. */
  no: string;
  auditStatus: Flag;
  endauditStatus: string;
  /** "120KG" */
  carryWeightDetailShow: string;
  tmsCarry: Pick<CarDelivery, 'id' | 'no' | 'dealDate' | 'auditBy' | 'auditDate' | 'tmsDriver' | 'tmsCar'> & {
    /** Entry of `carry_status`: how far the driver is, by codes of its own. */
    status: Code;
  };
}

export interface FreightSearch {
  page: { pageStatus: string };
  despatchType: number;
  tmsCarry: { beginDealDate: Day; endDealDate: Day };
  searchCarryNo: string;
  searchCarName: string;
  /** A place on the way. */
  searchAddress: string;
  searchDriverName: string;
}

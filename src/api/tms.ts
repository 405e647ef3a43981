/** Delivery logistics: carry orders, what they carry, and the cars and drivers that do it. */
import type { Named } from '@/records/common';
import type { Partly } from '@/records/fields';
import type {
  Car,
  CarDelivery,
  CarModel,
  CarriedGoods,
  CarryOrder,
  Driver,
  FreightRow,
  LoadedContainer,
  PickUp,
} from '@/records/logistics';
import type { Said } from '@/utils/calls';
import { change, post, save, type One, type Rows } from './endpoint';

/** What a driver reports with a step. */
type StepField =
  | 'logisticsStatus'
  | 'tmsDriver'
  | 'orderTakerName'
  | 'orderTakerPhone'
  | 'takeOrderDate'
  | 'location'
  | 'takeOrderRemarks'
  | 'containerImg';

const CARRY = '/app/tms/tmsCarry';

/** Deliveries by the company's own cars. */
export const getlistData = post<Rows<CarDelivery>>(`${CARRY}/listData`);
/** Those that wait for a driver, and those that the user has taken himself. */
export const findListForTake = post<Rows<CarDelivery>>(`${CARRY}/findListForTake`);
export const findListForMyTake = post<Rows<CarDelivery>>(`${CARRY}/findListForMyTake`);
export const getView = post<One<CarDelivery>>(`${CARRY}/view`);
export const getlistform = post<One<CarDelivery>>(`${CARRY}/form`);

/** Goods that somebody fetches. */
export const pick = post<Rows<PickUp>>(`${CARRY}/pick`);
export const getpickView = post<One<PickUp>>(`${CARRY}/pickView`);
export const pickForm = post<One<PickUp>>(`${CARRY}/pickForm`);

/** Goods that are loaded into a container. */
export const container = post<Rows<LoadedContainer>>(`${CARRY}/container`);
export const getcontainerView = post<One<LoadedContainer>>(`${CARRY}/containerView`);
export const containerForm = post<One<LoadedContainer>>(`${CARRY}/containerForm`);

export const addCarryList = save<Partly<CarryOrder>>(`${CARRY}/save`, 'tmsCarryJson');
export const tmsCarryListAudit = change(`${CARRY}/ajaxAudit`);
export const tmsCarryListRevoke = change(`${CARRY}/ajaxRevoke`);
export const tmsCarryListDelete = change(`${CARRY}/ajaxDelete`);

/** Who drives the orders, and how far he is with them. */
export const getTakeInfo = post<One<{ tmsDriver?: Driver }>>(`${CARRY}/getTakeInfo`);
export const changeStatus = change<Said, StepField>(`${CARRY}/updateLogisticsStatusById`);
/** `operate` is 1 to end the orders, and 0 to take that back. */
export const ajaxEnd = change<Said, 'operate'>(`${CARRY}/ajaxEnd`);

export const carryReport = post<Rows<CarriedGoods>>('/app/tms/tmsCarryDetail/carryReport');
export const pickReport = post<Rows<CarriedGoods>>('/app/tms/tmsCarryDetail/pickReport');
export const containerReport = post<Rows<CarriedGoods>>('/app/tms/tmsCarryDetail/containerReport');
export const getDataForTmsCarryDetailReport = post<Rows<FreightRow>>(
  '/app/tms/tmsCarryAddressDetail/getDataForTmsCarryAddressDetailReport',
);

const CAR = '/app/tms/tmsCar';

export const getTmsCarData = post<Rows<Car>>(`${CAR}/getData`);
export const viewTmsCarData = post<One<Car>>(`${CAR}/view`);
export const tmsCarForm = post<One<Car>>(`${CAR}/form`);
export const saveTmsCar = save<Partly<Car>>(`${CAR}/save`, 'tmsCarJson');
export const deleteTmsCarData = change(`${CAR}/delete`);

const MODEL = '/app/tms/tmsCarModel';

export const getTmsCarModelList = post<Rows<CarModel>>(`${MODEL}/getData`);
export const tmsCarModelView = post<One<CarModel>>(`${MODEL}/formAndView`);
export const deleteAllTmsCarModel = change(`${MODEL}/deleteAll`);

/** Found by typing: cars, their models, drivers, and the areas that they drive to. */
export const getListForSingleTable = post<Rows<Car>>(`${CAR}/getListForSingleTable`);
export const getTmsCarModel = post<Rows<CarModel>>(`${MODEL}/getListForSingleTable`);
export const getDriver = post<Rows<Driver>>('/app/tms/tmsDriver/getListForSingleTable');
export const treeData = post<Rows<Named>>('/app/tms/tmsAddressCategory/treeData');

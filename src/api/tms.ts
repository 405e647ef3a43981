/** Delivery logistics: carry orders, what they carry, and the cars and drivers that do it. */
import { change, post, save } from './endpoint';

const CARRY = '/app/tms/tmsCarry';

/** Deliveries by the company's own cars. */
export const getlistData = post(`${CARRY}/listData`);
export const getView = post(`${CARRY}/view`);
export const getlistform = post(`${CARRY}/form`);

/** Goods that somebody fetches. */
export const pick = post(`${CARRY}/pick`);
export const getpickView = post(`${CARRY}/pickView`);
export const pickForm = post(`${CARRY}/pickForm`);

/** Goods that are loaded into a container. */
export const container = post(`${CARRY}/container`);
export const getcontainerView = post(`${CARRY}/containerView`);
export const containerForm = post(`${CARRY}/containerForm`);

export const addCarryList = save(`${CARRY}/save`, 'tmsCarryJson');
export const tmsCarryListAudit = change(`${CARRY}/ajaxAudit`);
export const tmsCarryListRevoke = change(`${CARRY}/ajaxRevoke`);
export const tmsCarryListDelete = change(`${CARRY}/ajaxDelete`);

/** Who drives the orders, and how far he is with them. */
export const getTakeInfo = post(`${CARRY}/getTakeInfo`);
export const changeStatus = change(`${CARRY}/updateLogisticsStatusById`);
/** `operate` is 1 to end the orders, and 0 to take that back. */
export const ajaxEnd = change(`${CARRY}/ajaxEnd`);

export const carryReport = post('/app/tms/tmsCarryDetail/carryReport');
export const pickReport = post('/app/tms/tmsCarryDetail/pickReport');
export const containerReport = post('/app/tms/tmsCarryDetail/containerReport');
export const getDataForTmsCarryDetailReport = post(
  '/app/tms/tmsCarryAddressDetail/getDataForTmsCarryAddressDetailReport',
);

const CAR = '/app/tms/tmsCar';

export const getTmsCarData = post(`${CAR}/getData`);
export const viewTmsCarData = post(`${CAR}/view`);
export const tmsCarForm = post(`${CAR}/form`);
export const saveTmsCar = save(`${CAR}/save`, 'tmsCarJson');
export const deleteTmsCarData = change(`${CAR}/delete`);

const MODEL = '/app/tms/tmsCarModel';

export const getTmsCarModelList = post(`${MODEL}/getData`);
export const tmsCarModelView = post(`${MODEL}/formAndView`);
export const deleteAllTmsCarModel = change(`${MODEL}/deleteAll`);

/** Found by typing: cars, their models, drivers, and the areas that they drive to. */
export const getListForSingleTable = post(`${CAR}/getListForSingleTable`);
export const getTmsCarModel = post(`${MODEL}/getListForSingleTable`);
export const getDriver = post('/app/tms/tmsDriver/getListForSingleTable');
export const treeData = post('/app/tms/tmsAddressCategory/treeData');

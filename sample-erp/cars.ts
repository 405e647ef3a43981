/** Cars, their models and drivers, and the areas that they drive to. */
import type { Car, CarModel } from '../src/records/logistics';
import type { Calls } from './calls';
import type { Entity } from './entity';
import { has, ignored, texts } from './filters';
import { list, listRows } from './lists';
import { recordCalls } from './records';
import { treeCalls } from './trees';

/** The list pages send the fields of carry orders here too. */
const fromCarryOrders = ignored('pageStatus', 'despatchType', 'beginDealDate', 'endDealDate');

/**
 * `searchCarryNo` is the field the list page sends for its search box here too; it is matched
 * against the model's own number and name.
 */
const carModel: Entity<CarModel> = {
  name: '车型',
  table: 'tmsCarModel',
  filters: { ...fromCarryOrders, searchCarryNo: has('no', 'name') },
};

/**
 * `required` names the fields a car can't do without, with the message word for each; `links`
 * names the table that each nested record comes from. `complete` below relies on the model being
 * there.
 */
const car: Entity<Car> = {
  name: '车辆',
  table: 'tmsCar',
  required: { no: '车牌号', name: '车辆名称', 'carCategory.id': '所属分类', 'tmsCarModel.id': '车辆型号' },
  links: { carCategory: 'tmsCarCategory', tmsCarModel: 'tmsCarModel', driver: 'crmConsignee' },
  filters: { ...fromCarryOrders, searchCarryNo: has('no', 'name'), ...texts('driver.name') },
  // Takes load and weight from the chosen model, over whatever the form sent. The model counts its
  // load in tonnes and the car in kilograms: 1.8 becomes 1800. These are copies, so a later change
  // to the model doesn't alter cars already kept.
  complete: saved => {
    const { carWeight, modelLoadVolume, modelLoadWeight } = saved.tmsCarModel!;
    const loadWeightMax = Number(modelLoadWeight) * 1000;
    Object.assign(saved, {
      carWeight,
      loadCubicMax: modelLoadVolume,
      loadWeightMax,
      loadCubicMaxShow: String(modelLoadVolume),
      loadWeightMaxShow: String(loadWeightMax),
    } satisfies Partial<Car>);
  },
};

/**
 * Drivers have no table of their own: they are the rows of `crmConsignee` with `moduleType` "2",
 * the table that a car's `driver` links to.
 */
export const carCalls: Calls = {
  ...recordCalls('/app/tms/tmsCar', car, { list: 'getData', remove: 'delete' }),
  '/app/tms/tmsCar/getListForSingleTable': list(car),
  ...recordCalls('/app/tms/tmsCarModel', carModel, {
    list: 'getData',
    view: 'formAndView',
    form: '',
    save: '',
    remove: 'deleteAll',
  }),
  '/app/tms/tmsCarModel/getListForSingleTable': list(carModel),
  '/app/tms/tmsDriver/getListForSingleTable': listRows((_fields, { company }) =>
    company.table('crmConsignee').rows.filter(({ moduleType }) => moduleType === '2'),
  ),
  '/app/tms/tmsAddressCategory/treeData': list({ name: '运输地区', table: 'tmsAddressCategory' }),
  ...treeCalls('/app/tms/tmsCarCategory', 'tmsCarCategory'),
};

/** What the form holds of a car, and the record that is saved. */
import { getDriver, getTmsCarModel } from '@/api/tms';
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName, fillFields, formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { pickers } from '@/components/TalmUI/picker/pickers';
import type { PictureCarrier } from '@/components/TalmUI/pictures/uploads/usePictures';
import type { Quantity } from '@/records/common';
import type { FieldName, Partly } from '@/records/fields';
import type { Car, CarModel } from '@/records/logistics';
import { dateOnly, getDays } from '@/utils/dates';
import { getImgArrByImgsString } from '@/utils/files';
import { numMul } from '@/utils/numbers';
import { isBlank } from '@/utils/records';
import { byIds, byTyping } from '../../tmsCarry/tmsCarry';

/**
 * Built anew for each form, because filling and takeModel write values into these objects.
 * `satisfies` checks each name against Car yet keeps the inferred type, on which the lookups in
 * takeModel rely.
 */
const headFields = () =>
  formFields([
    { name: 'no', label: '车牌号', tag: 'input', required: true },
    { name: 'name', label: '车辆名称', tag: 'input', required: true },
    {
      name: 'carCategory.name',
      label: '所属分类',
      tag: 'jumpSelectPage',
      required: true,
      extParams: pickers.carCategory,
    },
    { name: 'tmsCarModel.name', label: '车辆型号', required: true, ...byTyping(getTmsCarModel) },
    { name: 'brand', label: '车辆品牌', tag: 'input' },
    { name: 'driver.name', label: '司机', required: true, ...byTyping(getDriver) },
    { name: 'isAble', label: '车辆状态', tag: 'picker', dict: 'car_able', required: true },
    { name: 'carWeight', label: '车辆重量(KG)', tag: 'text', required: true },
    { name: 'loadCubicMax', label: '车辆体积(m³)', tag: 'text', required: true },
    { name: 'loadWeightMax', label: '载重(KG)', tag: 'text', required: true },
  ]) satisfies { name: FieldName<Car> }[];

type CarField = recordField<Car>;

/**
 * The keys drive DayName and the dates that openCar prepares. A date added here is prepared at
 * once, but it appears in the form only when moreFields has a dayField for it.
 */
const days = {
  commercialInsuranceEndDate: '商业险到期日期',
  compulsoryInsuranceEndDate: '强制到期日期',
  drivingLicenseEndDate: '行驶证到期日期',
  annualInspectionEndDate: '年检到期日期',
  bugDate: '购买日期',
};
type DayName = keyof typeof days;
const dayNames = Object.keys(days) as DayName[];

const dayField = (name: DayName): CarField => ({
  name,
  label: days[name],
  tag: 'datetime',
  type: 2,
  required: true,
});
const input = (name: FieldName<Car>, label: string): CarField => ({ name, label, tag: 'input' });

const moreFields = (): CarField[] => [
  dayField('commercialInsuranceEndDate'),
  dayField('compulsoryInsuranceEndDate'),
  dayField('drivingLicenseEndDate'),
  dayField('annualInspectionEndDate'),
  input('insuranceStatus', '保险情况'),
  input('annualInspectionStatus', '年检情况'),
  input('factoryBrandNo', '厂牌型号'),
  input('factoryNo', '出厂编号'),
  input('engineNo', '发动机号'),
  input('vehicleIdentificationNo', '车架号'),
  { name: 'price', label: '价格', tag: 'input', inputType: 'digit' },
  dayField('bugDate'),
  { name: 'seat', label: '座位', tag: 'input', inputType: 'number' },
  { name: 'remarks', label: '备注', tag: 'textarea' },
];

export interface CarContent {
  id: string;
  head: ReturnType<typeof headFields>;
  more: CarField[];
  pictures: PictureCarrier;
}

/**
 * Blank stays blank instead of becoming a number; 3 tonnes give 3000.
 */
const kilograms = (tonnes?: Quantity) => (isBlank(tonnes) ? '' : numMul(tonnes, 1000));

/** The form of a stored car; a new one starts with today's date for each day. */
export function openCar(stored: Partly<Car>): CarContent {
  // The id tells a stored car from a new one. A stored car that lacks a date keeps it blank, so
  // that nobody saves today's date as its expiry by accident.
  const dayOf = (name: DayName) => (stored.id ? dateOnly(stored[name]) : getDays(0).startTime);
  // The prepared days come after the spread and so replace the stored ones: "2025-03-01 00:00:00"
  // becomes "2025-03-01".
  const record = { ...stored, ...Object.fromEntries(dayNames.map(name => [name, dayOf(name)])) };
  // An empty carImg falls back to imaArr, which may be a single path, an array or absent: ['a',
  // 'b'] gives "a;b", and undefined gives an empty string.
  const paths = stored.carImg || [stored.imaArr].flat().join(';');
  // The weight is converted for display only. Since carRecord drops text fields, the kilograms are
  // not saved; otherwise 3 would be stored as 3000 and open as 3000000 the next time.
  return {
    id: stored.id ?? '',
    head: fillFields(headFields(), { ...record, carWeight: kilograms(stored.carWeight) }),
    more: fillFields(moreFields(), record),
    pictures: { imgValue: getImgArrByImgsString(paths), images_del: [] },
  };
}

/** A model says how much its cars weigh and carry, in tonnes. */
export function takeModel({ head }: CarContent, model: Partly<CarModel> | null) {
  // These are the field objects of the form itself, not copies, so setting a value changes what
  // the form shows.
  const { carWeight, loadCubicMax, loadWeightMax } = fieldsByName(head);
  // Clearing the model (null) blanks all three fields, so no figures of an earlier model remain.
  // The volume is taken over without conversion, and `??` lets a volume of 0 stand.
  carWeight.value = kilograms(model?.carWeight);
  loadCubicMax.value = model?.modelLoadVolume ?? '';
  loadWeightMax.value = kilograms(model?.modelLoadWeight);
}

/**
 * Text fields are left out because the user cannot type in them. The picture addresses are joined
 * with ";", the form in which openCar reads carImg.
 */
export const carRecord = ({ id, head, more, pictures }: CarContent) =>
  ({
    id,
    ...byIds(recordOf([...head, ...more].filter(({ tag }) => tag !== 'text'))),
    carImg: pictures.imgValue.map(({ url }) => url).join(';'),
  }) satisfies Partly<Car>;

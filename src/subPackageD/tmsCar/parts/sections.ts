/** What the view tells of a car, by section. */
import { stepText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { Car } from '@/records/logistics';
import { linked } from '@/utils/records';

/**
 * isAble is looked up in this list, so the order of the entries carries meaning: a new state must
 * not be put between the others.
 */
const states = ['可使用', '保养中', '维修中', '已出车'];

interface Section {
  /** On its button; the heading may say more. */
  name: string;
  heading?: string;
  /**
   * Turns the car into labelled values; the keys are the labels, in the order in which they are
   * written.
   */
  facts: (car: Car) => Record<string, unknown>;
}

export const sections: Section[] = [
  {
    name: '基本信息',
    heading: '车辆基本信息',
    // The name is read without a check, which relies on linked giving an object even when the car
    // has no model or category.
    facts: ({ no, name, tmsCarModel, carCategory }) => ({
      车牌号: no,
      车辆名称: name,
      车辆型号: linked(tmsCarModel).name,
      所属分类: linked(carCategory).name,
    }),
  },
  {
    name: '司机信息',
    // The defaults keep the word "undefined" out of the joined texts: without both numbers the
    // last line is just "/".
    facts: ({ annualInspectionStatus, brand, seat = '', vehicleIdentificationNo = '', engineNo = '' }) => ({
      年检情况: annualInspectionStatus,
      车辆品牌: brand,
      座位: `${seat} 座`,
      '车架号/发动机号': `${vehicleIdentificationNo}/${engineNo}`,
    }),
  },
  {
    name: '证件信息',
    // The dates are passed on as stored, not cut to the day as openCar does for the form.
    facts: ({ driver, insuranceStatus, annualInspectionEndDate, drivingLicenseEndDate }) => ({
      司机名称: linked(driver).name,
      保险情况: insuranceStatus,
      年检日期: annualInspectionEndDate,
      行驶证到期日期: drivingLicenseEndDate,
    }),
  },
  {
    name: '更多信息',
    facts: ({ isAble, loadCubicMaxShow = '', loadWeightMaxShow = '', compulsoryInsuranceEndDate }) => ({
      车辆状态: stepText(states, isAble),
      '载货体积(m³)': `${loadCubicMaxShow} m³`,
      '载重(吨)': `${loadWeightMaxShow} KG`,
      强制险到期日期: compulsoryInsuranceEndDate,
    }),
  },
];

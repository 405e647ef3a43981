/** The settings of the printer. Of these, only the offset reaches the paper. */
import { storage } from '@/platform/storage';

export const choices = {
  pageType: ['标签纸', '连续纸', '黑标纸'],
  contrastType: ['1', '2', '3', '4', '不设置'],
  printDirectionType: ['0°', '90°', '180°', '270°'],
};

type Choice<Name extends string> = Record<`${Name}Value`, string> & Record<`${Name}Index`, number>;

export interface DeviceSetting {
  pageType: Choice<'pageType'>;
  contrastType: Choice<'contrastType'>;
  printDirectionType: Choice<'printDirectionType'>;
  /** In millimetres. */
  horizontalOffsetValue: number;
}

const KEY = 'printDeviceSetting';
export const readDeviceSetting = () => storage.get<DeviceSetting>(KEY);
export const saveDeviceSetting = (setting: DeviceSetting) => storage.set(KEY, setting);

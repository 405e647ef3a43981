/** Whether and how a QR code is printed under documents. */
import { storage } from '@/platform/storage';

export interface QrSetting {
  isPrintQR: boolean;
  isPrintElectronicReceiptQR: boolean;
  describeText: string;
}

const KEY = 'printQR';
export const readQrSetting = () => storage.get<QrSetting>(KEY);
export const saveQrSetting = (setting: QrSetting) => storage.set(KEY, setting);

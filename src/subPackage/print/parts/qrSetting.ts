/** Whether and how a QR code is printed under documents. */
import { storage } from '@/platform/storage';

export interface QrSetting {
  isPrintQR: boolean;
  isPrintElectronicReceiptQR: boolean;
  describeText: string;
}

export const QR_TEXT = '123456';

const KEY = 'printQR';
export const readQrSetting = () => storage.get<QrSetting>(KEY);
export const saveQrSetting = (setting: QrSetting) => storage.set(KEY, setting);

/** Bluetooth LE devices, reached the same way from the phone shell and from a browser. */
import { BleClient, type BleDevice } from '@capacitor-community/bluetooth-le';
import { Capacitor } from '@capacitor/core';
import { BLUETOOTH_SERVICES } from '@/config';

export type { BleDevice, BleService } from '@capacitor-community/bluetooth-le';

/** Code by which the user is told what went wrong. */
export type BluetoothFault = 10001 | 10003 | 10004 | 10005 | 10006 | 10008;

export class BluetoothError extends Error {
  constructor(
    readonly errCode: BluetoothFault,
    cause?: unknown,
  ) {
    super(`Bluetooth fault ${errCode}`, { cause });
  }
}

async function failingWith<T>(errCode: BluetoothFault, call: Promise<T>): Promise<T> {
  try {
    return await call;
  } catch (error) {
    throw new BluetoothError(errCode, error);
  }
}

/** A browser shows a device chooser of its own in place of what is near. */
export const canScan = () => Capacitor.isNativePlatform();

// Phones do one thing at a time. In a browser, a call that never ends would hold up the others.
if (!canScan()) BleClient.disableQueue();

export async function openBluetoothAdapter() {
  await failingWith(10001, BleClient.initialize({ androidNeverForLocation: true }));
  if (!(await BleClient.isEnabled())) throw new BluetoothError(10001);
}

/** Tells of each device near, again and again, until the returned function is called. */
export async function findDevices(found: (device: BleDevice) => void) {
  await failingWith(
    10008,
    BleClient.requestLEScan({}, ({ device }) => found(device)),
  );
  return () => void BleClient.stopLEScan();
}

/** The browser's chooser; it opens from a tap only. Nothing when the user closes it. */
export async function chooseDevice(): Promise<BleDevice | undefined> {
  try {
    return await BleClient.requestDevice({ optionalServices: BLUETOOTH_SERVICES });
  } catch (error) {
    if ((error as Error).name === 'NotFoundError') return undefined;
    throw new BluetoothError(10008, error);
  }
}

const listeners = new Set<(deviceId: string) => void>();

/** Tells when a connection has ended, whoever ended it. */
export function onConnectionLost(heard: (deviceId: string) => void) {
  listeners.add(heard);
  return () => void listeners.delete(heard);
}

export async function createBLEConnection(deviceId: string) {
  // Where the system knows a device from before, it need not be found again.
  await BleClient.getDevices([deviceId]).catch(() => undefined);
  await failingWith(
    10003,
    BleClient.connect(deviceId, () => listeners.forEach(heard => heard(deviceId))),
  );
}

/** A device that is gone counts as left. */
export const closeBLEConnection = (deviceId: string) => BleClient.disconnect(deviceId).catch(() => undefined);

export const getBLEDeviceServices = (deviceId: string) => failingWith(10004, BleClient.getServices(deviceId));

const SMALLEST_MTU = 23;
const MTU_HEADER = 3;

/** What every connection takes in one write. */
export const SHORTEST_WRITE = SMALLEST_MTU - MTU_HEADER;

/** The most bytes that a connection takes in one write; undefined where the browser doesn't tell. */
export async function longestWrite(deviceId: string) {
  if (!canScan()) return undefined;
  const mtu = await failingWith(10006, BleClient.getMtu(deviceId));
  return Math.max(mtu, SMALLEST_MTU) - MTU_HEADER;
}

export interface Characteristic {
  deviceId: string;
  serviceId: string;
  characteristicId: string;
  /** The device confirms each write. */
  answers: boolean;
}

/** A busy device may keep its answer back for as long as Bluetooth allows. */
const ANSWER_TIME = 30000;

export async function writeBLECharacteristicValue(to: Characteristic, value: Uint8Array) {
  const how = to.answers ? 'write' : 'writeWithoutResponse';
  const view = new DataView(value.buffer, value.byteOffset, value.byteLength);
  const options = { timeout: ANSWER_TIME };
  let timer: ReturnType<typeof setTimeout> | undefined;
  // Browsers take no notice of the option.
  const isLate = new Promise((_, reject) => (timer = setTimeout(reject, ANSWER_TIME)));
  try {
    const written = BleClient[how](to.deviceId, to.serviceId, to.characteristicId, view, options);
    await failingWith(10008, Promise.race([written, isLate]));
  } finally {
    clearTimeout(timer);
  }
}

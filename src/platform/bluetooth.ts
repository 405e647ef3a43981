/** Bluetooth LE devices, reached the same way from the phone shell and from a browser. */
import { BleClient, type BleDevice } from '@capacitor-community/bluetooth-le';
import { Capacitor } from '@capacitor/core';
import { BLUETOOTH_SERVICES } from '@/config';

export type { BleDevice, BleService } from '@capacitor-community/bluetooth-le';

/** By which the user is told what went wrong. */
export type BluetoothFault = 10001 | 10003 | 10004 | 10005 | 10006 | 10008 | 'refused' | 'insecure' | 'unsupported';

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

// In one queue, a device that doesn't answer would hold up the search for another.
BleClient.disableQueue();

/** Why the phone or the browser keeps the app from Bluetooth. */
function obstacle({ message }: Error): BluetoothFault {
  if (!canScan()) return !isSecureContext ? 'insecure' : 'bluetooth' in navigator ? 10001 : 'unsupported';
  if (/permission/i.test(message)) return 'refused';
  return /support/i.test(message) ? 'unsupported' : 10001;
}

export async function openBluetoothAdapter() {
  try {
    await BleClient.initialize({ androidNeverForLocation: true });
  } catch (error) {
    throw new BluetoothError(obstacle(error as Error), error);
  }
  if (!(await BleClient.isEnabled())) throw new BluetoothError(10001);
}

/** Tells of each device near, again and again, until the returned function is called. */
export async function findDevices(deviceSeen: (device: BleDevice) => void) {
  await failingWith(
    10008,
    BleClient.requestLEScan({}, ({ device }) => deviceSeen(device)),
  );
  return () => void BleClient.stopLEScan();
}

/** The browser's chooser; it opens from a tap only. Nothing when the user closes it. */
export async function chooseDevice(): Promise<BleDevice | undefined> {
  try {
    return await BleClient.requestDevice({ optionalServices: BLUETOOTH_SERVICES });
  } catch (error) {
    const { name, message } = error as Error;
    if (/denied|disabled/.test(message)) throw new BluetoothError('refused', error);
    if (name === 'NotFoundError') return undefined;
    throw new BluetoothError(10008, error);
  }
}

const listeners = new Set<(deviceId: string) => void>();
const hasEnded = (deviceId: string) => listeners.forEach(heard => heard(deviceId));

/** Tells when a connection has ended, whoever ended it. */
export function onConnectionLost(heard: (deviceId: string) => void) {
  listeners.add(heard);
  return () => void listeners.delete(heard);
}

/** A device that falls silent or goes away ends the call: not every browser and phone sees to that. */
async function answerOf<T>(deviceId: string, ms: number, errCode: BluetoothFault, call: Promise<T>): Promise<T> {
  let stop = () => {};
  const isGone = new Promise<never>((_, reject) => {
    const timer = setTimeout(() => reject(new BluetoothError(errCode)), ms);
    const unhear = onConnectionLost(lost => lost === deviceId && reject(new BluetoothError(10006)));
    stop = () => {
      clearTimeout(timer);
      unhear();
    };
  });
  try {
    return await Promise.race([failingWith(errCode, call), isGone]);
  } finally {
    stop();
  }
}

const CONNECTION_TIME = 15000;

export async function createBLEConnection(deviceId: string) {
  const connect = async () => {
    // Where the system knows a device from before, it need not be found again.
    await BleClient.getDevices([deviceId]).catch(() => undefined);
    await BleClient.connect(deviceId, () => hasEnded(deviceId));
  };
  const connected = connect();
  try {
    await failingWith(10003, answerOf(deviceId, CONNECTION_TIME, 10003, connected));
  } catch (error) {
    // Browsers go on trying, and may succeed when nobody waits for it any more.
    connected.then(() => closeBLEConnection(deviceId)).catch(() => undefined);
    throw error;
  }
}

/** Also ends what is waited for from the device, be it the connection itself. A device that is gone counts as left. */
export function closeBLEConnection(deviceId: string) {
  hasEnded(deviceId);
  return BleClient.disconnect(deviceId).catch(() => undefined);
}

export const getBLEDeviceServices = (deviceId: string) =>
  answerOf(deviceId, 10000, 10004, BleClient.getServices(deviceId));

const SMALLEST_MTU = 23;
const MTU_HEADER = 3;

/** What every connection takes in one write. */
export const SHORTEST_WRITE = SMALLEST_MTU - MTU_HEADER;

/** The most bytes that a connection takes in one write, where it is told: browsers don't. */
export async function longestWrite(deviceId: string) {
  const mtu = await BleClient.getMtu(deviceId).catch(() => undefined);
  return mtu && Math.max(mtu, SMALLEST_MTU) - MTU_HEADER;
}

interface Characteristic {
  deviceId: string;
  serviceId: string;
  characteristicId: string;
  /** The device confirms each write. */
  answers: boolean;
}

/** A busy device may keep its answer back for as long as Bluetooth allows. */
const WRITE_TIME = 30000;

export function writeBLECharacteristicValue(to: Characteristic, value: Uint8Array) {
  const how = to.answers ? 'write' : 'writeWithoutResponse';
  const view = new DataView(value.buffer, value.byteOffset, value.byteLength);
  const written = BleClient[how](to.deviceId, to.serviceId, to.characteristicId, view, { timeout: WRITE_TIME });
  return answerOf(to.deviceId, WRITE_TIME, 10008, written);
}

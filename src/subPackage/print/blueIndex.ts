/**
 * The one printer that the app is connected with. It stands apart from the pages: a print that has begun reaches its
 * end, whatever page the user goes to.
 */
import { shallowReactive } from 'vue';
import * as bluetooth from '@/platform/bluetooth';
import { toast } from '@/platform/feedback';
import { topPage } from '@/platform/pageStack';
import { storage } from '@/platform/storage';
import { faultText } from '@/utils/bluePrintUtils/catchToast';
import { encodeGbk } from '@/utils/bluePrintUtils/gbk';
import { LONGEST_SLICE, sendDataToDevice } from '@/utils/bluePrintUtils/sendDataToDevice';
import { showTipModal } from '@/utils/pageFeedback';
import { readPrinter, type BLEInformationSet } from './printerRecord';

const REMEMBERED = 'aleradyConnectBLEInformationSet';
const KEYS = [REMEMBERED, 'BLEInformationSet'];
/** So long the same page isn't printed again: a late second tap is no second copy. */
const PAUSE_AFTER_PRINT = 2000;

interface Printer extends BLEInformationSet {
  answers: boolean;
  /** The most bytes that it takes in one write, once known. */
  longestWrite?: number;
}

export const blueIndex = shallowReactive({
  printer: undefined as Printer | undefined,
  isConnecting: false,
  /** The pages that are being printed, wait for it, or came out a moment ago. */
  pages: shallowReactive(new Set<unknown>()),

  async openBluetoothAdapter() {
    try {
      await bluetooth.openBluetoothAdapter();
      return true;
    } catch (error) {
      const fault = error as bluetooth.BluetoothError;
      toast(fault.errCode === 10001 ? '请打开手机蓝牙！' : faultText(fault));
      return false;
    }
  },

  /** Connects with the printer of the last time, when it is in reach, and holds it until `release`. */
  async hold() {
    holders++;
    if (await blueIndex.openBluetoothAdapter()) await reachLast().catch(() => undefined);
  },

  /** Frees the printer for other phones, unless another page or a print needs it. */
  release() {
    holders--;
    return inTurn(async () => {
      if (!holders) await close();
    });
  },

  /** Connects with a device in place of the printer before it. */
  createBLEConnection(device: bluetooth.BleDevice) {
    // What the user does goes first.
    if (sought && sought !== device.deviceId) void bluetooth.closeBLEConnection(sought);
    return inTurn(() => connect(device));
  },

  /** Ends the connection and forgets the printer. */
  closeBLEConnection: () =>
    inTurn(async () => {
      await close();
      KEYS.forEach(storage.remove);
    }),

  /** A printer that went away counts: it may be back. */
  hasPrinter: () => !!(blueIndex.printer ?? lastPrinter()),

  /** Prints the text of a page, after those that are still being printed. A failure is told by the page's name. */
  async print(text: string, page: unknown, name: string) {
    if (blueIndex.pages.has(page)) return;
    blueIndex.pages.add(page);
    holders++;
    waiting++;
    const printed = lastPrint.then(() => printNow(text, name));
    lastPrint = printed;
    await printed.then(() => new Promise(resolve => setTimeout(resolve, PAUSE_AFTER_PRINT))).catch(() => undefined);
    blueIndex.pages.delete(page);
    void blueIndex.release();
  },
});

/** Open pages and running prints. */
let holders = 0;
let lastPrint: Promise<unknown> = Promise.resolve();
/** How many prints have not begun. */
let waiting = 0;
let lastStep: Promise<unknown> = Promise.resolve();

/** One change of the connection at a time. */
function inTurn(step: () => Promise<void>): Promise<void> {
  const turn = lastStep.then(step);
  lastStep = turn.catch(() => undefined);
  return turn;
}

bluetooth.onConnectionLost(deviceId => {
  if (blueIndex.printer?.deviceId === deviceId) blueIndex.printer = undefined;
});

function lastPrinter() {
  const last = storage.get<BLEInformationSet>(REMEMBERED);
  return last?.deviceId ? last : undefined;
}

/** The device id of the last printer, while it is sought. */
let sought: string | undefined;
let reaching: Promise<void> | undefined;

/** Connects with the last printer, unless one is connected. Whoever asks meanwhile gets the same answer. */
const reachLast = () =>
  (reaching ??= inTurn(async () => {
    const last = lastPrinter();
    if (blueIndex.printer || !holders || !last) return;
    sought = last.deviceId;
    await connect(last);
  }).finally(() => (reaching = sought = undefined)));

async function connect(device: bluetooth.BleDevice) {
  await close();
  blueIndex.isConnecting = true;
  try {
    await bluetooth.createBLEConnection(device.deviceId);
    const { record, answers } = readPrinter(device, await bluetooth.getBLEDeviceServices(device.deviceId));
    const longestWrite = await bluetooth.longestWrite(device.deviceId);
    blueIndex.printer = { ...record, answers, longestWrite };
    KEYS.forEach(key => storage.set(key, record));
  } catch (error) {
    void bluetooth.closeBLEConnection(device.deviceId);
    throw error;
  } finally {
    blueIndex.isConnecting = false;
  }
}

async function close() {
  const { printer } = blueIndex;
  blueIndex.printer = undefined;
  if (printer) await bluetooth.closeBLEConnection(printer.deviceId);
}

/** After a failure, those that wait are not printed either: what lies on the paper ends where it ended. */
async function printNow(text: string, name: string) {
  waiting--;
  try {
    if (!blueIndex.printer) {
      await bluetooth.openBluetoothAdapter();
      // Meanwhile, the user may have chosen another.
      await reachLast().catch(() => lastStep);
    }
    if (!blueIndex.printer) throw new bluetooth.BluetoothError(10003);
    await send(blueIndex.printer, encodeGbk(text));
  } catch (error) {
    lastPrint = Promise.resolve();
    tellFailure(error as bluetooth.BluetoothError, name);
    waiting = 0;
    if (blueIndex.printer) renewConnection();
    throw error;
  }
}

/** The printer still waits for the rest of a text that broke off: the next one would be taken for it. */
function renewConnection() {
  const closed = close();
  void inTurn(() => closed);
  reachLast().catch(() => undefined);
}

/** In a dialog of the page that is open by now: whoever watches the paper come out must not miss it. */
function tellFailure(error: bluetooth.BluetoothError, name: string) {
  const isGone = error.errCode === 10008 && !blueIndex.printer;
  const fault = `打印失败：${faultText(isGone ? { errCode: 10006 } : error)}`;
  const reason = error.errCode === 10003 ? '请连接打印机!!!' : fault;
  const behind = waiting ? [`后面的 ${waiting} 页也没有打印`] : [];
  showTipModal(topPage.value!, [reason, `${name}没有打印完`, ...behind].join('\n'));
}

async function send(printer: Printer, value: Uint8Array) {
  const to = {
    deviceId: printer.deviceId,
    serviceId: printer.writeServiceId,
    characteristicId: printer.writeCharaterId,
    answers: printer.answers,
  };
  let hasBegun = false;
  const write = async (slice: Uint8Array) => {
    await bluetooth.writeBLECharacteristicValue(to, slice);
    hasBegun = true;
  };
  // Browsers don't tell how much a connection takes. One that refuses the very first slice may take a shorter one.
  for (let onceLength = printer.longestWrite ?? LONGEST_SLICE; ; onceLength -= 40) {
    try {
      await sendDataToDevice({ value, onceLength, write });
      if (value.length >= onceLength) printer.longestWrite = onceLength;
      return;
    } catch (error) {
      const isRefused = !!(error as bluetooth.BluetoothError).cause;
      if (hasBegun || !isRefused || printer.longestWrite || onceLength <= bluetooth.SHORTEST_WRITE) throw error;
    }
  }
}

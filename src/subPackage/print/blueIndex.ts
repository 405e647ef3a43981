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
import { sendDataToDevice } from '@/utils/bluePrintUtils/sendDataToDevice';
import { showTipModal } from '@/utils/pageFeedback';
import { readPrinter, type BLEInformationSet } from './printerRecord';

const REMEMBERED = 'aleradyConnectBLEInformationSet';
const KEYS = [REMEMBERED, 'BLEInformationSet'];
/** The next print waits a little: a late second tap is no second copy. */
const PAUSE_AFTER_PRINT = 2000;

interface Printer extends BLEInformationSet {
  answers: boolean;
  /** The most bytes that it takes in one write, once known. */
  longestWrite?: number;
}

export const blueIndex = shallowReactive({
  printer: undefined as Printer | undefined,
  isConnecting: false,
  isPrinting: false,

  async openBluetoothAdapter() {
    try {
      await bluetooth.openBluetoothAdapter();
      return true;
    } catch {
      toast('请打开手机蓝牙！');
      return false;
    }
  },

  /** Connects with the printer of the last time, when it is in reach, and holds it until `release`. */
  async hold() {
    holders++;
    if (!(await blueIndex.openBluetoothAdapter())) return;
    await inTurn(async () => {
      const last = storage.get<BLEInformationSet>(REMEMBERED);
      if (holders && last?.deviceId && !blueIndex.printer) await connect(last);
    }).catch(() => undefined);
  },

  /** Frees the printer for other phones, after the print that is running. */
  release() {
    holders--;
    return inTurn(async () => {
      await running;
      if (!holders) await close();
    });
  },

  /** Connects with a device in place of the printer before it. */
  createBLEConnection: (device: bluetooth.BleDevice) => inTurn(() => connect(device)),

  /** Ends the connection and forgets the printer. */
  closeBLEConnection: () =>
    inTurn(async () => {
      await close();
      KEYS.forEach(storage.remove);
    }),

  async print(text: string) {
    const { printer } = blueIndex;
    if (blueIndex.isPrinting || !printer) return;
    blueIndex.isPrinting = true;
    running = send(printer, encodeGbk(text))
      .then(() => new Promise<void>(resolve => setTimeout(resolve, PAUSE_AFTER_PRINT)))
      .catch(tellFailure);
    await running;
    blueIndex.isPrinting = false;
  },
});

let holders = 0;
let running = Promise.resolve();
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

async function connect(device: bluetooth.BleDevice) {
  await close();
  blueIndex.isConnecting = true;
  try {
    await bluetooth.createBLEConnection(device.deviceId);
    const found = readPrinter(device, await bluetooth.getBLEDeviceServices(device.deviceId));
    const longestWrite = await bluetooth.longestWrite(device.deviceId);
    blueIndex.printer = { ...found.record, answers: found.answers, longestWrite };
    KEYS.forEach(key => storage.set(key, found.record));
  } catch (error) {
    await bluetooth.closeBLEConnection(device.deviceId);
    throw error;
  } finally {
    blueIndex.isConnecting = false;
  }
}

async function close() {
  if (blueIndex.printer) await bluetooth.closeBLEConnection(blueIndex.printer.deviceId);
  blueIndex.printer = undefined;
}

/** In a dialog of the page that is open by now: whoever watches the paper comes out must not miss it. */
function tellFailure(error: bluetooth.BluetoothError) {
  const reason = faultText(blueIndex.printer ? error : { errCode: 10006 });
  showTipModal(topPage.value!, `打印失败：${reason}`);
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
  try {
    await sendDataToDevice({ value, onceLength: printer.longestWrite ?? Infinity, write });
  } catch (error) {
    if (hasBegun || printer.longestWrite) throw error;
    // A browser doesn't tell how much a connection takes. One that refuses the very first slice may take a short one.
    await sendDataToDevice({ value, onceLength: bluetooth.SHORTEST_WRITE, write });
    printer.longestWrite = bluetooth.SHORTEST_WRITE;
  }
}

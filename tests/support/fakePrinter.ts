/** An emulated Bluetooth label printer that keeps what is written to it. */
import type { Page } from '@playwright/test';
import { readCpcl } from '../../src/utils/bluePrintUtils/testing/readCpcl';

const uuid = (short: string) => `0000${short}-0000-1000-8000-00805f9b34fb`;
const address = '09:09:09:09:09:09';
const REFUSED = 0x80;
const NOT_REACHED = 0x08;

export type FakePrinter = Awaited<ReturnType<typeof fakePrinter>>;

/** Has to stand before the page asks for Bluetooth. */
export async function fakePrinter(page: Page, name = 'LabelPrinter') {
  const browser = await page.context().browser()!.newBrowserCDPSession();
  const prompts = await page.context().newCDPSession(page);
  const emulate = (method: string, values: object = {}): Promise<any> =>
    browser.send(`BluetoothEmulation.${method}` as 'BluetoothEmulation.enable', values as any);

  /** When the printer has vanished or the test has ended, nobody waits for an answer any more. */
  const answer = (method: string, values: object) => void emulate(method, values).catch(() => undefined);

  const slices: Buffer[] = [];
  const printer = {
    slices,
    /** What the printer does with the slice that comes next. */
    takes: (_slice: Buffer) => true,
    /** Until then it keeps its answers back. */
    isReady: Promise.resolve(),
    /** Connected with another phone, or gone. */
    isBusy: false,
    /** How often it was connected with. */
    connections: 0,
    /** The pages printed since the last look. */
    paper: () => readCpcl(Buffer.concat(slices.splice(0))),
    async comeNear() {
      const knownServiceUuids = [uuid('ff00')];
      await emulate('simulatePreconnectedPeripheral', { address, name, manufacturerData: [], knownServiceUuids });
      const { serviceId } = await emulate('addService', { address, serviceUuid: uuid('ff00') });
      const add = (characteristic: string, properties: object) =>
        emulate('addCharacteristic', { serviceId, characteristicUuid: uuid(characteristic), properties });
      await add('ff01', { notify: true, read: true });
      await add('ff02', { write: true, writeWithoutResponse: true });
    },
    vanish: () => emulate('simulateGATTDisconnection', { address }),
    stop: () => emulate('disable'),
  };

  await emulate('enable', { state: 'powered-on', leSupported: true });
  await printer.comeNear();
  browser.on('BluetoothEmulation.gattOperationReceived', ({ type }) => {
    if (type === 'connection') printer.connections++;
    answer('simulateGATTOperationResponse', { address, type, code: printer.isBusy ? NOT_REACHED : 0 });
  });
  browser.on('BluetoothEmulation.characteristicOperationReceived', async operation => {
    const { characteristicId, type, data = '', writeType } = operation;
    const slice = Buffer.from(data, 'base64');
    const isTaken = type !== 'write' || printer.takes(slice);
    if (type === 'write' && isTaken) slices.push(slice);
    await printer.isReady;
    if (writeType === 'write-without-response') return;
    answer('simulateCharacteristicOperationResponse', { characteristicId, type, code: isTaken ? 0 : REFUSED });
  });

  // The browser's chooser is told twice of each prompt; answering twice would end the browser.
  const answered = new Set<string>();
  await prompts.send('DeviceAccess.enable');
  prompts.on('DeviceAccess.deviceRequestPrompted', ({ id, devices }) => {
    const [device] = devices;
    if (!device || answered.has(id)) return;
    answered.add(id);
    void prompts.send('DeviceAccess.selectPrompt', { id, deviceId: device.id });
  });
  return printer;
}

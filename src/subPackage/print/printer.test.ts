/*
 * Runs the printer's connection and its print queue against a made-up phone. The Bluetooth plugin
 * is replaced, and `phone` both steers how it behaves and records connections, writes and
 * messages. `blueIndex` is one object for the whole file, so each test starts by forgetting the
 * printer, and whoever calls `hold` must also call `release`. Fake timers get the tests past the
 * pause after a print and past writes that are never answered.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

/**
 * Hoisted, because the mock factories below run before ordinary constants of this file exist.
 */
const phone = vi.hoisted(() => ({
  mtu: 512,
  services: [] as { uuid: string; characteristics: { uuid: string; properties: object }[] }[],
  written: [] as { how: string; to: string; length: number }[],
  answers: true,
  obstacle: '',
  /** Devices that are switched off. */
  off: [] as string[],
  connected: new Set<string>(),
  connections: [] as string[],
  // Each new connection puts its own function here, which drops the device and tells the app of
  // the loss.
  vanish: () => {},
  told: [] as string[],
}));
// Dialogs and toasts end up in the same list, so a test sees every message in order.
vi.mock('@/utils/pageFeedback', () => ({ showTipModal: (_: unknown, text: string) => phone.told.push(text) }));
vi.mock('@/platform/feedback', () => ({ toast: (text: string) => phone.told.push(text) }));
vi.mock('@capacitor/core', () => ({ Capacitor: { isNativePlatform: () => true } }));
vi.mock('@capacitor-community/bluetooth-le', () => {
  const write = (how: string) => async (_: string, service: string, characteristic: string, value: DataView) => {
    // Recorded before it may hang, so a test can see a slice that never gets its answer.
    phone.written.push({ how, to: `${service} ${characteristic}`, length: value.byteLength });
    if (!phone.answers) await new Promise(() => {});
  };
  const done = async () => undefined;
  return {
    BleClient: {
      getDevices: done,
      disableQueue: done,
      isEnabled: async () => true,
      disconnect: async (id: string) => void phone.connected.delete(id),
      async initialize() {
        if (phone.obstacle) throw new Error(phone.obstacle);
      },
      async connect(id: string, lost: () => void) {
        if (phone.connected.has(id)) return;
        // Noted before a switched-off device lets the call hang: failed attempts are counted too.
        phone.connections.push(id);
        if (phone.off.includes(id)) await new Promise(() => {});
        phone.connected.add(id);
        phone.vanish = () => {
          phone.connected.delete(id);
          lost();
        };
      },
      getServices: async () => phone.services,
      getMtu: async () => phone.mtu,
      write: write('write'),
      writeWithoutResponse: write('writeWithoutResponse'),
    },
  };
});

const { blueIndex } = await import('./blueIndex');
const { storage } = await import('@/platform/storage');

/**
 * `service('a', ['a1', 'write'])` has one characteristic `a1` with the properties `{ write: true
 * }`.
 */
const service = (uuid: string, ...characteristics: [uuid: string, ...properties: string[]][]) => ({
  uuid,
  characteristics: characteristics.map(([id, ...names]) => ({
    uuid: id,
    properties: Object.fromEntries(names.map(name => [name, true])),
  })),
});
/** Where every device keeps its name. */
const general = service('00001800-0000-1000-8000-00805f9b34fb', ['name', 'read', 'write']);

beforeEach(async () => {
  // Also removes the remembered printer, which a later `hold` would otherwise seek. It comes
  // first, so that the lists are emptied after it.
  await blueIndex.closeBLEConnection();
  phone.written.length = 0;
  phone.answers = true;
  phone.told.length = phone.connections.length = phone.off.length = 0;
});
afterEach(() => void vi.useRealTimers());

test('a printer is known by its first characteristics, wherever they lie', async () => {
  // The general service comes first and can be read and written, yet it must be passed over for
  // `b1` and `c1`.
  phone.services = [
    general,
    service('a', ['a1', 'notify']),
    service('b', ['b1', 'write']),
    service('c', ['c1', 'read']),
  ];
  await blueIndex.createBLEConnection({ deviceId: '1', name: '一号' });
  expect(storage.get('aleradyConnectBLEInformationSet')).toEqual({
    name: '一号',
    deviceId: '1',
    writeCharaterId: 'b1',
    writeServiceId: 'b',
    notifyCharaterId: 'a1',
    notifyServiceId: 'a',
    readCharaterId: 'c1',
    readServiceId: 'c',
  });
});

test('a device that can only be read is no printer and leaves the last one remembered', async () => {
  phone.services = [service('a', ['a1', 'write'])];
  await blueIndex.createBLEConnection({ deviceId: '1' });
  phone.services = [general, service('a', ['a1', 'read', 'notify'])];
  await expect(blueIndex.createBLEConnection({ deviceId: '2' })).rejects.toMatchObject({ errCode: 10005 });
  // The old connection is closed before the new device is tried, but the record in storage is
  // replaced only after a success.
  expect(blueIndex.printer).toBeUndefined();
  expect(storage.get('aleradyConnectBLEInformationSet').deviceId).toBe('1');
});

// 300 bytes make 180 + 120 where the connection allows more than a slice. With an MTU of 103,
// three bytes go to the protocol, which leaves 100 for each write.
test.each([
  { mtu: 512, property: 'write', lengths: [180, 120] },
  { mtu: 103, property: 'writeWithoutResponse', lengths: [100, 100, 100] },
])('a phone writes as much as the connection takes: $lengths', async ({ mtu, property, lengths }) => {
  vi.useFakeTimers();
  phone.mtu = mtu;
  phone.services = [service('a', ['a1', property])];
  await blueIndex.createBLEConnection({ deviceId: '1' });
  const printed = blueIndex.print('x'.repeat(300), 1, 'A1');
  // The print ends only after its pause of two seconds, so the clock must run before `printed` is
  // awaited.
  await vi.runAllTimersAsync();
  await printed;
  expect(phone.written).toEqual(lengths.map(length => ({ how: property, to: 'a a1', length })));
});

test('a print ends with a message when the printer goes away, even if the phone never ends the write', async () => {
  phone.services = [service('a', ['a1', 'write'])];
  await blueIndex.createBLEConnection({ deviceId: '1' });
  phone.answers = false;
  const printed = blueIndex.print('x'.repeat(300), 1, 'A1');
  // The printer has to vanish during the write: before it, the print would look for a connection
  // first.
  await vi.waitUntil(() => phone.written.length);
  phone.vanish();
  await printed;
  expect(phone.told).toEqual(['打印失败：当前连接已断开\nA1没有打印完']);
  // A failed print skips the pause, so its page is free again at once.
  expect(blueIndex).toMatchObject({ printer: undefined, pages: new Set() });
});

test('a print after one that got no answer begins on a new connection, without choosing the printer', async () => {
  vi.useFakeTimers();
  phone.services = [service('a', ['a1', 'write'])];
  await blueIndex.createBLEConnection({ deviceId: '1' });
  // With a holder besides the prints, the connection stays open after the last of them.
  await blueIndex.hold();
  phone.answers = false;
  // A1 has begun when it fails and the other two still wait, which gives the 2 in the message.
  const prints = ['A1', 'A2', 'A3'].map(page => blueIndex.print('x', page, page));
  await vi.runAllTimersAsync();
  await Promise.all(prints);
  expect(phone.told).toEqual(['打印失败：系统上报异常\nA1没有打印完\n后面的 2 页也没有打印']);
  expect(phone.written).toHaveLength(1);

  phone.answers = true;
  // The failure has put a fresh promise at the end of the queue, otherwise A4 would fail along
  // with A1.
  void blueIndex.print('x', 'next', 'A4');
  await vi.runAllTimersAsync();
  // The second connection was made right after the failure, and A4 needed no third.
  expect(phone.connections).toEqual(['1', '1']);
  expect(phone.written).toHaveLength(2);
  await blueIndex.release();
});

test('labels tapped one after another are all printed, each once', async () => {
  phone.services = [service('a', ['a1', 'write'])];
  await blueIndex.createBLEConnection({ deviceId: '1' });
  vi.useFakeTimers();
  for (let label = 1; label <= 30; label++)
    for (let tap = 0; tap < 2; tap++) void blueIndex.print('x'.repeat(label), label, `A${label}`);
  await vi.runAllTimersAsync();
  expect(phone.written.map(({ length }) => length)).toEqual(Array.from({ length: 30 }, (_, i) => i + 1));
});

test('another printer can be chosen while the last one, switched off, is still sought', async () => {
  phone.services = [service('a', ['a1', 'write'])];
  await blueIndex.createBLEConnection({ deviceId: '1' });
  phone.vanish();
  phone.off.push('1');
  // Not awaited, since it hangs on the device that is switched off.
  const held = blueIndex.hold();
  await vi.waitUntil(() => phone.connections.length === 2);
  // Choosing '2' first breaks off the search for '1', whose turn would otherwise hold up this one.
  await blueIndex.createBLEConnection({ deviceId: '2' });
  expect(blueIndex.printer?.deviceId).toBe('2');
  await held;
  await blueIndex.release();
});

test.each([
  ['Permission denied.', '尚未进行蓝牙权限授权，请在设置中允许使用蓝牙'],
  ['BLE is not supported.', '当前设备或浏览器不支持蓝牙打印'],
  ['BLE is not available.', '请打开手机蓝牙！'],
])('says why there is no Bluetooth: %s', async (obstacle, text) => {
  phone.obstacle = obstacle;
  expect(await blueIndex.openBluetoothAdapter()).toBe(false);
  expect(phone.told).toEqual([text]);
  // `beforeEach` doesn't reset it, and the next test would meet the same obstacle.
  phone.obstacle = '';
});

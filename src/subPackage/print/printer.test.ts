import { beforeEach, expect, test, vi } from 'vitest';

const phone = vi.hoisted(() => ({
  mtu: 512,
  services: [] as { uuid: string; characteristics: { uuid: string; properties: object }[] }[],
  written: [] as { how: string; to: string; length: number }[],
  answers: true,
  vanish: () => {},
  told: [] as string[],
}));
vi.mock('@/utils/pageFeedback', () => ({ showTipModal: (_: unknown, text: string) => phone.told.push(text) }));
vi.mock('@capacitor/core', () => ({ Capacitor: { isNativePlatform: () => true } }));
vi.mock('@capacitor-community/bluetooth-le', () => {
  const write = (how: string) => async (_: string, service: string, characteristic: string, value: DataView) => {
    phone.written.push({ how, to: `${service} ${characteristic}`, length: value.byteLength });
    if (!phone.answers) await new Promise(() => {});
  };
  const done = async () => undefined;
  return {
    BleClient: {
      ...{ getDevices: done, disconnect: done },
      connect: async (_: string, lost: () => void) => void (phone.vanish = lost),
      getServices: async () => phone.services,
      getMtu: async () => phone.mtu,
      write: write('write'),
      writeWithoutResponse: write('writeWithoutResponse'),
    },
  };
});

const { blueIndex } = await import('./blueIndex');
const { storage } = await import('@/platform/storage');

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
  await blueIndex.closeBLEConnection();
  phone.written.length = 0;
  phone.answers = true;
});

test('a printer is known by its first characteristics, wherever they lie', async () => {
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
  expect(blueIndex.printer).toBeUndefined();
  expect(storage.get('aleradyConnectBLEInformationSet').deviceId).toBe('1');
});

test.each([
  { mtu: 512, property: 'write', lengths: [180, 120] },
  { mtu: 103, property: 'writeWithoutResponse', lengths: [100, 100, 100] },
])('a phone writes as much as the connection takes: $lengths', async ({ mtu, property, lengths }) => {
  vi.useFakeTimers();
  phone.mtu = mtu;
  phone.services = [service('a', ['a1', property])];
  await blueIndex.createBLEConnection({ deviceId: '1' });
  const printed = blueIndex.print('x'.repeat(300));
  await vi.runAllTimersAsync();
  await printed;
  expect(phone.written).toEqual(lengths.map(length => ({ how: property, to: 'a a1', length })));
  vi.useRealTimers();
});

test('a print ends with a message when the printer goes away, even if the phone never ends the write', async () => {
  phone.services = [service('a', ['a1', 'write'])];
  await blueIndex.createBLEConnection({ deviceId: '1' });
  phone.answers = false;
  const printed = blueIndex.print('x'.repeat(300));
  await vi.waitUntil(() => phone.written.length);
  phone.vanish();
  await printed;
  expect(phone.told).toEqual(['打印失败：当前连接已断开']);
  expect(blueIndex).toMatchObject({ printer: undefined, isPrinting: false });
});

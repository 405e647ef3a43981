/** What the phone remembers of a printer. */
import { BluetoothError, type BleDevice, type BleService } from '@/platform/bluetooth';

export interface BLEInformationSet {
  name: string;
  deviceId: string;
  writeCharaterId: string;
  writeServiceId: string;
  notifyCharaterId: string;
  notifyServiceId: string;
  readCharaterId: string;
  readServiceId: string;
}

/** Every device has these: its name and the like, some of it writable. */
const isGeneral = ({ uuid }: BleService) => /^0000180[01]-/.test(uuid);

/** The characteristics by which a device is written to and read. Fails when it can't be written to. */
export function readPrinter({ deviceId, name }: BleDevice, services: BleService[]) {
  if (!services.length) throw new BluetoothError(10004);
  const all = services
    .filter(service => !isGeneral(service))
    .flatMap(({ uuid, characteristics }) =>
      characteristics.map(characteristic => ({ ...characteristic, service: uuid })),
    );
  const first = (property: 'write' | 'writeWithoutResponse' | 'notify' | 'read') =>
    all.find(({ properties }) => properties[property]);

  const write = first('write') ?? first('writeWithoutResponse');
  if (!write) throw new BluetoothError(10005);
  const [notify, read] = [first('notify'), first('read')];
  const record: BLEInformationSet = {
    name: name || deviceId,
    deviceId,
    writeCharaterId: write.uuid,
    writeServiceId: write.service,
    notifyCharaterId: notify?.uuid ?? '',
    notifyServiceId: notify?.service ?? '',
    readCharaterId: read?.uuid ?? '',
    readServiceId: read?.service ?? '',
  };
  return { record, answers: write.properties.write };
}

// @vitest-environment node
import { beforeAll, expect, test } from 'vitest';
import type { Row } from '../calls';
import { caller, signIn } from '../client';
import { createServer } from '../server';
import { day } from '../values';

const server = createServer({ isStrict: true });
const path = '/app/tms/tmsCarry';
let call: ReturnType<typeof caller>;
beforeAll(async () => {
  call = caller(server, (await signIn(server)).token);
});

/**
 * Saves an order and audits it straight away, so tests start from an audited one. The given fields
 * are spread last and may replace the date of today.
 */
async function carry(order: Row): Promise<string> {
  const { id } = await call(`${path}/save`, { tmsCarryJson: JSON.stringify({ dealDate: day(), ...order }) });
  await call(`${path}/ajaxAudit`, { ids: id });
  return id;
}

const goods = { id: 'wmsProduct20' };

test('a delivery that nobody took waits for a driver again when its arrival is taken back', async () => {
  const id = await carry({ despatchType: 109, tmsCarryDetailList: [{ goods, carryNum: 1 }] });
  // Asks the server anew on each call, so the same question can be put before and after a change
  // of state.
  const isOffered = async () => (await call(`${path}/findListForTake`)).data.some((each: Row) => each.id === id);
  const reach = (logisticsStatus: string) => call(`${path}/updateLogisticsStatusById`, { ids: id, logisticsStatus });
  await reach('4');
  expect(await isOffered()).toBe(false);
  await reach('2');
  expect(await isOffered()).toBe(true);
});

test('freight counts goods that are weighed in grams as such', async () => {
  const sent = { type: '0', name: '轻', productType: { id: 'wmsProductType1' }, unitType: '1' };
  const product = { ...sent, weight: '800', weightUnit: '1' };
  const { id } = await call('/app/wms/wmsProduct/save', { wmsProductJson: JSON.stringify(product) });
  // The index 0 points at the only entry of the address list that is sent along with these lines.
  const lines = [{ goods: { id }, carryNum: 5, addressIndex: 0 }];
  await carry({ despatchType: 109, tmsCarryAddressDetailList: [{}], tmsCarryDetailList: lines });
  const report = '/app/tms/tmsCarryAddressDetail/getDataForTmsCarryAddressDetailReport';
  // Five pieces of 800 grams make 4000 grams, shown as 4KG. The check reads the first row, so the
  // order just saved has to head the report.
  expect((await call(report)).data[0].carryWeightDetailShow).toBe('4KG');
});

test.each([
  [107, '自提单'],
  [108, '装柜单'],
  [109, '配送单'],
])('a carry order of kind %i is called %s', async (despatchType, name) => {
  // The order comes back audited already, so the call below is a second audit, and its message has
  // to begin with the name of the kind.
  const id = await carry({ despatchType, tmsCarryDetailList: [{ goods, carryNum: 1 }] });
  expect((await call(`${path}/ajaxAudit`, { ids: id })).msg).toMatch(new RegExp(`^${name}“`));
});

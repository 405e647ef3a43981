/*
 * Checks that the app copes with replies that mean the same but are written differently, or that
 * lack their empty lists. For the first, a record is opened and saved twice, once from the plain
 * replies and once after otherwise() has rewritten them, and both saved records have to be equal.
 * The other tests add or replace entries in a reply and use the page that shows them.
 */
import type { Page } from '@playwright/test';
import { isCodeName, isNumberName } from '../src/records/fieldNames';
import { erp } from './support/erp';
import { expect, signIn, test } from './support/app';

/** The same reply, as another server may write it. */
function otherwise(name: string, value: unknown) {
  // JSON.parse calls this for each name and value. Here a code such as '0' turns into the number
  // 0.
  if (isCodeName(name) && /^\d$/.test(String(value))) return Number(value);
  // 5 becomes '5.00', 2.5 becomes '2.500', and 0 becomes '0E-8', which still reads as zero.
  if (typeof value === 'number' && isNumberName(name)) return value ? `${value}${value % 1 ? '' : '.'}00` : '0E-8';
  if (/^\d{4}-\d\d-\d\d$/.test(String(value))) return `${value} 00:00:00`;
  // null keeps the field in the reply, whereas undefined would make JSON.parse drop it.
  return value === '' || (Array.isArray(value) && !value.length) ? null : value;
}

/** What a form sends of a record that nobody has changed. */
async function saved(page: Page, form: string) {
  // Two addresses that differ only after the # share one document. Going through an empty page
  // loads the app anew, so nothing from an earlier call is left in its memory.
  await page.goto('about:blank');
  await page.goto(`/#${form}`);
  const save = page.waitForRequest(/\/save$/);
  await page.getByRole('button', { name: '提交', exact: true }).click();
  const fields = Object.values((await save).postDataJSON()) as string[];
  const record = fields.find(text => text.startsWith('{'))!;
  // Returning undefined removes the field, so empty, null and absent count as the same.
  return JSON.parse(record, (_, value) => (value === '' || value === null ? undefined : value));
}

const customers = '/subPackageB/crmCustomer/crmCustomerForm';
const returns = '/subPackageC/wmsPurchase/wmsPurchaseCancel/wmsPurchaseCancelForm';
for (const [name, form, list, fields] of [
  ['customer', customers, '/crm/crmCustomer/getListData', { status: '0' }],
  ['purchase return', returns, '/wms/wmsPurchaseCancel/listData', { 'page.pageStatus': '0' }],
] as const)
  test(`an unchanged ${name} is saved as it was, whether codes are numbers, numbers are texts, or nothing is null`, async ({
    page,
  }) => {
    await signIn(page);
    // Code 0 comes from here and not from the server, so the first save cannot alter the record
    // that the second one is compared with.
    await page.route(/\/save$/, route => route.fulfill({ json: { code: 0 } }));
    const { data } = await (await erp(page))(list, { pageSize: 1, pageNo: 1, ...fields });
    const address = `${form}?id=${data[0].id}&type=0`;
    const plain = await saved(page, address);
    // The route that was added last is asked first, so save is left out of the pattern; otherwise
    // it would be fetched from the server after all.
    await page.route(/\/ERP\/.+\/(?!save$)\w+$/, async route => {
      const reply = await route.fetch();
      await route.fulfill({ response: reply, json: JSON.parse(await reply.text(), otherwise) });
    });
    expect(await saved(page, address)).toEqual(plain);
  });

test('a type of goods that comes without its empty list hides no other goods', async ({ page }) => {
  await signIn(page);
  await page.route('**/wmsProduct/getList', async route => {
    const reply = await (await route.fetch()).json();
    // The type without a list comes first, so a stumble over it would hide the goods behind it.
    await route.fulfill({ json: { ...reply, list: [{ productType: { id: 'empty', name: '新品' } }, ...reply.list] } });
  });
  await page.goto('/#/subPackage/crmQuote/index/crmQuoteForm');
  await expect(page.getByRole('listitem').getByRole('checkbox').first()).toBeVisible();
});

test('a document that comes without its empty list of lines unfolds, and nothing of it is taken', async ({ page }) => {
  await signIn(page);
  // The document has no field for its lines at all.
  const data = [{ id: '1', no: 'BJ1', customer: { id: '2' } }];
  await page.route('**/crmQuote/selectDataList', route => route.fulfill({ json: { code: 1, count: 1, data } }));
  await page.goto('/#/subPackage/salesManagement/omContract/reportOrder/reportOrderList');
  await page.getByRole('button', { name: 'BJ1' }).click();
  await page.getByRole('button', { name: '确定', exact: true }).click();
  await expect(page.getByText('请选择报价明细')).toBeVisible();
});

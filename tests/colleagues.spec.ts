/*
 * Checks when a user is asked before saving over what a colleague has done meanwhile. Each case
 * prepares a record through `erp` and returns a `Begun`: the id to open and the colleague's deed,
 * still to be done. The loop opens the form, waits until it is loaded, runs `act` and submits.
 * Changes to the order, product or customer itself raise the question; changes around the record,
 * such as its supplier or another report, don't.
 */
import { day } from '../sample-erp/values';
import { expect, signIn, test } from './support/app';
import { erp, type Ask } from './support/erp';

type Row = Record<string, any>;

const all = { pageNo: 1, pageSize: 1000 };
/**
 * `status` counts before `auditStatus`, and a record with neither is open. So `{}` and `{ status:
 * '未审核', auditStatus: '1' }` pass, but `{ auditStatus: '1' }` doesn't.
 */
const isOpen = ({ auditStatus = '0', status = auditStatus }: Row) => ['0', '未审核'].includes(status);

/** A record whose form is open, and what a colleague does meanwhile. */
type Begun = { id: string; act: () => Promise<unknown> };

/** One of the records that can still be changed, of which a colleague saves some fields. */
const savedWith =
  (more: object, path: string, field: string, list: string, query: object = {}) =>
  async (ask: Ask): Promise<Begun> => {
    const reply = await ask(list, { ...all, ...query });
    // The lists answer under `data` or `list`. Without an open record the destructuring throws,
    // and the test fails here.
    const { id } = (reply.data ?? reply.list).find(isOpen);
    return { id, act: () => ask(`${path}/save`, { [field]: JSON.stringify({ id, ...more }) }) };
  };
const withFile = { files: '|报价.pdf;/upload/quote.pdf' };

/** Two reports on one step, of which a colleague audits the other. */
async function reported(ask: Ask): Promise<Begun> {
  const { data: steps } = await ask('/mes/mesWork/selectTechnologyDetailListData', all);
  // Takes a step further on than the second; its report then gets `arrangeNum` 1 in its detail
  // line.
  const includeIds = steps.find(({ arrangeNum }: Row) => arrangeNum > 2).id;
  const { data: draft } = await ask('/mes/mesWorkIn/form', { includeIds, jumpPageType: '1' });
  const { data: people } = await ask('/mes/mesWork/getListForHrEmployeeTable', all);
  const { data: machines } = await ask('/mes/mesWorkIn/getListForWmsEquipmentTable', all);
  const [batch] = draft.mesWorkInProcessBatchList;
  const report = {
    ...draft,
    billDate: day(),
    mesWorkInProcessBatchList: [{ ...batch, hrEmployee: people[0], wmsEquipment: machines[0] }],
    mesWorkInDetailList: [{ ...draft.mesWorkInDetailList[0], arrangeNum: 1 }],
  };
  const save = () => ask('/mes/mesWorkIn/save', { jsonStr: JSON.stringify(report) });
  // The same report is saved twice, one after the other, which gives two records: the first is
  // opened, the second is audited by the colleague.
  const [{ id }, other] = [await save(), await save()];
  return { id, act: () => ask('/mes/mesWorkIn/ajaxAudit', { ids: other.id }) };
}

/** A product that can still be changed, of which a colleague names a supplier anew. */
async function supplied(ask: Ask): Promise<Begun> {
  const { data: products } = await ask('/wms/wmsStock/wmsStockByProduct', { ...all, type: '0' });
  const { id, wmsSupplierList } = products.find(isOpen);
  const [supplier] = wmsSupplierList;
  const wmsSupplierJson = JSON.stringify({ id: supplier.id, name: '海纳油墨' });
  // An audited supplier is reopened at once, before the user's form loads, so that `act` later
  // makes just the change under test.
  if (!isOpen(supplier)) await ask('/wms/wmsSupplier/ajaxRevoke', { ids: supplier.id });
  return { id, act: () => ask('/wms/wmsSupplier/save', { wmsSupplierJson }) };
}

const cases: [string, 'is asked' | 'is not asked', string, (ask: Ask) => Promise<Begun>][] = [
  [
    'adds an attachment to the order',
    'is asked',
    '/subPackage/salesManagement/omContract/omContractForm?type=0',
    savedWith(withFile, '/om/omContract', 'omContractJson', '/om/omContract/getList'),
  ],
  [
    'adds an attachment to the product',
    'is asked',
    '/subPackageB/wmsProduct/wmsProductForm?type=0',
    savedWith(withFile, '/wms/wmsProduct', 'wmsProductJson', '/wms/wmsStock/wmsStockByProduct', { type: '0' }),
  ],
  [
    "changes the phone of the customer's contact",
    'is asked',
    '/subPackageB/crmCustomer/crmCustomerForm?type=0',
    savedWith(
      { crmContacter: { id: 'crmContacter1', name: '林小姐', mobile: '13700000000' } },
      '/crm/crmCustomer',
      'crmCustomerJson',
      '/crm/crmCustomer/getListData',
    ),
  ],
  [
    'fills the warehouse',
    'is not asked',
    '/subPackageB/wmsWarehouse/wmsWarehouseForm?type=0',
    savedWith({ usableCubic: '641' }, '/wms/wmsWarehouse', 'wmsWarehouseJson', '/wms/wmsWarehouse/listData'),
  ],
  ['names a supplier of the product anew', 'is not asked', '/subPackageB/wmsProduct/wmsProductForm?type=0', supplied],
  [
    'audits another report on the same step',
    'is not asked',
    '/subPackageC/mesOrderWork/mesOrderWorkForm?type=0',
    reported,
  ],
];

for (const [what, told, form, begin] of cases)
  test(`whose colleague ${what} meanwhile ${told} before he saves`, async ({ page }) => {
    await signIn(page);
    const { id, act } = await begin(await erp(page));
    // Set up before the page opens, or a quick reply would be missed. Forms load their record from
    // an address ending in `form` or `getById`.
    const loaded = page.waitForResponse(/\/(form|getById)$/);
    await page.goto(`/#${form}&id=${id}`);
    await loaded;
    // Until the record is there, nothing takes a tap.
    await page.locator('.tl-field-row').first().click({ trial: true });
    // Must fall between loading and submitting: any earlier, and the form would already hold the
    // colleague's version.
    await act();
    await page.getByRole('button', { name: '提交', exact: true }).click();
    const question = page.getByText('在您打开之后，别人修改并保存了这份资料。');
    // A saved form shows itself either by the 编辑 button of the view or by a message.
    const saved = page.getByRole('button', { name: '编辑', exact: true }).or(page.getByText('保存成功！'));
    await expect(told === 'is asked' ? question : saved).toBeVisible();
  });

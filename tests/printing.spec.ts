/*
 * Drives the print preview in a browser and compares what reaches a fake printer with the text
 * that the page rules expect. A test signs in, opens a preview for one or more ids, connects the
 * printer and prints. The server's reply, which the preview helper hands back, is then the source
 * of the expected text, so that no document is written out here. The fake printer is shared state:
 * a test reads and empties its slices, and changes its answers to bring about refusals, delays and
 * lost connections.
 */
import type { Page } from '@playwright/test';
import { expectedDocument, expectedLabel } from '../src/utils/bluePrintUtils/testing/pageRules';
import { expect, signIn, test as base } from './support/app';
import { erp } from './support/erp';
import { fakePrinter, type FakePrinter } from './support/fakePrinter';

/**
 * Playwright builds this fixture just for tests that name printer, and before their body runs, so
 * the fake is in place when signIn loads the page. What follows use() runs after the test, also
 * after a failed one.
 */
const test = base.extend<{ printer: FakePrinter }>({
  async printer({ page }, use) {
    const printer = await fakePrinter(page);
    await use(printer);
    await printer.stop();
  },
});

/**
 * A string name matches any part of the accessible name, so a button that also shows a device or
 * template is found by its fixed words. Hidden matches are dropped, since Playwright refuses to
 * act on a locator with two matches.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).filter({ visible: true });
/**
 * Anchored, because 打印 is also part of 打印设置, 打印模版 and 打印机设置.
 */
const print = (page: Page) => button(page, /^打印$/);
const expectBusy = (page: Page, isBusy: boolean, timeout?: number) =>
  expect(print(page)).toHaveAttribute('aria-busy', `${isBusy}`, { timeout });
const sheet = (page: Page) => page.getByRole('article', { name: '打印内容' });
const device = (page: Page) => button(page, '设备状态');

/** Opens the print preview and gives what the server sent for it. */
async function openPreview(page: Page, printType: string, billType: string, printUrl: string, id: string) {
  // The wait begins before the navigation; begun after it, a quick reply could be missed and the
  // test would hang.
  const reply = page.waitForResponse(response => response.url().includes(printUrl));
  // URLSearchParams writes a space as a plus sign, which decodeURIComponent would leave as it is.
  // A real plus is already %2B here, so the replacement touches spaces alone.
  const query = new URLSearchParams({ printType, billType, printUrl, id }).toString().replaceAll('+', '%20');
  await page.goto(`/#/subPackage/print/printTemplate/printView?${query}`);
  const { data } = await (await reply).json();
  await sheet(page).waitFor();
  return { records: data.dataMapList, rowLists: data.detailDataMapList, template: data.sysPrintSetting };
}

const openDeliveries = (page: Page, id = 'omOrder1') =>
  openPreview(page, 'document', '7', '/om/omOrder/printPreview', id);

async function connect(page: Page) {
  await device(page).click();
  await button(page, '选择设备').click();
  await page.getByText('已连接设备').waitFor();
  await page.goBack();
  // The device button takes on the name of the printer once the preview knows of it; a print
  // tapped earlier might find no connection.
  await expect(device(page)).toHaveAccessibleName(/LabelPrinter/);
}

/**
 * The slices are joined before they are decoded, because a character of two bytes in GBK may be
 * cut between two of them.
 */
const textOf = (slices: Buffer[]) => new TextDecoder('gbk').decode(Buffer.concat(slices));

test('the page in view is printed, with its copies', async ({ page, printer }) => {
  await signIn(page);
  const reply = await openDeliveries(page, 'omOrder1,omOrder2,omOrder3');
  await expect(sheet(page)).toContainText('备注：按样品验收，"缺件"三日内补发\n送货前一天电话联系');
  await connect(page);
  await button(page, '增加').click();
  // Page 3 is index 2, both in the records and for expectedDocument. The tap on 增加 before it made
  // one copy into two.
  await page.getByRole('button', { name: '3', exact: true }).click();
  await expect(sheet(page)).toContainText(reply.records[2].no);
  await print(page).click();
  const expected = expectedDocument(reply, 2, { width: 100, copies: 2 });
  await expect.poll(() => textOf(printer.slices)).toBe(expected);
});

test('one of 200 labels is printed once, however often the button is tapped', async ({ page, printer }) => {
  await signIn(page);
  // The 200 ids repeat 20 records: index 0 gives wmsBarcode1, index 19 gives wmsBarcode20 and
  // index 20 gives wmsBarcode1 again.
  const ids = Array.from({ length: 200 }, (_, i) => `wmsBarcode${(i % 20) + 1}`);
  const reply = await openPreview(page, 'barCode', '89', '/wms/wmsBarcode/printBarcode', JSON.stringify(ids));
  await expect(page.getByText('1 / 200')).toBeVisible();
  await connect(page);
  await page.getByRole('button', { name: '4', exact: true }).click();
  // click() would wait until the button can be used, while dispatchEvent sends the event at once,
  // so the second and third tap arrive even if the button is blocked by then.
  for (let tap = 0; tap < 3; tap++) await print(page).dispatchEvent('click');
  // Busy is awaited first, as the button is also idle before a print begins. Once it is idle again
  // the text is final and needs no polling; a second label would make it longer.
  await expectBusy(page, true);
  await expectBusy(page, false);
  expect(textOf(printer.slices)).toBe(expectedLabel(reply, 3, { width: 70, copies: 1 }));
});

test('a refused slice ends the print with a message, and the next print is whole', async ({ page, printer }) => {
  await signIn(page);
  await openDeliveries(page);
  await connect(page);
  // Asked with 0 to 9 slices taken it says yes, and with 10 it says no, so the eleventh slice is
  // refused.
  printer.takes = () => printer.slices.length < 10;
  await print(page).click();
  await page.getByRole('dialog').getByText('打印失败：系统上报异常').waitFor();
  await button(page, '确定').click();
  // splice(0) gives the ten slices and empties the list in one go, so that the second print is
  // judged by itself.
  expect(printer.slices.splice(0)).toHaveLength(10);
  printer.takes = () => true;
  await print(page).click();
  await expectBusy(page, true);
  await expectBusy(page, false);
  expect(printer.paper()).toHaveLength(1);
});

test('a printer in use elsewhere can be connected later, and again after it vanished', async ({ page, printer }) => {
  await signIn(page);
  await openDeliveries(page);
  await device(page).click();
  printer.isBusy = true;
  await button(page, '选择设备').click();
  const problem = page.getByRole('dialog', { name: '设备连接失败' });
  await problem.getByRole('button', { name: '确定' }).click();
  printer.isBusy = false;
  // The device is now offered under its name, so the second attempt does not go through 选择设备.
  await button(page, 'LabelPrinter').click();
  await page.getByText('已连接设备').waitFor();
  await page.goBack();

  await printer.vanish();
  await expect(device(page)).toHaveAccessibleName(/未连接/);
  await print(page).click();
  await page.getByRole('dialog').getByText('请连接打印机!!!').waitFor();
  await button(page, '确定').click();
  await printer.comeNear();
  // No visit to the device page comes before this tap: the print itself has to connect again to
  // the printer that came back.
  await print(page).click();
  // The print is awaited by its last command, because the sheet can be counted only when all of it
  // has arrived.
  await expect.poll(() => textOf(printer.slices)).toMatch(/PRINT\r\n$/);
  expect(printer.paper()).toHaveLength(1);
});

test('a connection that takes 100 bytes at a time gets as many', async ({ page, printer }) => {
  await signIn(page);
  await openDeliveries(page);
  await connect(page);
  const refused: number[] = [];
  // push gives the new length of the list, which is at least 1, so the negation notes the size and
  // refuses the slice in one expression.
  printer.takes = ({ length }) => length <= 100 || !refused.push(length);
  for (let prints = 1; prints <= 2; prints++) {
    await print(page).click();
    await expectBusy(page, true);
    await expectBusy(page, false);
    expect(printer.paper()).toHaveLength(1);
  }
  // These are the refusals of both prints together: 180 and 140 bytes fail, and what follows fits
  // into 100. Had the second print started at 180 again, the list would be longer.
  expect(refused).toEqual([180, 140]);
});

test('a print goes on when the user leaves; the printer is free then, and known again later', async ({
  page,
  printer,
}) => {
  await signIn(page);
  await openDeliveries(page);
  await connect(page);
  // Not awaited here, as the promise resolves only on the disconnect that comes much later. It is
  // set up before the print, so that this disconnect can't be missed.
  const isFree = page.evaluate(async () => {
    const server = (globalThis as any).BluetoothRemoteGATTServer.prototype;
    const { disconnect } = server;
    await new Promise<void>(resolve => {
      // A plain function, not an arrow, since the original method needs the server object as its
      // this. It resolves after that call.
      server.disconnect = function () {
        disconnect.call(this);
        resolve();
      };
    });
  });
  let putPaperIn = () => {};
  // The executor of a Promise runs at once, so putPaperIn is the real resolver before the print
  // starts. Until it is called, the print stays at its first slice, and the user leaves in the
  // middle of it.
  printer.isReady = new Promise(resolve => (putPaperIn = resolve));
  await print(page).click();
  await expect.poll(() => printer.slices.length).toBe(1);
  await page.goBack();
  await page.getByText('今日概况').waitFor();
  putPaperIn();
  await isFree;
  expect(printer.paper()).toHaveLength(1);

  await openDeliveries(page);
  await expect(device(page)).toHaveAccessibleName(/LabelPrinter/);
});

test('the receipt code is set before there is a document to print', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/subPackage/print/printSetting/printSetting');
  await button(page, '打印二维码').click();
  await page.getByRole('switch', { name: '电子小票二维码' }).click();
  // With no document open, the code is named after the field 单据编号 instead of a number.
  await expect(page.getByRole('img', { name: '二维码 单据编号' })).toBeVisible();
});

test('the receipt code and the offset reach the paper of every page', async ({ page, printer }) => {
  await signIn(page);
  const reply = await openDeliveries(page, 'omOrder1,omOrder2');
  await connect(page);
  await button(page, '打印设置').click();
  await button(page, '打印二维码').click();
  await page.getByRole('switch', { name: '电子小票二维码' }).click();
  await page.getByRole('textbox', { name: '描述' }).fill('扫码核对');
  await button(page, '确定').click();
  await button(page, '打印机设置').click();
  const offset = page.getByRole('spinbutton');
  // The order of the two rows matters: 12 is cut to the limit of 10, and the lone minus sign then
  // falls back to that 10.0.
  for (const [typed, flaw] of [
    ['12', '只能是-10到10，已改为10'],
    ['-', '只能填数字'],
  ] as const) {
    await offset.fill(typed);
    await button(page, '确定').click();
    await expect(page.getByText(`水平偏移(mm)${flaw}`)).toBeVisible();
    await expect(offset).toBeFocused();
    await expect(offset).toHaveValue('10.0');
  }
  // Who counts on from there has seen it.
  await offset.fill('12');
  // The typed 12 becomes 10 and one step down makes it 9.9, so 确定 goes through without the message
  // seen above.
  await button(page, '减少').click();
  await button(page, '确定').click();
  await button(page, '打印机设置').click();
  await expect(offset).toHaveValue('9.9');
  await offset.fill('-2.5');
  await button(page, '确定').click();
  await page.getByRole('heading', { name: '打印设置' }).waitFor();
  await page.goBack();
  await page.getByRole('button', { name: '2', exact: true }).click();
  await expect(sheet(page).getByRole('img', { name: '二维码 ' + reply.records[1].no })).toBeVisible();
  await print(page).click();
  const paper = { width: 100, copies: 1, offset: -2.5, qrText: reply.records[1].no, qrDescription: '扫码核对' };
  await expect.poll(() => textOf(printer.slices)).toBe(expectedDocument(reply, 1, paper));

  // Cleared in place, so that the next comparison sees the second print alone.
  printer.slices.length = 0;
  await page.goBack();
  await openDeliveries(page);
  // Neither the printer nor the settings were touched since the last print, so this one shows that
  // both outlast the preview. Order 1 is the first record of the earlier reply, hence index 0.
  await print(page).click();
  const first = { ...paper, qrText: reply.records[0].no };
  await expect.poll(() => textOf(printer.slices)).toBe(expectedDocument(reply, 0, first));
});

test('a template made default is the one in use, now and the next time', async ({ page }) => {
  await signIn(page);
  await openDeliveries(page, 'omOrder1,omOrder2');
  await page.getByRole('button', { name: '2', exact: true }).click();
  await button(page, '打印模版').click();
  await button(page, '设为默认').click();
  await expect(button(page, '打印模版')).toHaveAccessibleName(/简/);
  // The new default starts the preview again from its first page, though the second was in view.
  await expect(page.getByText('1 / 2')).toBeVisible();
  await expect(sheet(page)).not.toContainText('收货人');
  await page.reload();
  await expect(button(page, '打印模版')).toHaveAccessibleName(/简/);

  // A colleague has made the other one the default.
  const ask = await erp(page);
  // These requests go past the page, which therefore learns nothing of the new default by itself.
  const { data } = await ask('/sys/getPrintTemplateList', { billType: '7' });
  const other = data.find(({ name }: { name: string }) => !name.includes('简'));
  await ask('/sys/configDefaultPrint', { printId: other.id });
  await button(page, '打印模版').click();
  await button(page, '使用').click();
  await expect(button(page, '打印模版')).not.toHaveAccessibleName(/简/);
});

// This test does not ask for the printer fixture, so no fake is set up on its page.
test('without Bluetooth the page still shows what it would print', async ({ page }) => {
  await signIn(page);
  await openDeliveries(page);
  await expect(page.getByText('请打开手机蓝牙！')).toBeVisible();
  await print(page).click();
  await expect(page.getByText('请连接打印机!!!')).toBeVisible();
});

test('templates or records that did not load are asked for again, and are not called missing', async ({ page }) => {
  await signIn(page);
  const failed = page.getByRole('alert').filter({ visible: true, hasText: '加载失败' });
  const again = button(page, '重新加载');
  await page.route('**/getPrintTemplateList*', route => route.abort());
  // openPreview is no use here: it waits for a sheet, which can't appear while the template list
  // fails.
  await page.goto(
    '/#/subPackage/print/printTemplate/printView?printType=document&billType=7&printUrl=/om/omOrder/printPreview&id=omOrder1',
  );
  await expect(failed).toBeVisible();
  await button(page, '打印模版').click();
  await expect(failed).toBeVisible();
  await page.unroute('**/getPrintTemplateList*');
  await again.click();
  await button(page, '预览').first().waitFor();
  await page.goBack();

  // Only the next request for records fails. The first retry therefore gets the template but no
  // records, and the second retry gets the records too.
  await page.route('**/printPreview', route => route.abort(), { times: 1 });
  await again.click();
  await expect(button(page, '打印模版')).not.toHaveAccessibleName(/请选择/);
  await again.click();
  await expect(sheet(page)).toContainText('收货人');
});

/*
 * Takes transport orders, pick-ups, containers and cars through the app as their users would,
 * against a server that remembers what is saved. The helpers at the top handle the recurring
 * controls: sheets to choose from, record fields, adding goods, and ticking an order to report a
 * step. The tests mostly call start first, since the pages need the words that Home fetches. Where
 * the content of a request matters, the test begins waiting for it before the click that sends it
 * and then reads the form fields from its body. Order numbers are read from the page and used to
 * find the cards again.
 */
import type { Page } from '@playwright/test';
import { day } from '../sample-erp/values';
import { expect, isInReach, signIn, test } from './support/app';
import { erp } from './support/erp';

const folder = '/#/subPackageD';
/**
 * The uploads of these tests all send these same bytes; the files differ in name only.
 */
const picture = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * Counts through the whole page and not per address: with two goods at the first address, the
 * goods of the second have index 2.
 */
const quantity = (page: Page, line: number) => page.getByLabel('商品数量').nth(line);
const card = (page: Page, no: string) => page.getByRole('listitem').filter({ hasText: no });

/** Home fetches the words for all codes. */
async function start(page: Page) {
  await signIn(page);
  // This key is taken as the sign that the words have arrived. Leaving Home earlier could cut the
  // fetch short.
  await page.waitForFunction(() => localStorage.getItem('car_able'));
}

async function choose(page: Page, field: string, answer: string) {
  await page.getByRole('button', { name: field }).click();
  const sheet = page.getByRole('dialog', { name: field });
  await sheet.getByText(answer, { exact: true }).click();
  await sheet.getByText('确定').click();
  // The next step must wait until the sheet is gone, or it could still cover the field that is
  // clicked next.
  await expect(sheet).toBeHidden();
}

/** Types into a field that offers records, and takes the first. */
async function find(page: Page, field: string, text = '') {
  await page.getByRole('combobox', { name: field }).fill(text);
  // Options from before the typing may still be listed, so only one that contains the text is
  // taken.
  await page.getByRole('option').filter({ hasText: text }).first().click();
}

/**
 * `unit` is the index of the address whose button is pressed, and `places` are the positions of
 * the goods to tick, both counted from 0.
 */
async function addGoods(page: Page, unit: number, ...places: number[]) {
  await button(page, '添加商品').nth(unit).click();
  for (const place of places) await page.getByRole('checkbox').nth(place).click();
  await button(page, '下一步').click();
}

/**
 * Confirms the sheet with the value it opens on, without choosing a day.
 */
async function today(page: Page, field: string) {
  await page.getByRole('button', { name: field }).click();
  const sheet = page.getByRole('dialog', { name: field });
  await sheet.getByText('确定').click();
  await expect(sheet).toBeHidden();
}

/** Ticks an order and reports a step of it. */
async function step(page: Page, no: string, name: string) {
  // The long press ticks the card; a plain click would open the order.
  await card(page, no).click({ delay: 1200 });
  await button(page, '状态变更').click();
  await page.getByRole('menuitem', { name, exact: true }).click();
}

test('a delivery to two places is written, audited, and reported by its driver up to the end', async ({ page }) => {
  await start(page);
  await page.goto(`${folder}/tmsCarry/carryList`);
  await button(page, '新增').click();
  await choose(page, '运输类型', '送货');
  await find(page, '运输地区', '珠三角');
  await find(page, '车辆名称');
  await find(page, '司机');
  await choose(page, '计费方式', '按重量');
  await button(page, '+地址信息').click();
  // Two goods for the first address and one for the second give three quantity fields, 0 to 2. The
  // test fills the first and the last.
  await addGoods(page, 0, 0, 1);
  await addGoods(page, 1, 0);
  await quantity(page, 0).fill('3');
  await quantity(page, 2).fill('4.5');
  for (const [unit, fee] of [
    ['1', '10.1'],
    ['2', '2.2'],
  ]) {
    await button(page, `编辑地址信息${unit}`).click();
    await today(page, '预计到达时间');
    await page.getByLabel('详细地址').fill(`莲下镇 ${unit} 号`);
    await page.getByLabel('收货人').fill('林先生');
    await page.getByLabel('运输费').fill(fee!);
    await button(page, '确定').click();
  }
  // The total is the sum of the two fees: 10.1 + 2.2 = 12.3. The page of the saved order must show
  // the same.
  await expect(page.getByRole('group', { name: '运输总费用' })).toHaveText('12.3');
  await button(page, '提交').click();
  await expect(page.getByRole('heading', { name: '配送单详情' })).toBeVisible();
  // The heading may contain more than the number, so only YD and its digits are kept. They find
  // the order's card in the list later.
  const no = (await page.getByRole('heading', { name: /^YD/ }).textContent())!.match(/YD\d+/)![0];
  await expect(page.getByRole('group', { name: '总运输费' })).toHaveText('12.3');
  // The driver sees where he goes, and to whom.
  await expect(page.getByText('莲下镇 2 号')).toBeVisible();
  await expect(page.getByText('林先生')).toHaveCount(2);

  await button(page, '编辑').click();
  // The quantity 4.5 went to the server and came back, so fractions survive a save.
  await expect(quantity(page, 2)).toHaveValue('4.5');
  await quantity(page, 2).fill('5');
  await button(page, '提交').click();
  await button(page, '审核').click();
  await button(page, '确定').click();
  await expect(page.getByText('审核成功')).toBeVisible();
  await button(page, '确定').click();
  await expect(button(page, '反审')).toBeVisible();
  await button(page, '返回').click();

  // The road swallows the first report; it need not be written again.
  await page.route('**/updateLogisticsStatusById', route => route.abort(), { times: 1 });
  await step(page, no, '接单');
  // The name of the person who takes the order is filled in by the page, maybe after a moment; the
  // check repeats until it is there.
  await expect(page.getByRole('combobox', { name: '接单人' })).not.toHaveValue('');
  await page.getByLabel('位置').fill('澄海仓库');
  await button(page, '确定').click();
  await page.getByRole('dialog').filter({ hasText: '没有收到服务器的答复' }).getByRole('button').click();
  // 状态变更 is at hand without another press on the card, so the tick has outlived the failed report.
  await button(page, '状态变更').click();
  await page.getByRole('menuitem', { name: '接单', exact: true }).click();
  await expect(page.getByLabel('位置')).toHaveValue('澄海仓库');
  // Then the phone closes the app, and he reports this order together with another.
  await page.getByLabel('位置').fill('澄海仓库二楼');
  await page.goto(`${folder}/tmsCarry/carryList`);
  // The goto changes only the part after the #, which keeps the running app. The reload drops
  // whatever it held in memory, so the text checked below must have been stored.
  await page.reload();
  await card(page, no).click({ delay: 1200 });
  // After the long press the list is in ticking mode, and a plain tap adds the second order.
  await page.getByRole('listitem').nth(1).click();
  await button(page, '状态变更').click();
  await page.getByRole('menuitem', { name: '接单', exact: true }).click();
  // What was typed for one order is offered again when it is reported together with another.
  await expect(page.getByLabel('位置')).toHaveValue('澄海仓库二楼');
  await button(page, '返回').click();
  // The ticks are still there after going back, so this tap takes the second order out and the
  // report concerns one order alone.
  await page.getByRole('listitem').nth(1).click();
  await button(page, '状态变更').click();
  await page.getByRole('menuitem', { name: '接单', exact: true }).click();
  // The wait begins before the click because the request could otherwise be gone before anybody
  // looks for it. It is awaited after the click, since awaiting it here would block the click that
  // sends it.
  const taken = page.waitForRequest('**/updateLogisticsStatusById');
  await button(page, '确定').click();
  const sent = new URLSearchParams((await taken).postData()!);
  expect(sent.get('tmsDriver.id')).toBe('');
  expect(sent.get('logisticsStatus')).toBe('2');
  await expect(page.getByText('变更状态成功')).toBeVisible();
  await button(page, '确定').click();

  await step(page, no, '取货');
  // Aborts one of the three uploads; the route is then used up, so the later retry gets through.
  await page.route('**/file/*pload*', route => route.abort(), { times: 1 });
  const chooser = page.waitForEvent('filechooser');
  await button(page, '添加图片').click();
  await (await chooser).setFiles([1, 2, 3].map(i => ({ name: `${i}.png`, mimeType: 'image/png', buffer: picture })));
  await expect(page.getByRole('button', { name: '删除图片' })).toHaveCount(3);
  // This means only that no upload is still running. The one that failed is also counted among the
  // three pictures above.
  await expect(page.getByText('上传中')).toHaveCount(0);
  // One didn't arrive: it would be lost.
  await button(page, '返回').click();
  // Going back asks first, because a picture is not yet stored; 取消 keeps the report open.
  await page
    .getByRole('dialog')
    .filter({ hasText: '放弃已填写的内容吗？' })
    .getByRole('button', { name: '取消' })
    .click();
  await page.getByText('重新上传').click();
  await expect(page.getByText('上传失败')).toHaveCount(0);
  await expect(page.getByText('上传中')).toHaveCount(0);
  // The phone has closed the app meanwhile.
  await page.reload();
  await expect(page.getByRole('button', { name: '删除图片' })).toHaveCount(3);
  const pickedUp = page.waitForRequest('**/updateLogisticsStatusById');
  await button(page, '确定').click();
  const images = new URLSearchParams((await pickedUp).postData()!).get('containerImg')!;
  // The paths are joined by semicolons. Three parts show that the retried picture is among them
  // and that the reload lost none.
  expect(images.split(';')).toHaveLength(3);
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click();

  // This step has no page to fill in: the success message follows the menu directly.
  await step(page, no, '结束');
  await expect(page.getByText('结束成功')).toBeVisible();
  await button(page, '确定').click();
  await expect(card(page, no)).toContainText('已结束');
});

test('goods are fetched, others go into a container; each order shows what it carries', async ({ page }) => {
  await start(page);
  await page.goto(`${folder}/pick/pickForm`);
  await button(page, '提交').click();
  await expect(page.getByText('请添加主商品的明细')).toBeVisible();
  await button(page, '确定').click();
  await page.getByLabel('自提人姓名').fill('林先生');
  await addGoods(page, 0, 0);
  await page.getByRole('textbox', { name: '数量' }).fill('2');
  // Nobody has to name a shelf.
  await expect(page.getByText('仓库：')).toBeHidden();
  await button(page, '取单').click();
  // A locator is looked up afresh at each use, so the same constant serves again when the list of
  // sales deliveries is opened a second time.
  const sold = page.getByRole('button', { name: /^XH/ }).first();
  // The number is read before the click, because the click leaves the list that shows it.
  const no = (await sold.textContent())!;
  await sold.click();
  await page.getByRole('checkbox').first().check();
  await button(page, '确定').click();
  await expect(page.getByText(no)).toBeVisible();
  // Nobody loads the same goods twice unasked.
  await button(page, '取单').click();
  await sold.click();
  await page.getByRole('checkbox').first().check();
  await button(page, '确定').click();
  await page
    .getByRole('dialog')
    .filter({ hasText: `单中已有销货单${no}` })
    .getByText('取消')
    .click();
  // One field is for the goods added by hand, the other for those of the sales delivery. After 取消
  // the second fetch has added nothing.
  await expect(page.getByRole('textbox', { name: '数量' })).toHaveCount(2);
  await button(page, '提交').click();
  await expect(page.getByRole('heading', { name: '自提单详情' })).toBeVisible();
  // An edit leaves the goods with their sales delivery.
  await button(page, '编辑').click();
  await page.getByRole('textbox', { name: '数量' }).last().fill('1');
  await button(page, '提交').click();
  // 2 of the goods added by hand and 1 of those from the sales delivery, after the edit.
  await expect(page.getByRole('group', { name: '总数量' })).toHaveText('3');
  await page.getByRole('listitem').first().click();
  await expect(page.getByText(no)).toBeVisible();

  await page.goto(`${folder}/container/container`);
  await page.getByRole('listitem').first().click();
  await page.getByRole('tab', { name: '详情' }).click();
  await expect(page.getByRole('group', { name: '装柜尺寸' })).toHaveText('40GP');
  await page.goBack();
  await button(page, '新增').click();
  await button(page, '提交').click();
  await expect(page.getByText('请选择装柜号')).toBeVisible();
});

test('an order is edited and saved though the goods of one of its lines are gone', async ({ page }) => {
  await start(page);
  // Sends requests to the server without the app, because the test needs an order whose goods are
  // already missing.
  const ask = await erp(page);
  // The first line has empty goods and stands for the one whose goods are gone; the second is a
  // normal line beside it.
  const lines = [
    { goods: {}, unitType: '箱', carryNum: 3 },
    { goods: { id: 'wmsProduct20' }, carryNum: 1 },
  ];
  const order = { despatchType: 107, dealDate: day(), name: '林先生', tmsCarryDetailList: lines };
  // The order travels as a JSON string inside a single form field.
  const { id } = await ask('/tms/tmsCarry/save', { tmsCarryJson: JSON.stringify(order) });
  await page.goto(`${folder}/pick/pickForm?id=${id}`);
  await expect(button(page, '1. 无商品')).toBeVisible();
  await page.getByRole('textbox', { name: '数量' }).first().fill('4');
  await button(page, '提交').click();
  // The quantity of the line without goods changes from 3 to 4 and the other line keeps its 1, so
  // the total must be 5. A dropped line would show here.
  await expect(page.getByRole('group', { name: '总数量' })).toHaveText('5');
  await expect(button(page, '无商品')).toBeVisible();
});

test('a driver finds the orders that wait for one, and those that he has taken', async ({ page }) => {
  await start(page);
  await page.goto(`${folder}/tmsCarry/tmsCarryList`);
  // The driver's own list has to be empty at first; so the order that appears in it later is there
  // because he took it.
  await expect(page.getByText('暂无数据')).toBeVisible();
  await page.goto(`${folder}/tmsCarryStation/tmsCarryStation`);
  const no = (await page
    .getByText(/^YD\d+$/)
    .first()
    .textContent())!;
  await card(page, no).click({ delay: 1200 });
  await button(page, '接单').click();
  await button(page, '确定').click();
  await expect(page.getByText('变更状态成功')).toBeVisible();
  await button(page, '确定').click();
  // Once taken, the order leaves the list of those that wait and turns up in the driver's own
  // list.
  await expect(card(page, no)).toHaveCount(0);
  await page.goto(`${folder}/tmsCarry/tmsCarryList`);
  await expect(card(page, no)).toContainText('已接单');
  // A step that was reported in error doesn't cost him the order.
  await step(page, no, '取货');
  await button(page, '确定').click();
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click();
  await expect(card(page, no)).toContainText('已取货');
  // The next step begins with a long press, so the ticking mode of this one has to be over first.
  await expect(button(page, '取消批量')).toBeHidden();
  await step(page, no, '取消取货');
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click();
  // Cancelling goes back one step, from 已取货 to 已接单, and the order stays in the driver's list.
  await expect(card(page, no)).toContainText('已接单');
});

test('a report that was reset is gone when its page opens again, and what is typed after it is there', async ({
  page,
}) => {
  await start(page);
  await page.goto(`${folder}/tmsCarry/carryList`);
  const place = page.getByLabel('位置');
  await page.getByRole('listitem').first().click({ delay: 1200 });
  // Opens the report for the order ticked above. The card isn't pressed again, so the tick has to
  // outlast each return to the list.
  const report = async () => {
    await button(page, '状态变更').click();
    await page.getByRole('menuitem', { name: '送达', exact: true }).click();
  };
  await report();
  await place.fill('澄海仓库');
  await button(page, '重置').click();
  await expect(place).toHaveValue('');
  await button(page, '返回').click();
  await report();
  // The reset has removed the stored text as well, not just what the page showed; otherwise 澄海仓库
  // would be back.
  await expect(place).toHaveValue('');
  await button(page, '重置').click();
  await place.fill('东里镇');
  await button(page, '返回').click();
  await report();
  // A reset doesn't switch off the storing: text typed after it is kept again.
  await expect(place).toHaveValue('东里镇');
});

test('a photo that two orders have stays with the one that was fetched when the other is fetched without it', async ({
  page,
}) => {
  await start(page);
  await page.goto(`${folder}/tmsCarry/carryList`);
  const audited = page.getByRole('listitem').filter({ hasText: '已审核' });
  const numberOf = async (at: number) => /YD\d+/.exec((await audited.nth(at).textContent())!)![0];
  // Both numbers are read before anything is reported, because a report may change the cards by
  // which `audited` finds them.
  const [first, second] = [await numberOf(0), await numberOf(1)];
  const report = async () => {
    await button(page, '状态变更').click();
    await page.getByRole('menuitem', { name: '取货', exact: true }).click();
  };
  await card(page, first).click({ delay: 1200 });
  await card(page, second).click();
  await report();
  const photos = page.getByRole('button', { name: '删除图片' });
  const chooser = page.waitForEvent('filechooser');
  await button(page, '添加图片').click();
  await (await chooser).setFiles([1, 2].map(i => ({ name: `${i}.png`, mimeType: 'image/png', buffer: picture })));
  await expect(photos).toHaveCount(2);
  await expect(page.getByText('上传中')).toHaveCount(0);
  // Leaves the report unsent; both orders keep the two photos as something begun, and each is then
  // reported on its own.
  await button(page, '返回').click();

  // Confirms the open report and returns the picture paths that were sent, so that the two reports
  // can be compared.
  const fetched = async () => {
    const sent = page.waitForRequest('**/updateLogisticsStatusById');
    await button(page, '确定').click();
    const images = new URLSearchParams((await sent).postData()!).get('containerImg')!.split(';');
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).click();
    return images;
  };
  await card(page, first).click({ delay: 1200 });
  await report();
  const images = await fetched();
  await card(page, second).click({ delay: 1200 });
  await report();
  await photos.first().click();
  await expect(photos).toHaveCount(1);
  // The second order sends what is left after its first photo is removed: from [a, b] only [b].
  expect(await fetched()).toEqual(images.slice(1));
  // The removed photo still belongs to the first order, so its file must stay on the server.
  // page.request uses the cookies of the page, so these calls are signed in too.
  for (const image of images) expect((await page.request.get(`/ERP${image}`)).status()).toBe(200);
});

test('a car is entered from the list of models; its picture is replaced', async ({ page }) => {
  async function addPicture(name: string) {
    const chooser = page.waitForEvent('filechooser');
    await button(page, '添加图片').click();
    await (await chooser).setFiles({ name, mimeType: 'image/png', buffer: picture });
    await expect(button(page, '删除图片')).toBeVisible();
    // The picture must have arrived before the form is submitted, or its path would be missing
    // from the car.
    await expect(page.getByText('上传中')).toHaveCount(0);
  }
  // Submits the form and returns the picture path, which sits in the JSON string of the field
  // tmsCarJson.
  const pictureSent = async () => {
    const saved = page.waitForRequest('**/tmsCar/save');
    await button(page, '提交').click();
    return JSON.parse(new URLSearchParams((await saved).postData()!).get('tmsCarJson')!).carImg as string;
  };

  await start(page);
  await page.goto(`${folder}/tmsCarModel/tmsCarModel`);
  await button(page, '新增').click();
  await page.getByLabel('车牌号').fill('粤D·88888');
  await button(page, '提交').click();
  await page.getByRole('dialog').filter({ hasText: '车辆名称不能为空' }).getByRole('button').click();
  await page.getByRole('textbox', { name: '车辆名称' }).fill('送货一号');
  await page.getByRole('button', { name: '所属分类' }).click();
  await button(page, '面包车').click();
  // The search is limited to the footer, so that no other 确定 on the page is pressed.
  await page.locator('.tl-footer').getByRole('button', { name: '确定' }).click();
  await find(page, '车辆型号', '金杯');
  // Nobody typed the load: it follows from the chosen model, and the saved car shows it as 1000
  // KG.
  await expect(page.getByRole('group', { name: '载重(KG)' })).toHaveText('1000');
  await addPicture('old.png');
  const before = await pictureSent();
  expect(before).toMatch(/\.png$/);
  await page.getByRole('tab', { name: '更多信息' }).click();
  await expect(page.getByText('1000 KG')).toBeVisible();

  await button(page, '编辑').click();
  await button(page, '删除图片').click();
  await addPicture('new.png');
  // The wait starts after the old picture was taken off the form and before the form is submitted.
  // So the old file has to be deleted with the save and not at the removal; an edit that is given
  // up would otherwise leave the car without its picture.
  const deleted = page.waitForRequest('**/file/delFile');
  const after = await pictureSent();
  expect(after).toMatch(/\.png$/);
  expect(after).not.toBe(before);
  // The body is form-encoded, so the path has to be encoded too before it can be found there.
  expect((await deleted).postData()).toContain(encodeURIComponent(before));
});

test('on a phone that lies on its side, 请选择 beside the day of an address leads to where it is chosen', async ({
  page,
}) => {
  await page.setViewportSize({ width: 568, height: 320 });
  await start(page);
  await page.goto(`${folder}/tmsCarry/carryListForm`);
  await page.getByText('预计到达时间：').getByRole('button', { name: '请选择' }).click();
  const popup = page.getByRole('dialog', { name: '地址信息1' });
  // The popup must open and also bring the button within reach on a screen only 320 pixels high.
  // That may take a moment, hence the poll.
  await expect.poll(() => isInReach(popup.getByRole('button', { name: '预计到达时间' }))).toBe(true);
});

test('each list asks the server in the words that it knows', async ({ page }) => {
  await start(page);
  const reports = ['tmsCarry/carryReport', 'pick/pickReport', 'container/containerReport'];
  const others = [
    'tmsCarry/listForTmsCarryAddressDetailReport',
    'tmsCar/tmsCar',
    'tmsCarModel/tmsCarModel',
    'pick/pick',
  ];
  for (const list of [...reports, ...others]) {
    await page.goto(`${folder}/${list}`);
    await page.getByRole('searchbox').fill('1');
    await page.getByRole('searchbox').press('Enter');
    // The name of the list is given as the message, so a failure tells which of the seven found
    // nothing.
    await expect(page.getByRole('listitem').first(), list).toBeVisible();
  }
});

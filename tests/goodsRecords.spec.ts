/*
 * Drives the product and material forms from filling in to the save request, then compares what
 * was sent with an earlier save or with what the page shows next. The helpers at the top work the
 * controls by their labels, and sent unpacks the record from a request's body. Each test signs in
 * before it opens a form; some then create or look up records through ask, without the page.
 * Routes refuse, alter or hold back single answers, so that failures come at a known step.
 */
import type { Page, Request } from '@playwright/test';
import { expect, signIn, test } from './support/app';
import { erp } from './support/erp';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const confirm = (page: Page) => page.locator('.tl-footer').getByRole('button', { name: '确定' }).click();
/**
 * The text is part of the search, so the click also proves the message: without a dialog that
 * holds it, the click waits until the test times out.
 */
const agree = (page: Page, text: string) =>
  page.getByRole('dialog').filter({ hasText: text }).getByRole('button', { name: '确定' }).click();
const archive = '/#/subPackageB';
/**
 * The body is a URL-encoded form with the record as JSON text in one field. A field that is
 * missing gives null, since JSON.parse reads null as the text "null".
 */
const sent = (request: Request, field: string) => JSON.parse(new URLSearchParams(request.postData()!).get(field)!);

/**
 * The sheet is found by the same name as the button that opens it, so a dialog of another field
 * can't be hit. The answer counts only once 确定 is tapped.
 */
async function choose(page: Page, field: string, answer: string) {
  await page.getByRole('button', { name: field }).click();
  const sheet = page.getByRole('dialog', { name: field });
  await sheet.getByText(answer, { exact: true }).click();
  await sheet.getByText('确定').click();
}

/** Takes the found record at the position into the last field of the name. */
async function find(page: Page, field: string, at = 0) {
  await page.getByRole('combobox', { name: field }).last().click();
  await page.getByRole('option').nth(at).click();
}

async function addPicture(page: Page) {
  // The wait has to begin before the click; an event that fires before anyone listens is lost.
  const chooser = page.waitForEvent('filechooser');
  await page.getByText('添加图片').click();
  await (await chooser).setFiles('public/static/images/public/noImg.png');
}

test('a product is written, changed and copied; what is saved unchanged stays as it is', async ({ page }) => {
  await signIn(page);
  await page.goto(`${archive}/wmsProduct/wmsProductForm?type=0`);
  await addPicture(page);
  await addPicture(page);
  await page.getByLabel('货号').fill('HT-9');
  await page.getByLabel('品名').fill('水陆两栖车');
  await page.getByRole('button', { name: '成品分类' }).click();
  await button(page, '遥控车').click();
  await confirm(page);
  await choose(page, '产品属性', '客版');
  await choose(page, '主要来源', '委外加工');
  await choose(page, '包装类型', '吸塑');
  // Where one has to be chosen, the wheel opens at the first.
  const age = page.getByRole('button', { name: '适龄阶段' });
  await age.click();
  await page.getByRole('dialog', { name: '适龄阶段' }).getByText('确定').click();
  await expect(age).toContainText('0-3岁');
  // Sent too early on purpose: without the packing count the form refuses, and what was filled in
  // must still be there for the real save below.
  await button(page, '提交').click();
  await expect(page.getByText('请选择成箱参数的装箱数量')).toBeVisible();
  await page.getByLabel('装箱数量 1').fill('24');

  await button(page, '添加辅助商品').click();
  await find(page, '品号');
  // 4 differs from the packing count of 24, which the form has to refuse further down before 24 is
  // filled in.
  await page.getByLabel('组成量').fill('4');
  await find(page, '客户');
  await page.getByRole('tab', { name: '委外' }).click();
  // The third round takes the same supplier as the second, which brings up the message about a
  // supplier chosen twice.
  for (const at of [0, 1, 1]) {
    await button(page, '添加供应商').click();
    await find(page, '供应商', at);
  }
  await agree(page, '当前供应商已选择，请不要重复选择供应商!');
  // The second supplier becomes the main one. Deleting it is then refused, while the first, no
  // longer the main one, can go.
  await page.getByLabel('是否主供应商').nth(1).click();
  await button(page, '删除加工商2').click();
  await agree(page, '不能移除主供应商!');
  await button(page, '删除加工商1').click();
  await button(page, '提交').click();
  await agree(page, '辅助商品的组成总量要与装箱数量一致!');
  await page.getByLabel('组成量').fill('24');
  const saved = page.waitForRequest('**/wmsProduct/save');
  await button(page, '提交').click();
  const first = sent(await saved, 'wmsProductJson');
  // One supplier is left, and it must be the main one: the list entry equals wmsSupplier except
  // that it also carries a name.
  expect(first.wmsSupplierList).toEqual([{ ...first.wmsSupplier, name: expect.any(String) }]);
  // Both pictures are uploaded by now, their paths joined by a semicolon in one text.
  expect(first.productImg).toMatch(/^\/upload\/.+;\/upload\/.+/);

  await expect(page.getByRole('heading', { name: '加工商1' })).toBeVisible();
  // A record without its id is still the one that was asked for.
  await page.route('**/wmsProduct/form', async route => {
    const reply = await (await route.fetch()).json();
    // JSON has no undefined, so the property is missing altogether from the answer that the page
    // gets.
    await route.fulfill({ json: { ...reply, wmsProduct: { ...reply.wmsProduct, id: undefined } } });
  });
  await button(page, '编辑').click();
  const again = page.waitForRequest('**/wmsProduct/save');
  await button(page, '提交').click();
  const [second, untouched] = [sent(await again, 'wmsProductJson'), { weightUnit: '1', printedVersion: '0' }];
  // toEqual tells the number 24 from the text '24', so the type is checked here along with the
  // value.
  const assist = [{ ...first.assistProductList[0], name: expect.any(String), composeNum: 24 }];
  const given = { id: expect.any(String), no: expect.any(String), netWeightUnit: '1', roughWeightUnit: '1' };
  // expect.any(String) below would also accept an empty id.
  expect(second.id).not.toBe('');
  // Later spreads win: only the fields named in given, untouched and assist may differ from the
  // first save. Any other field that changes on the way through the form fails here.
  expect(second).toEqual({ ...first, ...given, ...untouched, assistProductList: assist });

  await expect(page.getByRole('heading', { name: '成品详情' })).toBeVisible();
  await button(page, '复制').click();
  await expect(page.getByRole('heading', { name: '新增成品' })).toBeVisible();
  await expect(page.getByLabel('品名').first()).toHaveValue('水陆两栖车');
  await expect(page.getByLabel('品号').first()).toHaveValue('');
});

test('pictures leave the server only with the save, and a record that has not come is never saved over', async ({
  page,
}) => {
  await signIn(page);
  let deletions = 0;
  // Deletions are counted and answered here, so the request never reaches the server.
  await page.route('**/file/delFile', route => {
    deletions++;
    return route.fulfill({ json: { code: 1 } });
  });
  await page.goto(`${archive}/wmsProduct/wmsProductForm?type=0&id=wmsProduct10`);
  await button(page, '删除这张图片').click();
  await button(page, '删除').click();
  // Only the first save is refused; with times: 1 the route is gone afterwards and the last save
  // of this test goes through.
  await page.route('**/wmsProduct/save', route => route.fulfill({ json: { code: 0, msg: '已停用' } }), { times: 1 });
  await button(page, '提交').click();
  await agree(page, '保存失败!!!   已停用');
  // The save was refused, so the record still refers to the picture and its file must not have
  // been deleted.
  expect(deletions).toBe(0);

  // Resetting loads the record again, and this one load fails.
  await page.route('**/wmsProduct/form', route => route.abort(), { times: 1 });
  await button(page, '重置').click();
  await button(page, '确定').click();
  await expect(page.getByRole('alert').filter({ hasText: '加载失败' })).toBeVisible();
  // Submitted while there is no record in the form. The steps below rely on the page staying where
  // it is, with its button to load again.
  await button(page, '提交').click();
  await button(page, '重新加载').click();
  // The picture is back with the reloaded record, so it has to be deleted a second time before the
  // save that really removes the file.
  await button(page, '删除这张图片').click();
  await button(page, '删除').click();
  const deleted = page.waitForRequest('**/file/delFile');
  await button(page, '提交').click();
  await deleted;
  await expect(page.getByRole('heading', { name: '成品详情' })).toBeVisible();
});

test('who looks at the wheels of a product and into the sides of its box has changed nothing', async ({ page }) => {
  await signIn(page);
  const ask = await erp(page);
  const bought = { type: '0', mainNo: 'HT-8', name: '外购小车', unitType: '4', packingCount: '24', sources: '3' };
  // The trailing zeros matter: 0.1200 is shown as 0.12, and this difference in writing must not
  // count as a change.
  const more = { productType: { id: 'wmsProductType1' }, supplierWay: '1', cubicNum: '0.1200', standardFee: '2' };
  const { id } = await ask('/wms/wmsProduct/save', { wmsProductJson: JSON.stringify({ ...bought, ...more }) });
  await page.goto(`${archive}/wmsProduct/wmsProductForm?type=0&id=${id}`);
  // Each wheel is opened and confirmed without being turned.
  for (const wheel of ['主要来源', '供应商选择策略']) {
    await page.getByRole('button', { name: wheel }).click();
    await page.getByRole('dialog', { name: wheel }).getByText('确定').click();
    await expect(page.getByRole('dialog', { name: wheel })).toBeHidden();
  }
  await page.getByLabel('外箱规格 1').focus();
  await page.getByLabel('外箱规格 1').blur();
  await expect(page.getByLabel('立方数')).toHaveValue('0.12');
  // With a change in the form, going back would ask whether to give it up, and the home page would
  // not appear.
  await button(page, '返回').click();
  await expect(page.getByText('今日概况')).toBeVisible();
});

test('a moulded part keeps its splits and its default one, however often it is changed', async ({ page }) => {
  await signIn(page);
  await page.goto(`${archive}/wmsMaterial/wmsMaterialForm?type=3`);
  await page.getByLabel('胶件品名').fill('驾驶室上盖');
  await page.getByRole('button', { name: '胶件分类' }).click();
  await button(page, '车壳胶件').click();
  await confirm(page);
  // Nobody could add it again.
  await expect(button(page, '删除辅助单位1')).toBeHidden();
  await find(page, '色粉名称');
  await expect(page.getByLabel('颜色')).not.toHaveValue('');
  // The second split is picked twice; the repeat is refused by the message below.
  for (const at of [0, 1, 1]) {
    await button(page, '添加分模信息').click();
    await find(page, '分模名称', at);
  }
  await agree(page, '当前分模信息已选择，请不要重复选择分模信息!');
  await page.getByLabel('是否默认').nth(1).click();

  // Submits, and gives back the record that was sent, without its id so that saves can be
  // compared. It returns only when the second split is shown.
  const save = async () => {
    const saved = page.waitForRequest('**/wmsMaterial/save');
    await button(page, '提交').click();
    const record = sent(await saved, 'wmsMaterialJson');
    delete record.id;
    await expect(page.getByRole('heading', { name: '分模信息2' })).toBeVisible();
    return record;
  };
  const first = await save();
  expect(first.pdmMouldCombineBatchList).toHaveLength(2);
  expect(first.mouldDetail.id).not.toBe('');
  await button(page, '编辑').click();
  const { code, ...second } = await save();
  // These units are expected as '1' in the second save, whatever the first one sent.
  const shown = { weightUnit: '1', netWeightUnit: '1', roughWeightUnit: '1' };
  // The first save carries an empty code. The second one's is taken out above and replaced by an
  // empty text, so that the rest can be compared.
  expect({ ...second, code: '' }).toEqual({ ...first, ...shown });

  await button(page, '审核').click();
  await agree(page, '确定审核该单据吗？');
  await agree(page, '审核成功');
  await expect(button(page, '编辑')).toBeHidden();
  // A list of patterns is matched element by element, in order: the first split ends in 否, the
  // second, made the default above, in 是.
  await expect(page.getByText('是否默认').locator('..')).toHaveText([/否$/, /是$/]);
  await button(page, '反审').click();
  await agree(page, '确定反审该单据吗？');
  await agree(page, '反审');
  await button(page, '编辑').click();
  // Auditing and taking it back must leave the record as it was, now including its code.
  expect(await save()).toEqual({ ...second, code });
});

test('unaudited goods of any kind are changed from their list, and audited ones are refused at once', async ({
  page,
}) => {
  await signIn(page);
  const ask = await erp(page);
  const { data } = await ask('/wms/wmsStock/wmsStockByProduct', { type: '2', pageSize: 20, pageNo: 1 });
  // Takes the first record of either status. Both have to be among the 20 that were asked for,
  // otherwise the lines below have nothing to read.
  const [raw, audited] = ['0', '1'].map(status =>
    data.find(({ auditStatus }: { auditStatus: string }) => auditStatus === status),
  );
  await page.goto(`${archive}/wmsMaterial/wmsMaterialForm?type=2&id=${audited.id}`);
  await expect(page.getByRole('alert').filter({ hasText: '已审核，不能修改' })).toBeVisible();

  await page.goto(`${archive}/goodsRecord/goodsList?type=2`);
  await button(page, `修改[${raw.code}]${raw.name}`).click();
  const remarks = page.getByLabel('备注').first();
  await remarks.fill('易燃');

  // Whoever can't know whether it was saved looks into the list, and has his form below it.
  await page.route('**/wmsMaterial/save', async route => {
    // The save does reach the server; only its answer is lost.
    await route.fetch();
    await route.abort();
  });
  await button(page, '提交').click();
  await button(page, '打开列表').click();
  await expect(button(page, `[${raw.code}]${raw.name}`)).toBeVisible();
  await expect(button(page, `修改[${audited.code}]${audited.name}`)).toHaveCount(0);
  await button(page, '返回').click();
  // Going back from the list must find the same form, with the text that was typed.
  await expect(remarks).toHaveValue('易燃');
});

test('no two units of a material are alike', async ({ page }) => {
  await signIn(page);
  await page.goto(`${archive}/wmsMaterial/wmsMaterialForm?type=2`);
  await button(page, '添加辅助单位').click();
  const unit = page.getByRole('button', { name: '单位名称' }).last();
  // Works on the unit row that was last when clicked, unlike the helper of the same name above,
  // which takes the field by name.
  const choose = async (name: string) => {
    await unit.click();
    const sheet = page.getByRole('dialog', { name: '单位名称' });
    await sheet.getByText(name, { exact: true }).click();
    await sheet.getByText('确定').click();
  };
  // 个 is in use already, so it is refused and the field returns to its prompt; 米 is then accepted.
  await choose('个');
  await agree(page, '单位不能重复');
  await expect(unit).toContainText('请选择');
  await choose('米');
  await page.getByRole('button', { name: '采购单位' }).click();
  await page.getByRole('dialog', { name: '采购单位' }).getByText('米', { exact: true }).click();
  await page.getByRole('dialog', { name: '采购单位' }).getByText('确定').click();
  // Another relation is no other unit.
  await page.getByLabel('单位关系').last().fill('3');
  await page.getByLabel('单位关系').last().blur();
  await expect(page.getByRole('button', { name: '采购单位' })).toContainText('米');
  // The purchase unit was 米, which goes with this row, so the choice has to fall back to 个.
  await button(page, '删除辅助单位1').click();
  await expect(page.getByRole('button', { name: '采购单位' })).toContainText('个');
});

test('who goes back while a picture keeps the save waiting is asked, and can answer', async ({ page }) => {
  await signIn(page);
  const ask = await erp(page);
  const { data } = await ask('/wms/wmsProduct/getListForSingleTable', { pageNo: 1, pageSize: 1, typeList: '0' });
  // The handler neither answers nor passes the request on, so the upload stays under way until the
  // test ends.
  await page.route('**/app/file/upload?*', () => undefined);
  await page.goto(`${archive}/wmsProduct/wmsProductForm?type=0&copy=1&id=${data[0].id}`);
  await addPicture(page);
  await button(page, '提交').click();
  await expect(page.getByText('文件正在上传，完成后自动继续')).toBeVisible();
  await button(page, '返回').click();
  // The question has to be usable although the save is still waiting for the picture.
  await agree(page, '放弃已填写的内容吗？');
  await expect(page.getByText('今日概况')).toBeVisible();
});

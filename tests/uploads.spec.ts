/*
 * Tries the upload fields of a fixture form against a sample ERP: limits on size and number,
 * refusals, lost logins, removals during an upload, and saving while pictures are still on their
 * way. Tests open the form with stored files in its query, pick files through the browser's
 * chooser, and submit. What the form would store then appears in the output that `saved` finds,
 * which stays empty until a save goes through. Uploads are caught by routes that answer, abort or
 * hold them, so that the moments in between can be checked.
 */
import type { Page } from '@playwright/test';
import { hearLate, holdBack, signIn, signInAgain } from './support/phone';
import { expect, test } from './support/fixtures';

const png = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);
/**
 * Zero bytes behind the picture bring the file to the wanted size. A size below that of the
 * picture itself would throw, as a buffer cannot have a negative length.
 */
const photo = (name: string, size = png.length) => ({
  name,
  mimeType: 'image/png',
  buffer: Buffer.concat([png, Buffer.alloc(size - png.length)]),
});

async function open(page: Page, query = '') {
  await signIn(page);
  await page.goto(`/#/fixtures/forms/uploads?${query}`);
}

/** Picks files in the field of this name. */
async function add(page: Page, field: string, files: ReturnType<typeof photo>[]) {
  // The wait has to start before the click, or the chooser could open unnoticed.
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('group', { name: field, exact: true }).getByRole('button', { name: /^添加/ }).click();
  await (await chooser).setFiles(files);
}

const submit = (page: Page) => page.getByRole('button', { name: '提交' }).click();
const saved = (page: Page) => page.getByLabel('已保存');
/**
 * There is one such button for each picture in the form, which makes this the count of pictures.
 */
const large = (page: Page) => page.getByRole('button', { name: /^全屏查看/ });

test('a photo of 12 MB is made smaller; what is no picture and what is one too many stays out', async ({ page }) => {
  await open(page, 'pictures=/a.png;/b.png;/c.png');
  // One byte over the limit, and nothing but zeros: this cannot be decoded as a picture, so it
  // cannot be made smaller either.
  await add(page, '图片', [{ ...photo('notes.png'), buffer: Buffer.alloc(4 * 1024 * 1024 + 1) }]);
  await expect(page.getByText('单张图片大小不能超过：4MB')).toBeVisible();
  await expect(large(page)).toHaveCount(3);
  // One file states a type that is no picture, the other states none. Both are refused, in a
  // single message.
  await add(page, '图片', [
    { ...photo('合同.pdf'), mimeType: 'application/pdf' },
    { ...photo('装箱.mp4'), mimeType: '' },
  ]);
  await expect(page.getByText('合同.pdf、装箱.mp4 不是图片')).toBeVisible();
  await expect(large(page)).toHaveCount(3);

  // Three pictures are there and five are allowed, so the first two of these go in and IMG_3 stays
  // out.
  await add(page, '图片', [photo('IMG_1.png', 12_000_000), photo('IMG_2.png'), photo('IMG_3.png')]);
  await expect(page.getByText('最多可上传5张图片')).toBeVisible();
  await expect(page.getByText('上传中')).toHaveCount(0);
  // A locator looks anew at each use, so `first` means whichever picture is in first place at that
  // moment.
  const [first, remove] = ['第1张图片', '删除'].map(name => page.getByRole('button', { name, exact: true }));
  await first!.click({ button: 'right' });
  await expect(remove!).toBeVisible();
  // One step back closes the menu and leaves both the form and its five pictures alone.
  await page.goBack();
  await expect(remove!).toBeHidden();
  await expect(large(page)).toHaveCount(5);
  await first!.click({ button: 'right' });
  await remove!.click();
  await expect(large(page)).toHaveCount(4);
  await submit(page);
  // The picture that was made smaller comes out as .jpg, the small one stays .png. The removed
  // /a.png is listed apart, behind the pictures that are kept.
  await expect(saved(page)).toHaveText(/^\/b.png;\/c.png;\S+IMG_1.jpg;\S+IMG_2.png\s+\/a.png$/);

  // The third path is that of IMG_1, the one that had 12 MB; its size is measured as the server
  // stored it.
  const path = (await saved(page).innerText()).split(';')[2]!;
  const stored = await page.request.get(`/ERP${path}`);
  expect((await stored.body()).length).toBeLessThan(4 * 1024 * 1024);
});

// `told` is the message to expect; the rest is the server's answer. Where there is no status, the
// call is aborted, as if the network were lost.
for (const [refusal, { told, ...answer }] of Object.entries({
  'is too large for the server': { status: 413, told: '上传失败，状态码：413' },
  'finds no room': { status: 507, body: '存储空间不足', told: '上传失败，状态码：507，存储空间不足' },
  'is answered with a message in place of a path': { status: 200, body: 'fail|没有权限', told: '上传失败，没有权限' },
  'loses the network': { told: '上传失败' },
})) {
  test(`an upload that ${refusal} can be tried again and is not lost on saving`, async ({ page }) => {
    await open(page);
    // Just the first upload is caught, so the second try reaches the sample ERP.
    await page.route('**/app/file/upload?*', route => ('status' in answer ? route.fulfill(answer) : route.abort()), {
      times: 1,
    });
    await add(page, '正唛', [photo('mark.png')]);
    await expect(page.getByText(told, { exact: true })).toBeVisible();
    const again = page.getByRole('button', { name: '重新上传' });
    // Saving is refused as long as the failed file is in the form, so it can't be dropped
    // silently.
    await submit(page);
    await expect(page.getByText('有文件上传失败，请重新上传或删除后再提交')).toBeVisible();

    await again.click();
    await expect(again).toBeHidden();
    await expect(page.getByText('上传中')).toHaveCount(0);
    await submit(page);
    await expect(saved(page)).toContainText('mark.png');
  });
}

test('a picture whose login has ended is uploaded once its user has signed in again', async ({ page }) => {
  await open(page);
  // One answer of 401 makes the login open over the form. The repeated upload passes, and the test
  // does not pick the file again.
  await page.route('**/app/file/upload?*', route => route.fulfill({ status: 401 }), { times: 1 });
  await add(page, '图片', [photo('mark.png')]);
  await signInAgain(page);
  await expect(page.getByText('上传中')).toHaveCount(0);
  await submit(page);
  await expect(saved(page)).toContainText('mark.png');
});

test('a form waits for its pictures; one that is removed while it uploads does not come back', async ({ page }) => {
  await open(page);
  const arrived: (() => void)[] = [];
  // Every upload stops here until its function in `arrived` is called.
  await page.route('**/app/file/upload?*', async route => {
    await new Promise<void>(resolve => arrived.push(resolve));
    // The page has broken off the call of the removed picture, so letting that one continue can
    // fail, which is expected here.
    await route.continue().catch(() => {});
  });
  await add(page, '图片', [photo('first.png'), photo('second.png')]);
  await expect(page.getByText('上传中')).toHaveCount(2);
  // Removing a picture has to end its call for real, not just hide the picture.
  const brokenOff = page.waitForEvent('requestfailed');
  await page.getByRole('button', { name: '删除这张图片' }).click();
  await page.getByRole('button', { name: '删除', exact: true }).click();
  await brokenOff;
  await submit(page);
  await expect(page.getByText('文件正在上传，完成后自动继续')).toBeVisible();
  await expect(saved(page)).toBeEmpty();
  arrived.forEach(done => done());
  // The form was submitted once, before the upload was done, and now saves by itself, without the
  // picture that was removed.
  await expect(saved(page)).toHaveText(/^\S+second.png$/);
});

test('stored pictures stay when others are taken off while they upload', async ({ page }) => {
  await open(page, 'pictures=/a.png;/b.png;/c.png');
  const letGo = await holdBack(page, '**/app/file/upload?*');
  // The first is over the limit and has to be made smaller, while the second can be sent as it is,
  // so the two are removed at different stages of their upload.
  await add(page, '图片', [photo('first.png', 9_000_000), photo('second.png')]);
  // Five pictures become four and then three. Once the fourth is gone, the fifth moves up into its
  // place, so the same button is used twice.
  for (const left of [4, 3]) {
    await page.getByRole('button', { name: '第4张图片', exact: true }).click({ button: 'right' });
    await page.getByRole('button', { name: '删除', exact: true }).click();
    await expect(large(page)).toHaveCount(left);
  }
  letGo();
  await submit(page);
  await expect(saved(page)).toHaveText('/a.png;/b.png;/c.png');
});

test('a picture that turns out too large stops the save that waits for it', async ({ page }) => {
  await open(page);
  await page.evaluate(() => {
    // Decoding now hangs until the test lets it fail, which gives time to submit while the picture
    // is still being worked on. The form must be open already, as this changes the current
    // document alone.
    const decode = () => new Promise<void>((_, fail) => Object.assign(window, { failToDecode: fail }));
    Object.assign(HTMLImageElement.prototype, { decode });
  });
  await add(page, '图片', [{ ...photo('photo.heic'), buffer: Buffer.alloc(4 * 1024 * 1024 + 1) }]);
  await submit(page);
  await expect(page.getByText('文件正在上传，完成后自动继续')).toBeVisible();
  // A picture that cannot be decoded cannot be made smaller, so it stays one byte over the limit
  // and is turned away.
  await page.evaluate(() => (window as any).failToDecode(new Error()));
  await expect(page.getByText('单张图片大小不能超过：4MB')).toBeVisible();
  await expect(large(page)).toHaveCount(0);
  await expect(page.getByText('文件正在上传')).toBeHidden();
  await expect(saved(page)).toBeEmpty();
});

test('a form that waits for its pictures stops when one of them fails', async ({ page }) => {
  await open(page);
  // The call is held first and aborted later, so the failure comes while the form is already
  // waiting to save.
  const lose = await holdBack(page, '**/app/file/upload?*', route => route.abort());
  await add(page, '图片', [photo('first.png')]);
  await submit(page);
  await expect(page.getByText('文件正在上传，完成后自动继续')).toBeVisible();
  lose();
  await expect(page.getByText('有文件上传失败，请重新上传或删除后再提交')).toBeVisible();
  await expect(page.getByText('文件正在上传')).toBeHidden();
  await expect(saved(page)).toBeEmpty();
});

test('who is asked whether to leave a form that waits for its pictures has thought better of saving it', async ({
  page,
}) => {
  const uploads = '**/app/file/upload?*';
  await open(page);
  const letGo = await holdBack(page, uploads);
  await add(page, '图片', [photo('first.png')]);
  await submit(page);
  await expect(page.getByText('文件正在上传，完成后自动继续')).toBeVisible();
  await page.goBack();
  const question = page.getByRole('dialog').filter({ hasText: '放弃已填写的内容吗？' });
  await expect(question).toBeVisible();
  // The upload ends well while the question is open. Waiting until the page has taken in the reply
  // matters: an empty output would prove nothing before that.
  await hearLate(page, uploads, letGo);
  await expect(page.getByText('文件正在上传')).toBeHidden();
  await expect(saved(page)).toBeEmpty();

  await question.getByRole('button', { name: '取消' }).click();
  await expect(question).toBeHidden();
  await expect(saved(page)).toBeEmpty();
  // Staying on the form does not bring the earlier save back; it takes a new one, for which the
  // picture is already uploaded.
  await submit(page);
  await expect(saved(page)).toContainText('first.png');
});

test('a picture that is tapped twice opens once: one step back closes it, the next leaves the form', async ({
  page,
}) => {
  await open(page, 'pictures=/a.png');
  // Both clicks come in one go, before the page can draw. Two clicks by Playwright would find the
  // opened picture in the way of the second.
  await large(page).evaluate((picture: HTMLElement) => {
    picture.click();
    picture.click();
  });
  const inFull = page.locator('.van-image-preview');
  await expect(inFull).toBeVisible();
  await page.goBack();
  await expect(inFull).toBeHidden();
  await page.goBack();
  await expect(page.getByText('今日概况')).toBeVisible();
});

test('an attachment leaves the form when the server has deleted it', async ({ page }) => {
  await open(page, 'files=/gone.pdf');
  await add(page, '产品附件', [photo('image.png')]);
  // The first file must have arrived before one of the same name is added, which then shows as
  // image(1).png.
  await expect(page.getByText('上传成功')).toBeVisible();
  await add(page, '产品附件', [photo('image.png')]);
  await expect(page.getByRole('button', { name: 'image(1).png' })).toBeVisible();

  // The server does not know gone.pdf, so it refuses and the file stays in the form; image.png was
  // really uploaded and can go.
  for (const name of ['gone.pdf', 'image.png']) {
    await page.getByRole('button', { name, exact: true }).click({ button: 'right' });
    await page.getByRole('button', { name: '删除', exact: true }).click();
    if (name === 'gone.pdf') await expect(page.getByText('文件不存在或已被删除')).toBeVisible();
    else await expect(page.getByRole('button', { name, exact: true })).toBeHidden();
  }
  await submit(page);
  // An attachment is stored as name;path, and a bar parts one from the next. The name is the one
  // shown in the form, while the server's path has an ending of its own.
  await expect(saved(page)).toHaveText(/^gone.pdf;\/gone.pdf\|image\(1\).png;\S+image-\w+.png$/);
});

test('two stored attachments of the same name are both kept', async ({ page }) => {
  await open(page, 'files=/a/image.jpg;/b/image.jpg');
  await submit(page);
  // The two differ in their paths alone, so the name must not be used to tell them apart.
  await expect(saved(page)).toHaveText('image.jpg;/a/image.jpg|image.jpg;/b/image.jpg');
});

test('a PDF that hangs on a record opens; one that is missing says so', async ({ page, context }) => {
  await signIn(page);
  const token = await page.evaluate(() => JSON.parse(localStorage.getItem('token')!).cacheValue);
  // The space and the # in the name would break an address in which they are not encoded.
  const file = { name: '合同 #1.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') };
  const reply = await page.request.post(`/ERP/kq/app/file/multipleUpload?token=${token}`, {
    multipart: { files: file },
  });
  // The reply has one character ahead of the path, which is cut off.
  const path = (await reply.text()).slice(1);
  await page.goto(`/#/fixtures/forms/uploads?files=${encodeURIComponent(`${path};/gone.pdf`)}`);

  const opened = context.waitForEvent('page');
  await page.getByRole('button', { name: path.split('/').at(-1) }).click();
  // The new tab may not have reached its blob address yet, so an empty one is accepted too.
  expect((await opened).url()).toMatch(/^blob:|^$/);
  await page.getByRole('button', { name: 'gone.pdf' }).click();
  await expect(page.getByText('文件打开失败，请检查网络')).toBeVisible();
});

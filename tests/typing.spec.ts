/*
 * Types into the app's fields in the ways a phone does: words composed letter by letter, pasted
 * and proposed text, codes from a scanner, and a viewport that shrinks as if a keyboard had
 * opened. Composing goes through a DevTools session, because Playwright's own keyboard has no call
 * for it. Expected values often build on what the step before has left in the field, so the order
 * of steps and of table rows counts. Where the layout matters, isInSight tells whether a field is
 * really uncovered.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, test } from './support/fixtures';
import { erp } from './support/erp';
import { scanByKeys, signIn } from './support/phone';

/** As a Chinese keyboard does: letter by letter, and then the word that was meant. */
async function compose(page: Page, letters: string, word: string) {
  const keyboard = await page.context().newCDPSession(page);
  for (let i = 1; i <= letters.length; i++) {
    // Each call replaces the unfinished text as a whole, so 'hai' arrives as 'h', 'ha', 'hai',
    // with the caret behind the last letter.
    await keyboard.send('Input.imeSetComposition', { text: letters.slice(0, i), selectionStart: i, selectionEnd: i });
    // The page draws what it makes of the letter.
    await page.evaluate(() => new Promise(drawn => requestAnimationFrame(() => setTimeout(drawn))));
  }
  // This ends the composition and puts the word in place of the letters; an empty word just takes
  // them away.
  await keyboard.send('Input.insertText', { text: word });
}

/**
 * Browsers throw here for an input of type number, so the number fields this is used on have to be
 * text inputs.
 */
const putCaret = (input: Locator, at: number) =>
  input.evaluate((input: HTMLInputElement, at) => input.setSelectionRange(at, at), at);

test('a word is composed undisturbed in every kind of field; a number input keeps its number', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/fixtures/forms/everyKind');
  // The first three take the word behind what they hold; the last three are numbers and must come
  // out as they went in.
  const fields: [name: string, value: string, kept: string][] = [
    ['客户', '天', '天海'],
    ['联系人', '', '海'],
    ['摘要', '第一行', '第一行海'],
    ['单价', '12.5', '12.5'],
    ['外箱规格 1', '30', '30'],
    ['打印份数', '3', '3'],
  ];
  for (const [name, value, kept] of fields) {
    // A label can also name something around the field, so the match is narrowed to the element
    // that is typed into.
    const input = page.locator('input, textarea').and(page.getByLabel(name));
    await input.fill(value);
    await putCaret(input, value.length);
    await compose(page, 'hai', '海');
    await expect(input).toHaveValue(kept);
  }
});

test('a list waits for the word that is composed in its search box', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/subPackageB/crmCustomer/crmCustomerList/crmCustomerList');
  await page.getByRole('listitem').first().waitFor();
  const asked: (string | null)[] = [];
  // Listening starts after the first customers are shown, so their request is not counted.
  // Requests without pageNo are not for a list and are left out.
  page.on('request', request => {
    const fields = new URLSearchParams(request.postData() ?? '');
    if (fields.has('pageNo')) asked.push(fields.get('searchName'));
  });
  const box = page.getByRole('searchbox');
  await box.focus();
  await compose(page, 'haitian', '海天 ');
  await box.press('Enter');
  // One request for the whole word shows that none went out for 'h' or 'ha', and that the space at
  // its end was cut off.
  await expect.poll(() => asked).toEqual(['海天']);

  // Another word takes its place, and its last letter is deleted: nothing is looked for any more.
  await box.focus();
  await box.selectText();
  // The 'h' replaces the selected word and is then taken back. The one new request asks with an
  // empty name, not with 'h'.
  await compose(page, 'h', '');
  await expect(box).toHaveValue('');
  await expect.poll(() => asked).toEqual(['海天', '']);
});

test('a number is corrected, typed with a comma, and goes on after a look at another app', async ({ page }) => {
  await page.goto('/#/fixtures/lines/salesOrder');
  const card = page.getByRole('listitem').first();
  const quantity = card.getByLabel('数量');
  await quantity.fill('100');
  // With the caret behind the 1, Backspace leaves '00' and the 2 makes it '200'. The zeros must
  // survive the moment in between, which a field that tidies up at each key would spoil.
  await putCaret(quantity, 1);
  await page.keyboard.press('Backspace');
  await page.keyboard.type('2');
  await expect(quantity).toHaveValue('200');

  await quantity.fill('12.5');
  // Two Backspaces turn '12.5' into '.5', and '15' typed in front gives '15.5'. The half-finished
  // '.5' must not be rewritten meanwhile.
  await putCaret(quantity, 2);
  await page.keyboard.press('Backspace');
  await page.keyboard.press('Backspace');
  await page.keyboard.type('15');
  await expect(quantity).toHaveValue('15.5');

  await quantity.fill('12');
  const keyboard = await page.context().newCDPSession(page);
  // Playwright lets a page believe that it has the focus even in the background. Without this,
  // looking at the other page would not be noticed.
  await keyboard.send('Emulation.setFocusEmulationEnabled', { enabled: false });
  const other = await page.context().newPage();
  const lookAway = async () => {
    await other.bringToFront();
    await expect.poll(() => page.evaluate(() => document.hasFocus())).toBe(false);
  };
  await lookAway();
  await page.bringToFront();
  await page.keyboard.type('5');
  // The 5 has to land behind the 12. Were the number selected again on coming back, the 5 would
  // replace it.
  await expect(quantity).toHaveValue('125');

  // A question that comes up meanwhile takes the focus away, and browsers tell nobody.
  await quantity.fill('2000000');
  await lookAway();
  // While the page is in the background, this blur fires no event. The limit of 1000000 must still
  // be applied once the page is back.
  await quantity.evaluate((input: HTMLInputElement) => input.blur());
  await page.bringToFront();
  await expect(quantity).toHaveValue('1000000');

  // What is no number leaves the one before, or none: an emptied price would be saved as nothing.
  for (const before of ['125', '']) {
    await quantity.fill(before);
    await quantity.blur();
    await quantity.fill('12-5');
    await quantity.blur();
    await expect(quantity).toHaveValue(before);
  }

  await card.getByRole('button', { name: '[A0001]' }).click();
  const popup = page.getByRole('dialog', { name: '明细' });
  // The rows build on each other: a unit is dropped, a doubled point counts once, a comma serves
  // as decimal point, and '12-5' is refused, which leaves the 1.5 of the row before.
  for (const [typed, kept] of [
    ['7箱', '7'],
    ['7..5', '7.5'],
    ['1,5', '1.5'],
    ['12-5', '1.5'],
  ] as const) {
    await popup.getByLabel('数量').click();
    await page.keyboard.press('Control+A');
    await page.keyboard.type(typed);
    await popup.getByLabel('数量').blur();
    await expect(popup.getByLabel('数量')).toHaveValue(kept);
  }
  await expect(page.getByText('数量只能填数字')).toBeVisible();
});

test('of a pasted message, the number is taken whole, but never one of two', async ({ page }) => {
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await page.goto('/#/fixtures/lines/salesOrder');
  const price = page.getByRole('listitem').first().getByLabel('单价');
  const keyboard = await page.context().newCDPSession(page);
  const paste = async (text: string) => {
    await page.evaluate(text => navigator.clipboard.writeText(text), text);
    await page.keyboard.press('Control+V');
  };
  /** As from the line above the keys. */
  const propose = (text: string) => keyboard.send('Input.insertText', { text });
  /** Composed in one go. */
  const dictate = async (text: string) => {
    // The whole text is composed at once and then confirmed unchanged, so the field sees a
    // composition whose result equals its last draft.
    await keyboard.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length });
    await propose(text);
  };
  // The number is set back to 8 for each way of putting text in, so that a kept value cannot stem
  // from the way before.
  for (const put of [paste, propose, dictate]) {
    await price.fill('8');
    // Two numbers, also where one of them stood there before, leave it as it was.
    for (const [text, kept] of [
      ['最低单价（含税）：12,800.75元', '12800.75'],
      ['第3批的最新出厂单价是12.5元', '12800.75'],
      ['33.333333333333', '33.3333333'],
    ] as const) {
      await price.blur();
      // Entering the field anew lets the next text take the place of the old number; without it,
      // the two would run together.
      await price.focus();
      await put(text);
      await price.blur();
      await expect(price).toHaveValue(kept);
    }
  }
  await price.focus();
  // With a caret inside 33.3333333, the 9 joins a number that stays, which makes two, so the field
  // keeps what it had.
  await putCaret(price, 2);
  await paste('这一批的最新单价是9元');
  await price.blur();
  await expect(price).toHaveValue('33.3333333');
});

test('a code that is scanned into a number of a form that counts no boxes changes nothing', async ({ page }) => {
  await page.goto('/#/fixtures/lines/salesOrder');
  const quantity = page.getByRole('listitem').first().getByLabel('数量');
  await quantity.fill('8');
  await quantity.blur();
  await quantity.focus();
  await scanByKeys(page, 'TM000001');
  await expect(page.getByText('这里不能扫码，数字没有改变')).toBeVisible();
  await expect(quantity).toHaveValue('8');
  await page.keyboard.type('9');
  // Getting 9 and not 89 shows that after the refused scan the next key still replaces the old
  // number.
  await expect(quantity).toHaveValue('9');
});

test('who leaves a form by the back key with a number half typed is where he came from', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/fixtures/forms/everyKind');
  // The focus stays in the field after filling, so the page is left while the number is still
  // being edited.
  await page.getByLabel('打印份数').fill('3');
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'everyKind' })).toBeHidden();
  await expect(page.getByText('今日概况')).toBeVisible();
  // Neither a question about unsaved input nor any other dialog may be left standing over home.
  await expect(page.getByRole('dialog')).toBeHidden();
});

/**
 * Probes two points, 9 pixels from the left edge and 4 pixels inside the top and the bottom. A
 * field from 100 to 140 is asked at 104 and 136, so one that is half covered fails, as does one
 * outside the viewport, where no element is found.
 */
function isInSight(input: Element) {
  const { left, top, bottom } = input.getBoundingClientRect();
  return [top + 4, bottom - 4].every(y => document.elementFromPoint(left + 9, y) === input);
}

test('on a phone that lies on its side, nothing covers what is typed into above the keyboard', async ({ page }) => {
  const lying = { width: 844, height: 390 };
  await page.setViewportSize(lying);
  await page.goto('/#/fixtures/lines/salesOrder');
  const quantities = page.getByRole('listitem').getByLabel('数量');
  await expect(quantities).toHaveCount(3);
  for (const input of await quantities.all()) {
    await input.click();
    // The lower viewport stands for the opened keyboard: of 390 pixels, 160 are left.
    await page.setViewportSize({ ...lying, height: 160 });
    await expect.poll(() => input.evaluate(isInSight)).toBe(true);
    await page.setViewportSize(lying);
    await expect(page.getByRole('button', { name: '提交' })).toBeVisible();
  }

  // Its user has scrolled half of it below the head of the page.
  const input = quantities.last();
  await input.evaluate(element => {
    const scroller = element.closest('.scroller')!;
    // Scrolls until the field's top lies 20 pixels above that of the scroller. With the field at
    // 200 and the scroller at 50, it moves by 170 and the field ends at 30.
    scroller.scrollTop += element.getBoundingClientRect().top - scroller.getBoundingClientRect().top + 20;
  });
  // Makes sure that the field is really covered now; otherwise the last check would hold without
  // the page doing anything.
  expect(await input.evaluate(isInSight)).toBe(false);
  await page.setViewportSize({ ...lying, height: 140 });
  await expect.poll(() => input.evaluate(isInSight)).toBe(true);
});

test('on a small phone held upright, 提交 and the head of a sheet stay while somebody types', async ({ page }) => {
  const upright = { width: 320, height: 568 };
  await page.setViewportSize(upright);
  await page.goto('/#/fixtures/lines/salesOrder');
  const card = page.getByRole('listitem').first();
  await card.getByLabel('数量').click();
  // The second height is reached without going back to the full one, as when a keyboard grows by a
  // row while it is open.
  for (const height of [244, 200]) {
    await page.setViewportSize({ ...upright, height });
    await expect.poll(() => card.getByLabel('数量').evaluate(isInSight)).toBe(true);
    await expect(page.getByRole('button', { name: '提交' })).toBeInViewport({ ratio: 1 });
  }

  await page.setViewportSize(upright);
  await card.getByRole('button', { name: '[A0001]' }).click();
  const popup = page.getByRole('dialog', { name: '明细' });
  await popup.getByLabel('数量').click();
  await page.setViewportSize({ ...upright, height: 244 });
  await expect.poll(() => popup.getByLabel('数量').evaluate(isInSight)).toBe(true);
  await expect(popup.getByRole('button', { name: '下一条' })).toBeInViewport({ ratio: 1 });
});

test('a letter that comes when its sheet is already on the way out reaches nobody', async ({ page }) => {
  await signIn(page);
  const ask = await erp(page);
  const { data } = await ask('/mes/mesWorkIn/getData', { pageSize: 99, pageNo: 1 });
  // The sample ERP must have a record of status '0'; without one, reading its id below fails the
  // test.
  const open = data.find(({ status }: { status: string }) => status === '0');
  await page.goto(`/#/subPackageC/mesOrderWork/mesOrderWorkForm?id=${open.id}`);
  await page.getByRole('button', { name: '编辑报工批次1' }).click();
  // It all happens in one call inside the page, because the sheet could be gone between two calls
  // from the test.
  await page.getByRole('combobox', { name: '报工机器' }).evaluate(async (input: HTMLInputElement) => {
    const confirm = [...document.querySelectorAll<HTMLElement>('[role=dialog] .foot button')];
    // A hidden button has no offsetParent, so this finds the confirm button of the sheet that is
    // showing.
    confirm.find(button => button.offsetParent)!.click();
    await new Promise(drawn => requestAnimationFrame(() => requestAnimationFrame(drawn)));
    // The late letter proves something only while the field is still in the page, so a sheet
    // without a closing phase fails the test instead of passing it idly.
    if (!input.isConnected) throw new Error('The sheet has gone at once.');
    input.value = 'a';
    input.dispatchEvent(new InputEvent('input', { bubbles: true }));
  });
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByText('页面出错了')).toBeHidden();
});

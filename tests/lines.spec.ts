/*
 * Tests the card list of a contract page made for tests: typing into cards, the popup for one
 * line, the batch edit, deleting, units and the totals. The address sets the size, with lines
 * counted per unit, so lines=25&groups=12 gives 300. Cards are found by their number in brackets,
 * and expectTotals sums up what they show to compare it with the page's totals. Several tests
 * depend on timing or focus, so the order of their steps is part of what is tested.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './support/fixtures';
import { placeToTap } from './support/phone';

const contract = '/#/fixtures/lines/contract';
// Found by their text: to tell a thousand buttons by their names takes the browser a second each time.
const card = (page: Page, no: string) => page.locator('li', { hasText: `[${no}]` });
/**
 * The title is the first button on a card and opens the popup for its line.
 */
const title = (page: Page, no: string) => card(page, no).getByRole('button').first();
const total = (page: Page, name: string) => page.getByLabel(name, { exact: true });

/** The totals as they must be, summed up from what all cards show. */
async function expectTotals(page: Page) {
  // All inputs are read in one call inside the page, as asking for 300 cards one by one would be
  // slow.
  const { num, amount } = await page.evaluate(() => {
    const read = (card: Element, name: string) => Number(card.querySelector<HTMLInputElement>(`[name=${name}]`)!.value);
    const cards = [...document.querySelectorAll('li')];
    const nums = cards.map(card => read(card, 'num'));
    // Each line is rounded to whole cents before the sum. The discount is a percentage, so 2 × 1.5
    // × 100 gives 300 cents, and dividing the sum by 100 gives the amount.
    const cents = cards.map((card, i) => Math.round(nums[i]! * read(card, 'price') * read(card, 'discount')));
    return { num: nums.reduce((a, b) => a + b, 0), amount: cents.reduce((a, b) => a + b, 0) / 100 };
  });
  await expect(total(page, '总数量')).toHaveText(String(num));
  await expect(total(page, '总金额')).toHaveText(String(amount));
  // Returned so that a test can compare it with a fixed figure; cards and totals that are wrong in
  // the same way would otherwise agree.
  return num;
}

test('300 lines in twelve units: typed, deleted, stepped through and set at once, the totals stay right', async ({
  page,
}) => {
  await page.goto(`${contract}?lines=25&groups=12`);
  // Lines from the first, a middle and the last unit, with 12 each, make the 36 below.
  for (const no of ['A0001', 'A0140', 'A0300']) await card(page, no).getByLabel('数量').fill('12');
  await card(page, 'A0140').getByLabel('单价').fill('2000000');
  // Clicking into the next card takes the focus away, and the price that is too high is cut to
  // 1000000.
  await card(page, 'A0141').getByLabel('单价').click();
  await expect(card(page, 'A0140').getByLabel('单价')).toHaveValue('1000000');
  expect(await expectTotals(page)).toBe(36);

  // None of the lines has been saved, so none has an id.
  await card(page, 'A0139').getByRole('button', { name: '删除' }).dblclick();
  await expect(card(page, 'A0139')).toHaveCount(0);
  await expect(title(page, 'A0140')).toHaveText(/^14\. /);
  await expect(page.getByText('共24条')).toHaveCount(1);

  // Notices are dialogs to the control kit, too.
  const popup = page.locator('[role=dialog]:not(.van-toast)');
  await title(page, 'A0150').click();
  await popup.getByLabel('交易数量').fill('3');
  // A0150 is the last line of its unit, so the next one is the unit's first, A0126, and not A0151.
  await popup.getByLabel('下一条').click();
  // Typed without a click: the number field has to have the focus after the step to the next line.
  await page.keyboard.type('4');
  await popup.getByText('确定').click();
  await expect(card(page, 'A0150').getByLabel('数量')).toHaveValue('3');
  await expect(card(page, 'A0126').getByLabel('数量')).toHaveValue('4');
  // 36 from before, plus 3 and 4.
  expect(await expectTotals(page)).toBe(43);

  for (const [column, value] of [
    ['数量', '2'],
    ['单价', '1.5'],
  ] as const) {
    await page.getByText('批量编辑').click();
    await popup.getByLabel('栏目').selectOption(column);
    await popup.getByLabel('改为').fill(value);
    await popup.getByText('确定').click();
    // The popup has to be gone before the next round, which would otherwise meet the old one.
    await expect(popup).toBeHidden();
  }
  // One of the 300 lines was deleted: 299 × 2 is 598, and at a price of 1.5 that makes 897.
  expect(await expectTotals(page)).toBe(598);
  await expect(total(page, '总金额')).toHaveText('897');
});

test('what a quick user reads further down stays where it is while the rest is drawn', async ({ page }) => {
  await page.goto(`${contract}?lines=25&groups=12`);
  await card(page, 'A0001').waitFor();
  // Keeps the element itself rather than a way to find it, so that the same line is measured
  // before and after the rest is drawn.
  const middle = await page.evaluateHandle(async () => {
    const scroller = document.querySelector('.scroller')!;
    scroller.scrollTop = scroller.scrollHeight / 2;
    const seen = () => document.elementFromPoint(innerWidth / 2, innerHeight / 2)?.closest('li');
    // After the jump the middle may be empty for some frames, so this waits until a line is there.
    while (!seen()) await new Promise(requestAnimationFrame);
    return seen()!;
  });
  const top = () => middle.evaluate(line => line.getBoundingClientRect().top);
  const before = await top();
  await expect(page.locator('li')).toHaveCount(300);
  // A precision of -1 allows a difference of less than 5 pixels.
  expect(await top()).toBeCloseTo(before, -1);
});

test('a keystroke draws one of 200 cards and the totals', async ({ page }) => {
  await page.goto(`${contract}?lines=200`);
  // Also those that nobody scrolls to are there before long, for the browser's search and for screen readers.
  await expect(title(page, 'A0200')).toBeAttached();
  // The focus is set before the observer starts, so what it draws isn't counted as part of the
  // keystroke.
  await card(page, 'A0100').getByLabel('数量').focus();
  await page.evaluate(() => {
    const drawn = new Set<string>();
    // Kept on the window because a later evaluate call has to read it.
    Object.assign(window, { drawn });
    new MutationObserver(changes =>
      changes.forEach(({ target }) => {
        // Changes of text are reported with a text node as their target, and closest exists only
        // on elements.
        const element = target instanceof Element ? target : target.parentElement!;
        drawn.add(
          element.closest('li, .tl-form, header')?.querySelector('button, label, span')?.textContent ??
            element.outerHTML,
        );
      }),
    ).observe(document.body, { subtree: true, childList: true, characterData: true });
  });
  await page.keyboard.type('7');
  // The total is drawn in answer to the key, so the set is read only after it shows.
  await expect(total(page, '总数量')).toHaveText('7');
  const drawn: string[] = await page.evaluate(() => [...(window as any).drawn]);
  // Card 100 and the two places with totals, nothing else. Both sides are sorted, as the order of
  // drawing doesn't matter.
  expect(drawn.sort()).toEqual(['合计信息', '100. [A0100] 遥控越野车100号', '总金额'].sort());
  // Enter moves on to the number of the next card, where the 8 has to arrive.
  await page.keyboard.press('Enter');
  await page.keyboard.type('8');
  await expect(card(page, 'A0101').getByLabel('数量')).toHaveValue('8');
});

test('the total stays above the footer while any line is in sight; a tap leads to all totals', async ({ page }) => {
  await page.goto(`${contract}?lines=200`);
  await card(page, 'A0003').getByLabel('单价').fill('2.5');
  await card(page, 'A0003').getByLabel('数量').fill('10');
  const bar = page.locator('header').filter({ hasText: '合计信息' });
  await expect(bar).toContainText('￥25.00');
  // A ratio of 1 asks for the whole bar, not just an edge of it.
  await expect(bar).toBeInViewport({ ratio: 1 });
  await expect(total(page, '总数量')).not.toBeInViewport();
  await bar.click();
  await expect(total(page, '总数量')).toBeInViewport();
  await expect(total(page, '总数量')).toHaveText('10');
});

test('the number that is typed in stays above the keyboard and the total', async ({ page }) => {
  await page.goto(`${contract}?lines=20`);
  const number = card(page, 'A0003').getByLabel('数量');
  await number.click();
  // Making the window lower stands in for the keyboard that opens on a phone.
  await page.setViewportSize({ width: 390, height: 544 });
  const bar = page.locator('header').filter({ hasText: '合计信息' });
  // From the top of the number field to the top of the bar; a field hidden below the bar would
  // give a negative gap.
  const gap = async () => (await bar.boundingBox())!.y - (await number.boundingBox())!.y;
  // Asked repeatedly, since the page may need a moment to scroll after the change of size.
  await expect.poll(gap).toBeGreaterThan(46);
});

test('a line that was opened and confirmed keeps its 0 and its number beyond the box', async ({ page }) => {
  await page.goto(contract);
  await card(page, 'A0002').getByLabel('单价').fill('0');
  await card(page, 'A0002').getByLabel('数量').fill('20000');
  await title(page, 'A0001').click();
  // Back from the first line goes round to the end; the second step reaches A0002, known by its
  // price of 0.
  await page.getByLabel('上一条').click();
  await page.getByLabel('上一条').click();
  // 0 is a real price and must not be shown as an empty field.
  await expect(page.getByLabel('单价').last()).toHaveValue('0');
  await page.getByText('确定').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(card(page, 'A0002').getByLabel('单价')).toHaveValue('0');
  await expect(card(page, 'A0002').getByLabel('数量')).toHaveValue('20000');
});

test('a second 确定 of the batch edit leaves the lines alone, as does a number left empty; an empty text clears them', async ({
  page,
}) => {
  await page.goto(contract);
  const edit = page.getByRole('button', { name: '批量编辑' });
  const confirm = async () => {
    await page.getByText('确定').click();
    await expect(page.getByRole('dialog')).toBeHidden();
  };
  await edit.click();
  await page.getByLabel('栏目').selectOption('单价');
  await page.getByLabel('改为').fill('9');
  await page.getByText('添加', { exact: true }).click();
  // A column that is chosen in one row can't be chosen in another, so one edit never sets the same
  // column twice.
  await expect(page.getByLabel('栏目').last().getByText('单价')).toBeDisabled();
  await page.getByLabel('栏目').last().selectOption('仓位');
  await page.getByRole('button', { name: '改为' }).click();
  await page.getByText('成品仓-A区-03').click();
  await expect(page.getByRole('button', { name: '改为' })).toContainText('成品仓-A区-03');
  await confirm();
  // Opened again and confirmed at once: the values from the first edit must not be changed.
  await edit.click();
  await confirm();
  await expect(card(page, 'A0003').getByLabel('单价')).toHaveValue('9');
  await expect(card(page, 'A0003')).toContainText('成品仓-A区-03');
  // Both columns are chosen but given no value: the price stays 9, while the location is emptied.
  await edit.click();
  await page.getByLabel('栏目').first().selectOption('单价');
  await page.getByLabel('栏目').last().selectOption('仓位');
  await confirm();
  await expect(card(page, 'A0003')).not.toContainText('成品仓-A区-03');
  await expect(card(page, 'A0003').getByLabel('单价')).toHaveValue('9');
});

test('a number stays with its line when a card goes that stands above it, or its own', async ({ page }) => {
  await page.goto(`${contract}?lines=4`);
  const number = (no: string) => card(page, no).getByLabel('数量');
  for (const [no, num] of [
    ['A0002', '20'],
    ['A0003', '30'],
    ['A0004', '40'],
  ] as const)
    await number(no).fill(num);
  // On an iPhone, a button takes no focus.
  const remove = (no: string) => card(page, no).locator('.trash').dispatchEvent('click');
  // First the card above the one being typed in goes, then that card itself, each time with 12-5
  // still unfinished in A0002. Nothing of it may land in the lines that move up.
  for (const gone of ['A0001', 'A0002']) {
    await number('A0002').focus();
    await page.keyboard.type('12-5');
    await remove(gone);
    await expect(card(page, gone)).toHaveCount(0);
  }
  await expect(number('A0003')).toHaveValue('30');
  await expect(number('A0004')).toHaveValue('40');
  // A composed digit may be told when the next input is in use.
  await number('A0004').focus();
  // The focus is already in A0004 when this input event reaches A0003; the 35 has to go to A0003
  // all the same.
  await number('A0003').evaluate((input: HTMLInputElement) => {
    input.value = '35';
    input.dispatchEvent(new InputEvent('input', { bubbles: true }));
  });
  // 35 from the late event and the untouched 40.
  expect(await expectTotals(page)).toBe(75);
});

test('of two quick taps on a line the first one wins: none opens over a line that goes', async ({ page }) => {
  await page.goto(`${contract}?lines=4`);
  // Slows the popup down so that the second tap falls into its opening.
  await page.addStyleTag({ content: ':root { --van-duration-base: 3s }' });
  const centre = async (name: string) => (await placeToTap(card(page, 'A0002').locator(name))).centre;
  // Both places are measured beforehand, as the popup would cover them after the first tap.
  const [title, trash] = [await centre('.title'), await centre('.trash')];
  await page.touchscreen.tap(...title);
  await page.touchscreen.tap(...trash);
  const popup = page.getByRole('dialog');
  // The line still counts among four, so the tap on the bin did nothing.
  await expect(popup).toContainText('2/4');
  await popup.getByLabel('交易数量').fill('3');
  await popup.getByText('确定').click();
  await expect(popup).toBeHidden();
  await expect(card(page, 'A0002').getByLabel('数量')).toHaveValue('3');

  // The other order: the bin first, then the title. Both clicks are sent within one script, so the
  // page can't draw in between and the title is still there to be hit.
  await page.evaluate(
    places => {
      for (const [clientX, clientY] of places) {
        const tap = { bubbles: true, detail: 1, pointerType: 'touch', clientX, clientY };
        document.elementFromPoint(clientX, clientY)!.dispatchEvent(new PointerEvent('click', tap));
      }
    },
    [trash, title],
  );
  await expect(card(page, 'A0002')).toHaveCount(0);
  await expect(popup).toBeHidden();
});

test('units come, take lines, fold and go', async ({ page }) => {
  await page.goto(`${contract}?lines=1&groups=2`);
  // Two units but one button: one of the units can't be deleted this way.
  await expect(page.getByRole('button', { name: '删除唛头单元' })).toHaveCount(1);
  await page.getByText('+唛头单元').click();
  await page.getByRole('button', { name: '添加商品' }).last().click();
  await expect(page.getByText('海天&伟业')).toBeVisible();
  await page.getByText('选择', { exact: true }).click();
  // The new unit is the last one, and the two lines taken over are numbered from 1 within it.
  await expect(title(page, 'A0902')).toHaveText(/^2\. /);

  await page.getByRole('button', { name: '编辑唛头单元3' }).click();
  // Confirmed without a description, which is refused with a notice; the popup stays open for the
  // text.
  await page.getByText('确定').click();
  await expect(page.getByText('请输入唛头说明')).toBeVisible();
  await page.getByLabel('唛头说明').fill('正面朝上');
  await page.getByText('确定').click();
  await expect(page.getByText('唛头说明：正面朝上')).toBeVisible();

  await page.getByRole('button', { name: '唛头单元3', exact: true }).click();
  await expect(title(page, 'A0901')).toBeHidden();
  // This was the only line of the first unit, so the unit goes too and the others move up: the
  // folded unit 3 is now unit 2 and has to stay folded.
  await card(page, 'A0001').getByRole('button', { name: '删除' }).click();
  await expect(page.getByText('共2条')).toBeVisible();
  await expect(page.getByRole('button', { name: '唛头单元2', exact: true })).toHaveAttribute('aria-expanded', 'false');
  await page.getByRole('button', { name: '删除唛头单元2' }).click();
  // The report keeps both events: the first unit ran empty, then the folded one was deleted, which
  // leaves the unit with A0002.
  await expect(page.getByLabel('报告')).toHaveText('删除A0001，剩0条\n剩1个单元');
  // The last unit stays even without lines, unlike the first one above.
  await card(page, 'A0002').getByRole('button', { name: '删除' }).click();
  await expect(page.getByText('共0条')).toBeVisible();
});

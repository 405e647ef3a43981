/** A phone whose user has chosen a large font. */
import type { Page } from '@playwright/test';

/** Makes all texts of the open pages larger, as such a phone does whatever size they have. */
export const enlargeFont = (page: Page) =>
  page.evaluate(() => {
    const all = [...document.querySelectorAll<HTMLElement>('#app *')];
    const sizes = all.map(element => parseFloat(getComputedStyle(element).fontSize));
    all.forEach((element, i) => (element.style.fontSize = `${1.3 * sizes[i]!}px`));
  });

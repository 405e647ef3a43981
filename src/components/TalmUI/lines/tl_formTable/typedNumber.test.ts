/*
 * Checks what is kept of typed text and when a tap selects the whole number; the selection needs a
 * real input element and its events.
 */
import { expect, test } from 'vitest';
import { selectNumber, typedNumber } from './typedNumber';

test.each([
  ['12.50', '12.50'],
  ['1,200 元', '1200'],
  ['１２。５', '12.5'],
  ['.5', '0.5'],
  ['-3', '-3'],
  ['1-2.3.4', '12.34'],
  ['007', '7'],
  ['0.', '0.'],
  ['箱', ''],
])('of "%s" a number input keeps "%s"', (typed, kept) => {
  expect(typedNumber(typed)).toBe(kept);
});

test('a tap selects the whole number, also where it sets the caret at last; once something is typed, it may', async () => {
  const input = document.createElement('input');
  Object.assign(input, { inputMode: 'decimal', value: '300' });
  const selected = () => input.value.slice(input.selectionStart!, input.selectionEnd!);
  // Sets the caret after the click, as some phones do. Its timer starts after the one that selects
  // again, so the promise resolves once that has run.
  const tap = () => {
    input.click();
    input.setSelectionRange(1, 1);
    return new Promise(resolve => setTimeout(resolve));
  };
  input.addEventListener('focusin', selectNumber);
  input.dispatchEvent(new Event('focusin'));
  await tap();
  expect(selected()).toBe('300');

  input.dispatchEvent(new Event('focusin'));
  // Typing removes the click listener, so the caret stays where the tap put it.
  input.dispatchEvent(new Event('input'));
  await tap();
  expect(selected()).toBe('');
});

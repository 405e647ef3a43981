import { expect, test } from 'vitest';
import { selectNumber, watchInputs } from './typedInputs';

test('a tap selects the whole number, also where it sets the caret at last; once something is typed, it may', async () => {
  const input = document.createElement('input');
  Object.assign(input, { inputMode: 'decimal', value: '300' });
  const selected = () => input.value.slice(input.selectionStart!, input.selectionEnd!);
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
  input.dispatchEvent(new Event('input'));
  await tap();
  expect(selected()).toBe('');
});

test('typing into a number input', async () => {
  watchInputs();
  const input = document.createElement('input');
  input.inputMode = 'decimal';
  document.body.append(input);
  const heard: string[] = [];
  input.addEventListener('input', () => heard.push(input.value));
  const type = (value: string, caret = value.length, isComposing = false) => {
    input.value = value;
    input.setSelectionRange(caret, caret);
    input.dispatchEvent(new InputEvent('input', { bubbles: true, isComposing }));
  };
  input.focus();
  type('00.5', 0);
  type('200.5', 1);
  type('2x00.5', 2);
  expect([heard, input.selectionStart]).toEqual([['00.5', '200.5', '200.5'], 1]);

  type('200.5xi', 7, true);
  expect(input.value).toBe('200.5xi');
  input.dispatchEvent(new CompositionEvent('compositionend'));
  expect(heard.slice(3)).toEqual(['200.5']);

  type('12.');
  input.blur();
  expect(heard.at(-1)).toBe('12');
  input.value = '0E-8';
  input.focus();
  input.blur();
  expect(input.value).toBe('0E-8');
});

import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { useScannerKeys } from './scannerKeys';

const take = vi.fn();
mount({ setup: () => useScannerKeys(take), render: () => null });

let now = 0;
/** Types as a keyboard does, `|` standing for a pause. */
function type(target: HTMLElement, keys: string) {
  for (const key of [...keys, 'Enter']) {
    now += key === '|' ? 1000 : 5;
    if (key === '|') continue;
    const event = new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true });
    Object.defineProperty(event, 'timeStamp', { value: now });
    const isTyped = target.dispatchEvent(event) && key.length === 1;
    if (isTyped && target instanceof HTMLInputElement) target.value += key;
  }
}

function input(inputMode: string, value = '') {
  const element = Object.assign(document.createElement('input'), { inputMode, value });
  document.body.append(element);
  return element;
}

test.each([
  ['a code without a focus', 'body', 'TM000001', ['TM000001'], ''],
  ['a quantity', 'decimal', '12.5', [], '012.5'],
  ['a code into the quantity of the line before', 'decimal', 'TM000001', ['TM000001'], '0'],
  ['a code of digits behind a quantity', 'decimal', '12|6901234567892', ['6901234567892'], '012'],
  ['a text', 'text', 'TM000001', [], '0TM000001'],
])('%s is heard or left alone', (_, place, keys, heard, left) => {
  take.mockClear();
  const target = place === 'body' ? document.body : input(place, '0');
  type(target, `|${keys}`);
  expect(take.mock.calls.flat()).toEqual(heard);
  if (target instanceof HTMLInputElement) expect(target.value).toBe(left);
});

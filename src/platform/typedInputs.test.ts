/*
 * Plays the part of a browser: a test writes the value, sets the caret and then dispatches the
 * event, since a value set by script fires none. `watchInputs` listens on the window in the
 * capture phase, so it corrects an input before that input's own listeners hear of it. It is
 * called once for all tests, and what it remembers of the last text starts anew when another input
 * is typed into.
 */
import { expect, test } from 'vitest';
import { selectNumber, watchInputs } from './typedInputs';

watchInputs();

test('a tap selects the whole number, also where it sets the caret at last; once something is typed, it may', async () => {
  const input = document.createElement('input');
  Object.assign(input, { inputMode: 'decimal', value: '300' });
  const selected = () => input.value.slice(input.selectionStart!, input.selectionEnd!);
  const tap = () => {
    input.click();
    // The caret lands after the click, as on some phones. The timer that the click started runs
    // before the one awaited here, so the selection is back by then.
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
  // The caret stands behind the x, which is dropped, so it moves from 1 to 0. The zeros of "00.5"
  // stayed because the caret was in front of them.
  type('x200.5', 1);
  expect([heard, input.selectionStart]).toEqual([['00.5', '200.5', '200.5'], 0]);

  // While composing, the event is stopped on its way, so `heard` gets nothing until the end of the
  // composition sends a new one.
  type('200.5xi', 7, true);
  expect(input.value).toBe('200.5xi');
  input.dispatchEvent(new CompositionEvent('compositionend'));
  expect(heard.slice(3)).toEqual(['200.5']);

  type('12.');
  input.blur();
  expect(heard.at(-1)).toBe('12');
  // Set without an input event, this counts as the server's text, which leaving the input must not
  // rewrite.
  input.value = '0E-8';
  input.focus();
  input.blur();
  expect(input.value).toBe('0E-8');
});

// In "12-5" the minus vanishes from view but is remembered, so the 5 brings it back. The first ⌫
// then leaves "12-", the second "12", and the 0 makes "120".
test.each([
  ['12.5', 2, '⌫⌫15', '15.5'],
  ['0.5', 1, '⌫1', '1.5'],
  ['1263.5', 6, '99.5', '1263.599.5'],
  ['12', 2, '-5', '12-5'],
  ['12', 2, '-5⌫⌫0', '120'],
  ['3', 1, '箱24只', '3箱24只'],
  // A comma shows as a point at once; the third digit behind it doesn't make thousands of that.
  ['', 0, '1,250', '1.250'],
  ['', 0, '1,250,000', '1.250.000'],
  ['', 0, '7..5', '7.5'],
  ['', 0, '７箱', '7'],
  ['', 0, '--3', '-3'],
  ['', 0, '.5⇤3', '3.5'],
])('%j with the caret at %i and the keys %s holds %s', (start, caret, keys, held) => {
  const input = document.createElement('input');
  Object.assign(input, { inputMode: 'decimal', value: start });
  document.body.append(input);
  let at = caret;
  for (const key of keys) {
    if (key === '⇤') {
      at = 0;
      continue;
    }
    const before = input.value.slice(0, at);
    const text = key === '⌫' ? before.slice(0, -1) : before + key;
    input.value = text + input.value.slice(at);
    input.setSelectionRange(text.length, text.length);
    input.dispatchEvent(new InputEvent('input', { bubbles: true, data: key === '⌫' ? null : key }));
    // The correction may have moved the caret, so the next key goes where it stands now.
    at = input.selectionStart!;
  }
  expect(input.value).toBe(held);
});

test('numbers with a composed word between them stay two, also where they are composed themselves', () => {
  const input = document.createElement('input');
  input.inputMode = 'decimal';
  document.body.append(input);
  for (const data of ['3', '箱', '24']) {
    input.value += data;
    input.dispatchEvent(Object.assign(new CompositionEvent('compositionend'), { data }));
    // As `v-model` does.
    input.dispatchEvent(new Event('input'));
  }
  expect(input.value).toBe('3箱24');
});

test.each<[string, ...typed: [value: string, data: string][]]>([
  ['is pasted over it', ['120', '120']],
  ['is typed over it, with the same digit in front', ['5', '5'], ['53', '3']],
  ['is typed behind a number that the page put there', ['503', '3']],
])('what was dropped behind a number stays away from one that %s', (_, ...typed) => {
  const input = document.createElement('input');
  Object.assign(input, { inputMode: 'decimal', value: '5箱' });
  document.body.append(input);
  const type = (value: string, data: string) => {
    input.value = value;
    input.dispatchEvent(new InputEvent('input', { bubbles: true, data }));
  };
  // "5箱" shows as 5, the very digit that is then typed over it. "503" is not 5 followed by the
  // typed 3, so the 箱 is forgotten there, too.
  for (const start of ['1箱', '5箱']) {
    type(start, start);
    for (const [value, data] of typed) type(value, data);
    expect(input.value).toBe(typed.at(-1)![0]);
  }
});

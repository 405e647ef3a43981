/*
 * Taps the keys of a mounted pad and checks what they do to the input beside it. Each row gives
 * the starting text, the selection in it, the keys and the number expected. Model and element are
 * both compared, so a pad that changed just one of them would fail.
 */
import { mount } from '@vue/test-utils';
import { expect, test } from 'vitest';
import { defineComponent, nextTick, ref } from 'vue';
import numberPad from './numberPad.vue';
import padInput from './padInput.vue';

test.each([
  ['a highlighted price goes with one ⌫', '828', [0, 3], '⌫800', '800'],
  ['the first key takes the place of what is highlighted', '828', [0, 3], '.5', '.5'],
  ['a half-typed number goes on where the caret stands', '12', [2, 2], '5', '125'],
  ['nothing is left to delete', '', [0, 0], '⌫7', '7'],
])('%s', async (_says, start, [from, to], keys, entered) => {
  const text = ref(start);
  const field = ref<HTMLInputElement>();
  const sheet = mount(
    defineComponent({
      components: { numberPad, padInput },
      setup: () => ({ text, field }),
      template: '<padInput v-model="text" /><numberPad :field="field" />',
    }),
    { global: { stubs: { tl_icon: true } } },
  );
  // The input exists only once mounted, so the pad gets it afterwards; the tick passes it on
  // before any key is tapped.
  field.value = sheet.get('input').element;
  await nextTick();
  field.value.setSelectionRange(from!, to!);
  for (const key of keys) {
    // The delete key is found by its label, the others by their text.
    const isKey = (button: { text(): string; attributes(name: string): string | undefined }) =>
      key === '⌫' ? button.attributes('aria-label') === '删除一位' : button.text() === key;
    await sheet.findAll('button').find(isKey)!.trigger('click');
  }
  expect([text.value, field.value.value]).toEqual([entered, entered]);
});

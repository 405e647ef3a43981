/*
 * Mounts one label sheet and counts the elements in its svg, to make sure that the bars of one
 * label don't stay under the next.
 */
import { mount } from '@vue/test-utils';
import { expect, test } from 'vitest';
import { nextTick } from 'vue';
import labelSheet from './labelSheet.vue';

test('a code that no barcode can hold leaves its place empty, also after another label', async () => {
  const label = (barCode: string) => ({ label: { barCode, values: [], opations: null } });
  const sheet = mount(labelSheet, { props: label('C-1') });
  await nextTick();
  const bars = () => sheet.get('svg').element.childElementCount;
  expect(bars()).toBeGreaterThan(0);
  await sheet.setProps(label('茶几'));
  expect(bars()).toBe(0);
});

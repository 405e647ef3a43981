/*
 * Mounts the scroll area with folded attachments between two places, then leads to one of them.
 * The order in the slot decides: `introduction` stands below the attachments, `base` above.
 */
import { mount } from '@vue/test-utils';
import { expect, test } from 'vitest';
import { reactive } from 'vue';
import tl_scroll from './tl_scroll.vue';

test.each([
  ['introduction', true],
  ['base', false],
])('going to the %s opens folded attachments, if they stand above it: %s', async (scrollIntoView, isOpen) => {
  // The area unfolds a module by writing into this object.
  const moduleShowArr = reactive({ attachments: false });
  const area = mount(tl_scroll, {
    props: { moduleShowArr, toggleModuleId: 'attachments' },
    slots: { default: '<p id="base" /><p id="attachments" /><p id="introduction" />' },
  });
  await area.setProps({ scrollIntoView });
  expect(moduleShowArr.attachments).toBe(isOpen);
});

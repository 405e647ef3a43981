/*
 * Mounts the list with small supplier forms and plays its user and its parent at once: marks,
 * removes, adds and fills in forms. Each step is judged by the messages that reach the page's
 * dialog, by the shared `lines` and by the marked line handed back.
 */
import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { nextTick, reactive, ref } from 'vue';
import { pageKey } from '@/platform/pageStack';
import { formFields } from '../tl_form/values';
import formList from './formList.vue';

const show = vi.fn();
/**
 * Takes the messages out as it reads them, so each check sees just those since the last one.
 */
const told = async () => {
  await nextTick();
  return show.mock.calls.splice(0).map(([text]) => text);
};

function open(...names: string[]) {
  const blank = (value = '') => ({ fields: formFields([{ name: 'supplier', tag: 'input', required: true, value }]) });
  const lines = reactive(names.map(blank));
  const marked = ref<(typeof lines)[number]>();
  const list = mount(formList as any, {
    props: {
      lines,
      name: '供应商',
      blank: () => blank(),
      once: { supplier: '请不要重复选择' },
      mark: { label: '是否主供应商', stays: '不能移除主供应商!' },
      'onUpdate:marked': (line: any) => {
        // Hands the mark back as a prop, as a parent with v-model would; otherwise the list would
        // never learn of its own mark.
        marked.value = line;
        void list.setProps({ marked: line });
      },
    },
    global: { provide: { [pageKey as symbol]: { $refs: { tipModal: { show } } } }, stubs: ['tl_icon'] },
  });
  // Counts from 1, as the headings do, while `enter` counts from 0.
  const remove = (i: number) => list.get(`[aria-label="删除供应商${i}"]`).trigger('click', { pointerType: 'mouse' });
  const enter = async (i: number, text: string) => {
    await list.findAll('input:not([type])')[i]!.setValue(text);
    await list.findAll('input:not([type])')[i]!.trigger('blur');
  };
  return { lines, marked, list, remove, enter };
}

test('the marked form stays, keeps its mark when another goes, and loses it with its value', async () => {
  const { lines, marked, list, remove, enter } = open('甲', '乙', '丙');
  await list.findAll('[type=radio]')[1]!.trigger('click');
  await remove(2);
  expect(await told()).toEqual(['不能移除主供应商!']);
  // With 甲 gone, 乙 moves from index 1 to 0 and becomes 供应商1. The mark is tied to the line itself,
  // not to its place.
  await remove(1);
  expect(list.findAll('h3').map(title => title.text())).toEqual(['供应商1', '供应商2']);
  expect(lines.indexOf(marked.value!)).toBe(0);
  await enter(0, '');
  expect(marked.value).toBeUndefined();
});

test('a value that another form holds is refused, and the page hears nothing of it', async () => {
  const { lines, list, enter } = open('甲');
  await list.get('.add').trigger('click');
  await enter(1, '甲');
  expect(await told()).toEqual(['请不要重复选择']);
  expect(lines.map(({ fields }) => fields[0]!.value)).toEqual(['甲', '']);
  expect(list.emitted('changed')).toBeUndefined();
  await enter(1, '乙');
  // Just 乙 was reported: the refused 甲 would have made it two.
  expect(list.emitted('changed')).toHaveLength(1);
});

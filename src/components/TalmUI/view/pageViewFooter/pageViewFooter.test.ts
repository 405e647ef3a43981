/*
 * Checks which buttons the two footers of a view offer for a status, and what they report when a
 * menu entry is chosen. One footer takes its buttons from separate props, the other from a
 * `structure` that the view declares.
 */
import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { pageKey } from '@/platform/pageStack';
import pageViewFooter_2 from '../pageViewFooter_2/pageViewFooter_2.vue';
import pageViewFooter from './pageViewFooter.vue';

const global = { provide: { [pageKey as symbol]: { $refs: {} } } };

const more = [
  { text: '复制', value: '0' },
  { text: '跟踪', value: '1' },
];
const audit = ['审核', '反审'];
const cancel = ['注销', '反注销'];
/**
 * Declared in the opposite order to the one in which the buttons are drawn. The menu is empty, so
 * no 更多 is expected.
 */
const barcode = [
  { type: 'auditOrRevoke' as const, text: '结束' },
  { type: 'edit' as const, text: '编辑' },
  { type: 'print' as const, text: '打印' },
  { type: 'more' as const, popupList: [] },
];

// Status '0' offers editing and the first operation, or 结束 as declared. Other values drop 编辑 and
// offer the reverse: the second operation, or the declared text with 反 in front. An empty status
// counts among these, hence 反审.
test.each([
  [{ status: '0', isShowPrint: true, viewFooterMoreList: more, operations: audit }, ['更多', '打印', '编辑', '审核']],
  [{ status: '0', operations: cancel }, ['编辑', '注销']],
  [{ status: '1', operations: cancel }, ['反注销']],
  [{ status: '', operations: audit }, ['反审']],
  [{ status: '0', structure: barcode }, ['打印', '编辑', '结束']],
  [{ status: '1', structure: barcode }, ['打印', '反结束']],
])('%j offers %j', (props, texts) => {
  const footer = mount('structure' in props ? pageViewFooter_2 : (pageViewFooter as any), { props, global });
  expect(footer.findAll('button').map(button => button.text())).toEqual(texts);
});

test('a menu entry is told by its value, or by its text where the view declares its buttons itself', async () => {
  const choose = async (footer: ReturnType<typeof mount>) => {
    await footer.get('button').trigger('click');
    // The second entry, 跟踪, whose value is '1'.
    await footer.findAll('[role=menuitem]')[1]!.trigger('click');
    await vi.waitFor(() => expect(footer.emitted('moreControlChange')).toHaveLength(1));
    return footer.emitted('moreControlChange')![0]![0];
  };
  expect(await choose(mount(pageViewFooter, { props: { viewFooterMoreList: more }, global }))).toBe('1');
  const structure = [{ type: 'more' as const, popupList: more }];
  expect(await choose(mount(pageViewFooter_2 as any, { props: { structure }, global }))).toBe('跟踪');
});

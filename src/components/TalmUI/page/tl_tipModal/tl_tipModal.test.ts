/*
 * Checks the dialog in its two uses: `showTipModal` opens it through the page's `$refs`, or a page
 * binds its properties. Both are judged by the texts on the screen and by what the dialog emits.
 */
import { flushPromises, mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { nextTick } from 'vue';
import { showTipModal } from '@/utils/pageFeedback';
import tl_tipModal from './tl_tipModal.vue';

vi.mock('@/platform/useCover', () => ({ useCover: () => undefined }));

function open(props = {}) {
  const dialog = mount(tl_tipModal, { props });
  // The message comes first, then the buttons, so one comparison also shows whether 取消 is there.
  const texts = () => dialog.findAll('.van-dialog__message, button').map(part => part.text());
  const tap = (text: string) =>
    dialog
      .findAll('button')
      .find(button => button.text() === text)!
      .trigger('click');
  return { dialog, texts, tap, isOpen: () => dialog.findComponent({ name: 'van-dialog' }).props('show') };
}

test('a message is dropped while another is open; the answer to the first may ask the next', async () => {
  const { dialog, texts, tap, isOpen } = open();
  const page = { $refs: { tipModal: dialog.vm } };
  const dropped = vi.fn();
  const next = vi.fn();
  // The last argument asks for two buttons. The second question is asked from within the first
  // answer, when the dialog must already be free again.
  showTipModal(page, '确定要删除吗?', () => showTipModal(page, '真的吗?', next), true);
  showTipModal(page, '已审核', dropped);
  await flushPromises();
  expect(texts()).toEqual(['确定要删除吗?', '取消', '确定']);
  await tap('确定');
  await flushPromises();
  expect(texts()).toEqual(['真的吗?', '确定']);
  await tap('确定');
  expect([next.mock.calls.length, dropped.mock.calls.length, isOpen()]).toEqual([1, 0, false]);
  // The index tells which button confirmed: 1 beside 取消, 0 when it stands alone.
  expect(dialog.emitted('confirmBtn')).toEqual([[{ index: 1 }], [{ index: 0 }]]);
});

test('a page opens it by its properties as often as it likes, and 取消 confirms nothing', async () => {
  const { dialog, texts, tap, isOpen } = open({ modalShow: true, tipContent: '是否保存?', isDouble: true });
  await nextTick();
  // The text changes while the dialog is open and must show at once.
  await dialog.setProps({ tipContent: '折扣小于规则，是否保存?' });
  expect(texts()).toEqual(['折扣小于规则，是否保存?', '取消', '确定']);
  await tap('取消');
  expect([dialog.emitted('update:modalShow'), dialog.emitted('confirmBtn')]).toEqual([[[false]], undefined]);
  // The dialog only asks to be closed; the page has to set the property to false before true can
  // open it again.
  await dialog.setProps({ modalShow: false });
  await dialog.setProps({ modalShow: true });
  expect(isOpen()).toBe(true);
});

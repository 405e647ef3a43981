/*
 * Mounts two tree components on a small three-level tree and checks what they show and which
 * events reach the page. Both report a tap with the top node of the branch and the tapped node,
 * however deep that lies. The folding and deleting buttons are found by their labels, which
 * contain the node's text.
 */
import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import CategoryTreeView from './CategoryTreeView.vue';
import CountTreeNode from './CountTreeNode.vue';
import type { TreeNode } from './treeNode';

vi.mock('vant/es/swipe-cell/style', () => ({}));

const leaf: TreeNode = { id: '111', pId: '11', text: '六角螺栓', isShow: true, selectedItemList: [1, 2] };
const tree = (): TreeNode => ({
  id: '1',
  pId: '0',
  text: '五金',
  isShow: true,
  collapsed: false,
  children: [
    { id: '11', pId: '1', text: '螺栓', isShow: true, collapsed: false, children: [leaf] },
    { id: '12', pId: '1', text: '隐藏的分类', isShow: false },
  ],
});
const global = { stubs: { tl_icon: true } };
const categories = (props = {}) => mount(CategoryTreeView, { props: { treeData: [tree()], ...props }, global });

test('a tap three levels down names the top of its branch; folding selects nothing', async () => {
  const view = categories();
  expect(view.text()).not.toContain('隐藏的分类');
  await view.find('[aria-label="收起螺栓"]').trigger('click');
  expect(view.emitted('collapsHandleCallBack')).toMatchObject([[{ id: '11' }]]);
  expect(view.emitted('treeClick')).toBeUndefined();

  // The last caption is still that of 六角螺栓: the tap on the fold has told the page, but has not
  // taken the leaf out of the tree.
  await view.findAll('.caption').at(-1)!.trigger('click');
  expect(view.emitted('treeClick')).toMatchObject([[{ id: '1' }, { id: '111' }]]);
  await view.find('[aria-label="删除六角螺栓"]').trigger('click');
  expect(view.emitted('controlItemCallBack')).toMatchObject([['2', { id: '111' }]]);
});

// The third case replaces the whole tree by a node with the id "0".
test.each([
  ['read-only', { readonly: true }],
  ['for selection only', { isOnlySelect: true }],
  ['the root', { treeData: [{ id: '0', text: '全部', isShow: true }] }],
])('%s: nothing can be edited or deleted', (_, props) => {
  expect(categories(props).find('[aria-label^="删除"]').exists()).toBe(false);
});

test('a row of a selection drawer unfolds by itself and counts what was chosen under it', async () => {
  const row = mount(CountTreeNode, { props: { node: { ...tree(), collapsed: undefined } } });
  expect(row.text()).toBe('五金');
  // One tap is enough to reach the third level, since 螺栓 below is already open.
  await row.find('[aria-label="展开五金"]').trigger('click');
  expect(row.text()).toContain('六角螺栓 (2)');
  await row.findAll('.caption').at(2)!.trigger('click');
  expect(row.emitted('nodeClick')).toMatchObject([[{ id: '1' }, { id: '111' }]]);
});

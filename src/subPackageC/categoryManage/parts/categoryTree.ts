/** The tree that the rows of categories make, whatever their order. */
import { reactive } from 'vue';
import type { TreeNode } from '@/components/TalmUI/form/treeView/treeNode';
import type { Category } from '@/records/common';
import type { CustomerCategory } from '@/records/partners';

/** Those of customers alone say what kind of sale they mean. */
type AnyCategory = Pick<Category, 'id' | 'pId' | 'name'> & Partial<CustomerCategory>;

export type CategoryNode = AnyCategory & TreeNode & { wholeName: string; children: CategoryNode[] };

/** Nodes by their ids. With a keyword, only those show that have it in their name, and what lies above them. */
export function categoryNodes(rows: AnyCategory[], keyword = ''): Map<string, CategoryNode> {
  const names = new Map(rows.map(({ id, name }) => [id, name]));
  const wholeName = ({ pIds, name }: AnyCategory) =>
    [...(pIds ?? '').split(',').flatMap(id => names.get(id) ?? []), name].join('-');
  const nodes = new Map(
    rows.map((row): [string, CategoryNode] => {
      const state = { children: [], selected: false, collapsed: false, isShow: row.name.includes(keyword.trim()) };
      return [row.id, reactive({ ...row, text: row.name, wholeName: wholeName(row), ...state })];
    }),
  );
  for (const node of nodes.values()) {
    parentOf(node, nodes)?.children.push(node);
    for (let above = node.isShow && parentOf(node, nodes); above && !above.isShow; above = parentOf(above, nodes))
      above.isShow = true;
  }
  return nodes;
}

const parentOf = ({ id, pId }: CategoryNode, nodes: Map<string, CategoryNode>) =>
  id === '0' ? undefined : nodes.get(pId);

/** The nodes without anything above them, as far as is known. */
export const topsOf = (nodes: Map<string, CategoryNode>) => [...nodes.values()].filter(node => !parentOf(node, nodes));

/** Fund categories: what money is for. */
import { getFiCostBaseTree } from '@/api/fi';
import type { fieldOf } from '@/components/TalmUI/form/tl_form/types';
import type { FundCategory } from '@/records/finance';

export type CategoryNode = FundCategory & { children: CategoryNode[]; collapsed: boolean };

/** Nests flat rows, all in sight; one whose parent is missing is left out. */
export function categoryTree(rows: FundCategory[]): CategoryNode[] {
  const nodes = rows.map((row): CategoryNode => ({ ...row, children: [], collapsed: false }));
  const byId = new Map(nodes.map(node => [String(node.id), node]));
  const [tops, others] = [nodes.filter(({ pId }) => pId === '0'), nodes.filter(({ pId }) => pId !== '0')];
  for (const node of others) byId.get(String(node.pId))?.children.push(node);
  return tops;
}

/** Each with those above it, as in "经营费用/运输费". */
export const categoryOptions = (nodes: CategoryNode[], above = ''): { text: string; value: string }[] =>
  nodes.flatMap(({ id, name, children }) => [
    { text: above + name, value: id },
    ...categoryOptions(children, `${above}${name}/`),
  ]);

/** All categories on a wheel, for a search: one of them stands for all below it, too. */
export const allCategories: fieldOf<'picker'>['extParams'] = {
  apiFunction: getFiCostBaseTree,
  queryBody: { incIds: '', extIds: '' },
  specialFormatFun: ({ data }: { data?: FundCategory[] }) => [
    { text: '', value: '' },
    ...categoryOptions(categoryTree(data ?? [])),
  ],
};

/** Category trees: flat rows that name their parent and all their ancestors. */
import type { Category, SavedCategory } from '../src/records/common';
import type { Partly } from '../src/records/fields';
import { readJson, Refusal, type Call, type Calls, type Context, type Fields } from './calls';
import type { UsedBy } from './entity';
import { isUsed } from './records';
import type { GoodsCategory, Tables } from './tables';

export interface Tree {
  table: { [Name in keyof Tables]: Tables[Name] extends Category ? Name : never }[keyof Tables];
  /** Records that hold a category: their table and the field with its id. */
  usedBy?: UsedBy;
}

/** The saved node stands in a field of its own as JSON text, or its keys are the fields themselves. */
function sentNode(fields: Fields, field: string): Partly<SavedCategory> {
  if (fields[field]) return readJson(fields[field]);
  const { id, type, name, sort } = fields;
  return { id, type, name, sort, parent: { id: fields['parent.id'] } };
}

/** What lies below a node goes with it. */
function placeBelow({ id, pIds }: Category, rows: Category[]) {
  for (const row of rows.filter(({ pId }) => pId === id)) {
    row.pIds = `${pIds},${id}`;
    placeBelow(row, rows);
  }
}

function saveNode({ table }: Tree): Call {
  return (fields, { company }) => {
    const { id, parent, ...sent } = sentNode(fields, `${table}Json`);
    if (!sent.name?.trim()) throw new Refusal('类型名称不能为空');
    const categories = company.table(table);
    const above = parent?.id && parent.id !== '0' ? categories.get(parent.id) : undefined;
    const node = { ...sent, pId: above?.id ?? '0', pIds: above ? `${above.pIds},${above.id}` : '0' };
    if (!id) return { msg: '保存成功', id: categories.add(node).id };
    const before = categories.get(id);
    if (!before) throw new Refusal('该分类不存在或已被删除');
    if (`${node.pIds},`.includes(`,${id},`)) throw new Refusal('上级目录不能是该分类自己或其下级');
    Object.assign(before, node);
    placeBelow(before, categories.rows);
    return { msg: '保存成功', id };
  };
}

export function treeCalls(path: string, tree: Tree): Calls {
  const rowsOf = ({ company }: Context): GoodsCategory[] => company.table(tree.table).rows;
  return {
    [`${path}/treeData`]: ({ type }, context) => ({
      data: rowsOf(context)
        .filter(row => !type || !row.type || row.type === type)
        .toSorted((one, other) => Number(one.sort) - Number(other.sort)),
    }),
    [`${path}/save`]: saveNode(tree),
    [`${path}/delete`]: ({ id }, context) => {
      const node = context.company.table(tree.table).get(id);
      if (!node) throw new Refusal('该分类不存在或已被删除');
      if (isUsed({ ...tree.usedBy, [tree.table]: 'pId' }, id, context))
        throw new Refusal('该节点中存在数据，不能删除！');
      context.company.table(tree.table).remove(node);
      return { msg: '删除成功' };
    },
  };
}

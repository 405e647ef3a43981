/** Category trees: flat rows that name their parent and all their ancestors. */
import type { Category, SavedCategory } from '../src/records/common';
import type { Partly } from '../src/records/fields';
import { readJson, Refusal, type Call, type Calls, type Context, type Fields } from './calls';
import { named } from './links';
import type { GoodsCategory, Tables } from './tables';

/** The tables that hold such a tree. */
export type TreeName = { [Name in keyof Tables]: Tables[Name] extends Category ? Name : never }[keyof Tables];

/** The saved node stands in a field of its own as JSON text, or its keys are the fields themselves. */
function sentNode(fields: Fields, field: string): Partly<SavedCategory> {
  // An empty field counts as absent here, so the flat fields are read instead.
  if (fields[field]) return readJson(fields[field]);
  const { id, type, name, sort } = fields;
  return { id, type, name, sort, parent: { id: fields['parent.id'] } };
}

/** What lies below a node goes with it. */
function placeBelow({ id, pIds }: Category, rows: Category[]) {
  // Only direct children are picked; the recursion reaches the rest. A child gets its new path
  // before its own children build on it: below node 5 with the path "0,2", a child has "0,2,5" and
  // its child 8 passes on "0,2,5,8".
  for (const row of rows.filter(({ pId }) => pId === id)) {
    row.pIds = `${pIds},${id}`;
    placeBelow(row, rows);
  }
}

function saveNode(table: TreeName): Call {
  return (fields, { company }) => {
    const { id, parent, ...sent } = sentNode(fields, `${table}Json`);
    if (!sent.name?.trim()) throw new Refusal('类型名称不能为空');
    const categories = company.table(table);
    // A parent id that the table doesn't know also gives undefined, so the node then stands at the
    // top, with "0" as parent and path.
    const above = parent?.id && parent.id !== '0' ? categories.get(parent.id) : undefined;
    const node = { ...sent, pId: above?.id ?? '0', pIds: above ? `${above.pIds},${above.id}` : '0' };
    if (!id) return { msg: '保存成功', id: categories.add(node).id };
    const before = categories.get(id);
    if (!before) throw new Refusal('该分类不存在或已被删除');
    // The commas keep ids whole: the path "0,3,12" holds ",12," but not ",2,". This has to be
    // refused before anything is assigned, because placeBelow would never end in a circle of
    // nodes.
    if (`${node.pIds},`.includes(`,${id},`)) throw new Refusal('上级目录不能是该分类自己或其下级');
    Object.assign(before, node);
    placeBelow(before, categories.rows);
    return { msg: '保存成功', id };
  };
}

export function treeCalls(path: string, table: TreeName): Calls {
  const rowsOf = ({ company }: Context): GoodsCategory[] => company.table(table).rows;
  return {
    [`${path}/treeData`]: ({ type }, context) => ({
      data: rowsOf(context)
        .filter(row => !type || !row.type || row.type === type)
        .toSorted((one, other) => Number(one.sort) - Number(other.sort)),
    }),
    [`${path}/save`]: saveNode(table),
    [`${path}/delete`]: ({ id }, context) => {
      const { company } = context;
      const node = company.table(table).get(id);
      if (!node) throw new Refusal('该分类不存在或已被删除');
      // Direct children are enough to ask for, since deeper nodes hang on one of them.
      if (rowsOf(context).some(({ pId }) => pId === id) || named(company).has(node.id))
        throw new Refusal('该节点中存在数据，不能删除！');
      company.table(table).remove(node);
      return { msg: '删除成功' };
    },
  };
}

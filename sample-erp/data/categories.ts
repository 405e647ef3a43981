/*
 * Fills the category trees from the table below: for each top category one row, then a row for
 * each name under it. A child carries its parent's id and the path from the root, so the parent
 * must be added first. The product tree then gets numbered series according to the size asked for.
 */
import type { CustomerCategory } from '../../src/records/partners';
import type { Company } from '../company';
import type { GoodsCategory } from '../tables';
import type { TreeName } from '../trees';

/** Each tree: what all its rows carry, and the top categories with those below them. */
const trees: [table: TreeName, common: Partial<GoodsCategory & CustomerCategory>, tops: Record<string, string>][] = [
  [
    'wmsProductType',
    { type: '0' },
    {
      遥控玩具: '遥控车,遥控飞行器',
      益智玩具: '积木,拼图',
      惯性玩具: '工程车,火车',
      电动玩具: '机器人,电动宠物',
      音乐玩具: '',
    },
  ],
  ['wmsProductType', { type: '1' }, { 车身组件: '', 电子组件: '', 包装组件: '' }],
  ['wmsMaterialType', { type: '2' }, { 塑胶原料: '', 色粉油漆: '', 电子元件: '', 包装材料: '', 五金配件: '' }],
  ['wmsMaterialType', { type: '3' }, { 车壳胶件: '', 传动胶件: '', 装饰胶件: '' }],
  ['crmCustomerType', { saleType: '0' }, { 国内批发: '华南,华东,北方', 连锁商超: '' }],
  ['crmCustomerType', { saleType: '1' }, { 外贸公司: '' }],
  ['crmCustomerType', { saleType: '2' }, { 电商平台: '' }],
  ['wmsSupplierType', {}, { 原料供应商: '', 包装供应商: '', 电子供应商: '', 委外加工商: '' }],
  ['wmsWarehouseType', {}, { 成品仓: '', 半成品仓: '', 原料仓: '', 胶件仓: '', 委外仓: '' }],
  ['tmsCarCategory', {}, { 厢式货车: '', 平板货车: '', 面包车: '' }],
];

/** Beside these, a large assortment has a series of its own for each hundred of its products. */
export function seedCategories(company: Company, rows: number) {
  for (const [table, common, tops] of trees) {
    // Hides the parameter of the same name inside this loop; below the loop, `rows` is the number
    // again.
    const rows = company.table<TreeName>(table);
    for (const [name, below] of Object.entries(tops)) {
      // A function, so that the length is read anew for each row: a first top gets "1", its two
      // children "2" and "3", the next top "4".
      const sort = () => String(rows.rows.length + 1);
      const top = rows.add({ ...common, name, sort: sort(), pId: '0', pIds: '0' });
      // Splitting an empty string gives one empty name, which the filter drops; otherwise a top
      // without children would get a nameless one.
      for (const child of below.split(',').filter(Boolean)) {
        rows.add({ ...common, name: child, sort: sort(), pId: top.id, pIds: `0,${top.id}` });
      }
    }
  }
  const series = company.table('wmsProductType');
  // 250 rows give three series, sorted 101 to 103 and thus behind the fixed categories; 0 rows
  // give none.
  for (let number = 1; number <= Math.ceil(rows / 100); number++) {
    series.add({ type: '0', name: `系列 ${number}`, sort: String(100 + number), pId: '0', pIds: '0' });
  }
}

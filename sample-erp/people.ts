/** The registry of people by role: drivers "2", car followers "3", salesmen "4", keepers "5", workshops "6", purchasers "8". */
import type { Calls, Row } from './calls';
import { has, is } from './filters';
import { list, type Entity } from './records';

const person: Entity = {
  name: '人员',
  table: 'crmConsignee',
  filters: { moduleType: is('moduleType'), keywords: has('name', 'tel') },
};

/** The title under which pickers get the name of a person of each role. */
const titles: Record<string, string> = { 2: '司机名称', 3: '跟车人名称' };

export const peopleCalls: Calls = {
  '/app/crm/crmConsignee/getList': (fields, context) =>
    list(person, { under: 'list' })({ ...fields, pageSize: fields.isPage ? fields.pageSize : '' }, context),
  '/app/crm/crmConsignee/selectListData': list(person, {
    row: (each): Row =>
      each.moduleType === '5'
        ? { id: each.id, crmConsignee: each }
        : { id: each.id, [titles[each.moduleType] ?? '姓名']: each.name },
  }),
};

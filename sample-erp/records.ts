/** The calls that every kind of record has: list, form, view, save, audit, revoke, delete. */
import { readJson, Refusal, type Call, type Calls, type Context, type Fields, type Row } from './calls';
import { author, now, textAt } from './values';
import { usual, type Filter } from './filters';

export interface Entity {
  /** What messages call such a record. */
  name: string;
  table: string;
  /** New records get a number with this prefix. */
  prefix?: string;
  /** Field of the number, "no" unless named. */
  numberField?: string;
  /** Field that holds "0" before and "1" after the audit; without it there is no audit. */
  status?: string;
  /** Fields that a saved record must have, with their labels. */
  required?: Record<string, string>;
  /** Nested records by their dotted name, and the table that each comes from. */
  links?: Record<string, string>;
  /** Query fields of the lists, beside the usual ones. */
  filters?: Record<string, Filter>;
  /** A record as the lists show it. */
  row?: (record: Row, context: Context) => Row;
  /** A record as the view shows it. */
  view?: (record: Row, context: Context) => Row;
  /** What a list reply says of all rows of the query. */
  totals?: (rows: Row[], context: Context) => Row;
  /** Completes a record that is about to be saved, or refuses it. */
  complete?: (record: Row, context: Context) => void;
  /** Why an audited record must stay audited, if it must. */
  settled?: (record: Row) => string | false;
  /** Records that keep this one from being deleted: their table and the field with its id. */
  usedBy?: Record<string, string>;
}

interface ListOptions extends Pick<Entity, 'filters' | 'row' | 'totals'> {
  /** Where the reply holds the rows. */
  under?: 'data' | 'list';
}

function sorted(rows: Row[], order: string): Row[] {
  const keys = order.split(',').filter(Boolean);
  if (!keys.length) return rows;
  const compare = (one: Row, other: Row, key: string) => {
    const [column, direction] = key.trim().split(/[ =]/);
    // Some pages name the database's column, such as "a.main_no".
    const name = column.replace(/^a\./, '').replace(/_(\w)/g, (_, letter: string) => letter.toUpperCase());
    const [a, b] = [textAt(one, name), textAt(other, name)];
    const difference = a !== '' && b !== '' && !isNaN(+a - +b) ? +a - +b : a < b ? -1 : a > b ? 1 : 0;
    return direction === 'desc' ? -difference : difference;
  };
  return rows.toSorted((one, other) => keys.reduce((found, key) => found || compare(one, other, key), 0));
}

/** One page of the rows that match the fields; all rows when no page size is asked for. */
export function list(entity: Entity, options: ListOptions = {}): Call {
  const { under = 'data', row = entity.row, totals = entity.totals } = options;
  const filters = new Map(Object.entries({ ...usual, ...entity.filters, ...options.filters }));
  return (fields, context) => {
    const asked: Fields = { ...fields, ...readJson(fields.queryStr) };
    const tests = Object.entries(asked).flatMap(([name, value]) => {
      const test = filters.get(name);
      return test && value !== '' ? [(record: Row) => test(record, String(value))] : [];
    });
    const matching = context.company.table(entity.table).rows.filter(record => tests.every(test => test(record)));
    const order = fields['page.orderBy'] || (fields.orderBy && `${fields.orderBy} ${fields.sortType}`) || '';
    const found = sorted(matching, order);
    const size = Number(fields.pageSize) || found.length;
    const start = (Math.max(1, Number(fields.pageNo) || 1) - 1) * size;
    return {
      count: found.length,
      lastPage: start + size >= found.length,
      [under]: found.slice(start, start + size).map(record => (row ? row(record, context) : record)),
      ...totals?.(found, context),
    };
  };
}

function find(entity: Entity, id: string, { company }: Context): Row {
  const record = company.table(entity.table).get(id);
  if (!record) throw new Refusal(`${entity.name}不存在或已被删除`);
  return record;
}

/** One record under `data`. */
export function view(entity: Entity): Call {
  return ({ id }, context) => {
    const record = find(entity, id, context);
    return { data: entity.view ? entity.view(record, context) : record };
  };
}

/** One record for editing; without an id an empty one. */
export function form(entity: Entity): Call {
  return ({ id }, context) => ({ data: id ? find(entity, id, context) : {} });
}

const isAudited = ({ status }: Entity, record: Row) => !!status && record[status] === '1';

/** Puts the records themselves in place of nested ids, so that names and prices are always today's. */
function link(holder: any, steps: string[], table: string, context: Context): void {
  if (Array.isArray(holder)) return holder.forEach(each => link(each, steps, table, context));
  const [step, ...rest] = steps;
  const value = holder?.[step];
  if (!value) return;
  if (rest.length) return link(value, rest, table, context);
  if (!value.id) return;
  const record = context.company.table(table).get(value.id);
  if (!record) throw new Refusal(`“${value.name || value.id}”不存在或已被删除`);
  holder[step] = record;
}

/** Saves a record sent as JSON text: a new one without an id, else the one with that id. */
export function save(entity: Entity, field = `${entity.table}Json`, unpack = (sent: Row) => sent): Call {
  return (fields, context) => {
    const { id, ...sent } = unpack(readJson(fields[field]));
    const table = context.company.table(entity.table);
    const before = id ? find(entity, id, context) : undefined;
    if (before && isAudited(entity, before)) throw new Refusal(`该${entity.name}已审核，不能修改`);
    for (const [name, label] of Object.entries(entity.required ?? {})) {
      if (!textAt(sent, name).trim()) throw new Refusal(`${label}不能为空`);
    }
    for (const [name, from] of Object.entries(entity.links ?? {})) link(sent, name.split('.'), from, context);
    const { numberField = 'no', prefix, status } = entity;
    if (prefix && !sent[numberField]) sent[numberField] = before?.[numberField] || table.number(prefix);
    entity.complete?.(sent, context);
    if (before) Object.assign(before, sent);
    const created = { createBy: author(context.user), createDate: now(), ...(status && { [status]: '0' }) };
    return { msg: '保存成功', id: (before ?? table.add({ ...sent, ...created })).id };
  };
}

interface Change {
  /** The change as messages name it. */
  verb: string;
  /** Why a record can't be changed so, if it can't. */
  refuse?: (record: Row, context: Context) => string | false | undefined;
  apply: (record: Row, context: Context) => void;
}

/** Changes the named records, all of them or, when one can't be changed, none. */
export function change(entity: Entity, { verb, refuse, apply }: Change): Call {
  return (fields, context) => {
    const ids = new Set((fields.ids || fields.id || '').split(',').filter(Boolean));
    if (!ids.size) throw new Refusal(`请选择要${verb}的${entity.name}`);
    const records = [...ids].map(id => find(entity, id, context));
    for (const record of records) {
      const reason = refuse?.(record, context);
      if (!reason) continue;
      throw new Refusal(`${entity.name}“${record[entity.numberField ?? 'no'] || record.name}”${reason}，不能${verb}`);
    }
    records.forEach(record => apply(record, context));
    return { msg: `${verb}成功` };
  };
}

export const audit = (entity: Entity) =>
  change(entity, {
    verb: '审核',
    refuse: record => isAudited(entity, record) && '已审核',
    apply: (record, { user }) =>
      Object.assign(record, { [entity.status!]: '1', auditBy: author(user), auditDate: now() }),
  });

export const revoke = (entity: Entity) =>
  change(entity, {
    verb: '反审',
    refuse: record => (isAudited(entity, record) ? entity.settled?.(record) : '未审核'),
    apply: record => Object.assign(record, { [entity.status!]: '0', auditBy: undefined, auditDate: undefined }),
  });

export function isUsed(usedBy: Record<string, string> = {}, id: string, { company }: Context): boolean {
  return Object.entries(usedBy).some(([table, field]) =>
    company.table(table).rows.some(row => textAt(row, field) === id),
  );
}

export const remove = (entity: Entity) =>
  change(entity, {
    verb: '删除',
    refuse: (record, context) =>
      isAudited(entity, record) ? '已审核' : isUsed(entity.usedBy, record.id, context) && '已有业务单据',
    apply: (record, { company }) => company.table(entity.table).remove(record),
  });

const usualNames = {
  list: 'listData',
  form: 'form',
  view: 'view',
  save: 'save',
  remove: 'ajaxDelete',
  audit: 'ajaxAudit',
  revoke: 'ajaxRevoke',
};

/**
 * The calls of an entity below its path. `names` holds those that are called otherwise here (an empty name leaves
 * the call out), `others` what this entity answers besides or in its own way.
 */
export function recordCalls(
  path: string,
  entity: Entity,
  names: Partial<typeof usualNames> = {},
  others: Calls = {},
): Calls {
  const makers = { list, form, view, save, remove, ...(entity.status && { audit, revoke }) };
  const calls = Object.entries(makers).flatMap(([kind, make]): [string, Call][] => {
    const name = { ...usualNames, ...names }[kind as keyof typeof usualNames];
    return name ? [[name, make(entity)]] : [];
  });
  return Object.fromEntries([...calls, ...Object.entries(others)].map(([name, call]) => [`${path}/${name}`, call]));
}

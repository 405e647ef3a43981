/** What records name others: a link leads to the record itself, and what is named can't be deleted. */
import { NO_SOURCE, Refusal, type Row } from './calls';
import type { Company } from './company';
import type { Entity } from './entity';
import type { TableName } from './tables';
import { textsAt } from './values';

/** Some documents name a warehouse where others name one of its shelves. */
const linked = (company: Company, table: TableName, id: string) =>
  company.table(table).get(id) ?? (table === 'wmsPosition' ? company.table('wmsWarehouse').get(id) : undefined);

/** Puts the records themselves in place of nested ids, so that names and prices are always today's. */
export function linkAll(record: Row, links: Record<string, TableName> = {}, company: Company) {
  for (const [name, table] of Object.entries(links)) {
    const steps = name.split('.');
    const last = steps.pop()!;
    const holder = steps.reduce((each, step) => each?.[step], record);
    const { id, name: shown } = holder?.[last] ?? {};
    // An untouched picker sends 0.
    if (!id || id == 0) continue;
    const found = linked(company, table, id);
    if (!found) throw new Refusal(shown ? `“${shown}”不存在或已被删除` : NO_SOURCE);
    holder[last] = found;
  }
}

const kinds = new Set<Entity>();

/** Lets the links of this kind of record count. */
export const heed = (entity: Entity) => void kinds.add(entity);

/** The fields in which records of a kind have the ids of others. */
const idsIn = ({ links = {}, lines = {}, ids = [] }: Entity) => [
  ...ids,
  ...Object.keys(links).map(name => `${name}.id`),
  ...Object.entries(lines).flatMap(([list, each]) =>
    ['product', 'material', 'goods', ...Object.keys(each ?? {})].map(name => `${list}.${name}.id`),
  ),
];

/** The ids of all records that others name. */
export function named(company: Company): Set<string> {
  const found = new Set<string>();
  for (const kind of kinds) {
    for (const field of idsIn(kind)) {
      for (const row of company.table(kind.table).rows) for (const id of textsAt(row, field)) found.add(id);
    }
  }
  // Who names a lot needs the place where it lies.
  for (const { id, warehouse } of company.table('wmsStock').rows) if (found.has(id)) found.add(warehouse.id);
  return found;
}

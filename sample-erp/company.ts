/** The records of the sample company, in memory: they begin anew with each start. */
import { day, type Row } from './calls';

export class Table {
  /** Newest first. */
  readonly rows: Row[] = [];
  private readonly byId = new Map<string, Row>();
  private readonly counters = new Map<string, number>();

  constructor(private readonly name: string) {}

  get(id: string): Row | undefined {
    return this.byId.get(id);
  }

  /** Adds a record as the newest, with an id of its own unless it brings one. */
  add(record: Row): Row {
    const row = { ...record, id: record.id || `${this.name}${this.next('id')}` };
    this.rows.unshift(row);
    this.byId.set(row.id, row);
    return row;
  }

  remove(row: Row) {
    this.rows.splice(this.rows.indexOf(row), 1);
    this.byId.delete(row.id);
  }

  /** A document number: the prefix, the day and a count within that day. */
  number(prefix: string, date = day()): string {
    const begin = prefix + date.slice(0, 10).replaceAll('-', '');
    return begin + String(this.next(begin)).padStart(4, '0');
  }

  private next(counter: string): number {
    const value = (this.counters.get(counter) ?? 0) + 1;
    this.counters.set(counter, value);
    return value;
  }
}

export class Company {
  private readonly tables = new Map<string, Table>();

  table(name: string): Table {
    let table = this.tables.get(name);
    if (!table) this.tables.set(name, (table = new Table(name)));
    return table;
  }
}

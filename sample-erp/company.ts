/** What the sample company keeps, in memory: it begins anew with each start. */
import type { Row } from './calls';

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

  /** The next number with this prefix, such as "KH000012". */
  number(prefix: string): string {
    return prefix + String(this.next(prefix)).padStart(6, '0');
  }

  private next(counter: string): number {
    const value = (this.counters.get(counter) ?? 0) + 1;
    this.counters.set(counter, value);
    return value;
  }
}

export class Company {
  /** Uploaded files by their stored path. */
  readonly files = new Map<string, Buffer>();
  private readonly tables = new Map<string, Table>();

  table(name: string): Table {
    let table = this.tables.get(name);
    if (!table) this.tables.set(name, (table = new Table(name)));
    return table;
  }
}

/** The fields of the server's records, by name: the types find a misspelt one. */

/** A record that no type describes yet. */
export type Row = Record<string, any>;

/** Names of a record's fields, dotted for nested records, as in "customer.name". */
export type FieldName<Of, Depth extends 0[] = []> = Depth['length'] extends 3
  ? never
  : {
      [Name in keyof Of & string]: Name | `${Name}.${FieldName<Nested<Of[Name]>, [...Depth, 0]>}`;
    }[keyof Of & string];

/** Lists have no fields of their own. */
type Nested<Value> =
  NonNullable<Value> extends readonly unknown[] | string | number | boolean ? never : NonNullable<Value>;

/** A record as it may come: the server leaves out what it has no value for. */
export type Partly<Of> = Of extends readonly (infer One)[]
  ? Partly<One>[]
  : Of extends object
    ? { [Name in keyof Of]?: Partly<Of[Name]> }
    : Of;

/** The fields of the server's records, by name: the types find a misspelt one. */

/** Any record at all, for the pieces that serve them all. What knows its record names the record's own type. */
export type AnyRecord = Record<string, any>;

/** Names of a record's fields, dotted for nested records, as in "customer.name". */
export type FieldName<Of, Depth extends 0[] = []> = [Of] extends [never]
  ? never
  : Depth['length'] extends 3
    ? never
    : {
        [Name in keyof Of & string]-?: Name | `${Name}.${FieldName<Nested<Of[Name]>, [...Depth, 0]>}`;
      }[keyof Of & string];

/** The same, also of records in a list: "lines.product.name". */
export type PathName<Of, Depth extends 0[] = []> = [Of] extends [never]
  ? never
  : Depth['length'] extends 4
    ? never
    : {
        [Name in keyof Of & string]-?: Name | `${Name}.${PathName<Within<Of[Name]>, [...Depth, 0]>}`;
      }[keyof Of & string];

type Within<Value> = NonNullable<Value> extends readonly (infer One)[] ? One : Nested<Value>;

/** What a list may be asked by: fields of its records, and what its call takes besides. */
export type SearchName<Of, Asked = unknown> = FieldName<Of> | FieldName<Asked>;

/** Something for each of several fields. */
export type ByName<Name extends string, Value> = string extends Name
  ? Record<string, Value>
  : { [One in Name]?: Value };

/** What others take over of a record that was picked, such as its name and its id. */
export type PickedName =
  | 'id'
  | 'name'
  | 'no'
  | 'text'
  | 'phone'
  | 'mobile'
  | 'wholeName'
  | 'rootParent.id'
  | 'rootParent.name'
  | 'customer.name';

/** The fields in which a record holds lists of others, such as its lines. */
export type ListName<Of> = {
  [Name in keyof Of & string]-?: NonNullable<Of[Name]> extends readonly unknown[] ? Name : never;
}[keyof Of & string];

/** One of the records that such a field holds. */
export type ItemOf<Of, Name extends keyof Of> =
  NonNullable<Of[Name]> extends readonly unknown[] ? NonNullable<Of[Name]>[number] : never;

/** Names of values that a declaration tells with a function, and no record holds. */
export type Told<Names extends string> = { [Name in Names]?: unknown };

/** Lists have no fields of their own. */
type Nested<Value> =
  NonNullable<Value> extends readonly unknown[] | string | number | boolean ? never : NonNullable<Value>;

/** A record as it may come: the server leaves out what it has no value for. */
export type Partly<Of> = Of extends string
  ? Of
  : Of extends readonly (infer One)[]
    ? Partly<One>[]
    : Of extends object
      ? { [Name in keyof Of]?: Partly<Of[Name]> }
      : Of;

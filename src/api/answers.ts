/** All that the server answers, so that the types hold the names of codes and numbers together with the records. */
import type { codeNames, IdName, numberNames } from '@/records/fieldNames';
import type * as barcodes from './barcodes';
import type * as categories from './categories';
import type * as crm from './crm';
import type * as dict from './dict';
import type * as fi from './fi';
import type * as goods from './goods';
import type * as login from './login';
import type * as lots from './lots';
import type * as mes from './mes';
import type * as om from './om';
import type * as purchasing from './purchasing';
import type * as reports from './reports';
import type * as stock from './stock';
import type * as sys from './sys';
import type * as tms from './tms';
import type * as warehouses from './warehouses';
import type * as wms from './wms';

type Modules =
  | typeof barcodes
  | typeof categories
  | typeof crm
  | typeof dict
  | typeof fi
  | typeof goods
  | typeof login
  | typeof lots
  | typeof mes
  | typeof om
  | typeof purchasing
  | typeof reports
  | typeof stock
  | typeof sys
  | typeof tms
  | typeof warehouses
  | typeof wms;

type ValueOf<Of> = Of extends unknown ? Of[keyof Of] : never;
/** What the functions get that are given to a call. */
type AnswerOf<Call> = Call extends (...given: infer Given) => void ? Heard<NonNullable<Given[number]>> : never;
type Heard<Given> = Given extends (answer: infer Answer) => void ? (unknown extends Answer ? never : Answer) : never;

/** The name and the type of every field, however deep it lies: records may hold others of their kind. */
type FieldIn<Of, Depth extends 0[] = []> = Depth['length'] extends 9
  ? never
  : Of extends readonly (infer One)[]
    ? FieldIn<One, Depth>
    : Of extends string
      ? never
      : Of extends object
        ? { [Name in keyof Of]-?: [Name, Of[Name]] | FieldIn<Of[Name], [...Depth, 0]> }[keyof Of]
        : never;
type Field = FieldIn<AnswerOf<ValueOf<Modules>>>;

type CodeIn<Of> = Of extends [infer Name, infer Value] ? IfCode<Value, Name> : never;
type IfCode<Value, Name> = Value extends string ? ('code' extends keyof Value ? Name : never) : never;
/** What may come as a number or as its text. */
type QuantityIn<Of> = Of extends [infer Name, infer Value]
  ? [unknown] extends [Value]
    ? never
    : [string | number] extends [Value]
      ? Name
      : never
  : never;
/** Texts, and nothing else. */
type TextIn<Of> = Of extends [infer Name, infer Value]
  ? string extends Name
    ? never
    : [NonNullable<Value>] extends [string]
      ? Name
      : never
  : never;
/** Numbers, or true and false. An id may be the name itself, as in a table of quantities. */
type NumberIn<Of> = Of extends [infer Name, infer Value]
  ? string extends Name
    ? never
    : IfNumber<Value, Name>
  : never;
type IfNumber<Value, Name> = Value extends number | boolean ? Name : never;

type Listed = (typeof codeNames)[number];
type ListedNumber = (typeof numberNames)[number];
type None<Name extends never> = Name;
/** Complains of a code that `codeNames` lacks. */
export type Missing = None<Exclude<CodeIn<Field>, Listed>>;
/** Complains of a name in it that no record has for a code. */
export type Needless = None<Exclude<Listed, CodeIn<Field>>>;
/** Complains of a name that is a code or an id, and in another record a number. */
export type Doubtful = None<Extract<NumberIn<Field>, Listed | IdName>>;
/** Complains of a quantity that `numberNames` lacks, unless another record has a text by this name, or it is one to show. */
export type MissingNumber = None<Exclude<QuantityIn<Field>, ListedNumber | TextIn<Field> | `${string}Show`>>;
/** Complains of a name in it that no record has for a quantity, or one for a text. */
export type NeedlessNumber = None<Exclude<ListedNumber, Exclude<QuantityIn<Field>, TextIn<Field>>>>;

/** How a form describes its lines: their cards, their pop-ups and where new ones come from. */
import type { fieldObj } from '../tl_form/types';

export type Line = Record<string, any>;
/** Lines that belong together, with fields of their own. */
export type Group = Record<string, any>;

/** Declared with `reactive`: its fields hold what the pop-ups and the totals show. */
export interface DetailSection {
  navTitle: string;
  /** The key under which each group holds its lines. Without it the list holds the lines themselves. */
  itemDataKey?: string;
  detailStructure: DetailItem[];
  /** Opens with a tap on a line. */
  tl_popup_box_form: RowForm;
  tl_form_tableTitle?: GroupHeader;
  tl_popup_box_batchEdit: BatchEdit;
  scanCodeBtn?: { click(group?: Group): void };
  listSelectBtn?: ListSelect;
  /** One way to add lines for the whole section, below its groups. */
  listSelectBtn_comb?: ListSelect;
}

/** The page that offers new lines. */
export interface ListSelect {
  jumpUrl: string;
  /** Its query; without one it stays closed. */
  jumpParams(group?: Group): object | null | undefined | void;
  /** Listens for its answer. */
  jumpBackFun?(): void;
}

export type DetailItem =
  | { posType: 'header' | 'content-image' | 'content-info' | 'warning'; name: string }
  | DetailInput
  | DetailText
  /** Whether lines can be scanned and added below a list; they can unless false. */
  | { posType: 'iconBox'; visible: boolean }
  | { posType: 'total'; title: string; totalFormStruct: fieldObj[] };

/** A number to type on the card: beside the picture, or in a row below it. */
export interface DetailInput {
  posType: 'content-info-input' | 'content-input';
  name: string;
  /** Caption above the number. */
  label?: string;
  /** The first of two numbers to multiply has 1. */
  posSort?: number;
  /** What stands behind the number: a fixed text, or one made from the line. */
  span?: string;
  voParseFun?(line: any): unknown;
  maxlength?: number;
  disabled?: boolean;
  /** The number is complete: the page keeps it within its bounds and works out what follows from it. */
  blur?(event: { detail: { value: string } }, line: any): void;
}

/** A value below the card, or beside or below the title of a group. */
export interface DetailText {
  posType: 'bottom' | 'title-line' | 'title-bottom';
  label?: string;
  name?: string;
  voParseFun?(record: any): unknown;
  visible?(record: any): unknown;
  isLongText?: boolean;
}

/** A pop-up over the fields of a line or a group. */
interface PopupForm {
  structure: fieldObj[];
  /** After a field was filled from the record: what a plain look-up cannot give. */
  voParseFun?(field: any, record: any): void;
  /** After a field was written back: what a plain write cannot do, such as what lies in a nested record. */
  submitVoParseFun?(record: any, field: any): void;
  afterShowCallback?(record: any, fields: any[]): void;
  afterConfirmCallback?(record: any, fields: any[]): void;
  tl_form_field_val_change?(event: any, value: any, label: any, field: any, index: any, record: any): void;
}

export interface RowForm extends PopupForm {
  beforeShowCallback?(line: any, fields: any[], group?: any): void;
  beforeConfirmCallback?(line: any, fields: any[]): void;
  /** Left without 确定. */
  closeBtn?(): void;
}

export interface GroupForm extends PopupForm {
  /** The group's position follows it. */
  title?: string;
  beforeShowCallback?(group: any, fields: any[]): void;
  /** Unless it gives true, the pop-up stays open and nothing is written. */
  beforeConfirmCallback?(group: any, fields: any[]): boolean | void;
  /** Left without 确定. */
  beforeCloseCallback?(group: any, fields: any[]): void;
}

export interface GroupHeader {
  /** The group's position follows it. */
  title?: string;
  beforeDeleteCallback?(group: any, groups: any[]): void;
  afterDeleteCallback?(group: any, groups: any[]): void;
  tl_popup_box_form: GroupForm;
}

export interface BatchEdit {
  itemStructure: BatchColumn[];
  /** A value was entered; `record` is what a picker page answered. Bounds and stores the value. */
  inputValueChange(event: { detail: { value: any } } | null, record: any, column: any): void;
  /** After a column was written into a line. */
  submitVoParseFun?(line: any, column: any): void;
  beforeShowCallback?(): void;
  afterShowCallback?(): void;
  beforeConfirmCallback?(columns: any[], list: any[]): void;
  afterConfirmCallback?(columns: any[], list: any[]): void;
}

/** A line field that can be set in all lines at once. */
export interface BatchColumn {
  /** Unique in the list. */
  value: string;
  text: string;
  name: string;
  tag: 'input' | 'selectInJumpPage' | 'datetime' | 'picker';
  /** What was entered, and goes into the lines. */
  defaultValue?: any;
  unit?: string;
  /** What an input takes in place of a number. */
  inputType?: 'text';
  /** Options of a picker: these, or those of a cached dictionary. */
  array?: { text: string; value?: any }[];
  dict?: string;
  /** The record chosen on a picker page. */
  structure?: { value: string; valueId: string; pageUrl: string; [more: string]: any };
}

declare module '../tl_form/types' {
  interface fieldKinds {
    /** First in a line's pop-up: shows the line's values between arrows to its neighbours. */
    titleBox: { titleFields: string[] };
  }
}

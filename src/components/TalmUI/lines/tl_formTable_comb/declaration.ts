/** How a form describes its lines. */
import type { CardLine, CardText } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { fieldObj } from '@/components/TalmUI/form/tl_form/types';
import type { AnyRecord, ByName, FieldName, ListName, PickedName } from '@/records/fields';

/** A line whose form declares no type for it. */
export type Line = AnyRecord;
/** Lines that belong together, with values of their own. */
export type Group = AnyRecord;

/** A value to read: on the card, and in the pop-up that opens with a tap on it. */
interface TextValue<Of> extends Partial<CardLine<Of>> {
  label: string;
  /** Its caption in the pop-up, where that is another one. */
  popupLabel?: string;
  /** The same for batch edit. */
  batchLabel?: string;
  /** The one place where it shows. */
  only?: 'card' | 'popup';
  /** The document can't be saved without it. */
  required?: boolean;
}

/** Typed on the card, in the pop-up and by batch edit, always within the same bounds. */
export interface NumberValue<Of = any> extends TextValue<Of> {
  tag: 'number' | 'numberBox';
  unit?: string | ((line: Of) => string);
  /** 0 unless given. */
  min?: number;
  /** 1000000 unless given. */
  max?: number;
  /**
   * What shows in it while it is empty, such as how much is open. Nobody has entered that: the document is refused with an
   * empty one.
   */
  hint?: CardText<Of>;
  /** Stands behind its caption. */
  note?: (line: Of) => string;
  /** To read only. */
  disabled?: boolean;
  /** Batch edit offers it unless this says no. */
  isBatch?: boolean;
  /**
   * The user has typed it into this line; gives what he is to be warned of, if anything. `entered` is what stood there
   * before the bounds.
   */
  typed?(line: Of, entered: unknown, isInPopup?: boolean): string | false | void;
}

type Control = Exclude<fieldObj, { tag: 'text' | 'numberBox' | 'imageUploader' }> | { tag: 'imageUploader' };

/** Entered in the pop-up; the card tells it. A `switch` that is for the card only is turned there. */
export type FieldValue<Of = any> = TextValue<Of> &
  Control & {
    /** Whether batch edit offers it. */
    isBatch?: boolean;
    /**
     * What a picked record fills in: fields of the line by name, each with the record's member. A picker page hears from
     * the second what was chosen before.
     */
    picked?: ByName<FieldName<Of>, PickedName>;
  };

/** A text is the caption of a value to read. */
type LineValue<Of = any> = string | (TextValue<Of> & { tag?: undefined }) | NumberValue<Of> | FieldValue<Of>;

/** By the names of the fields that hold them, dotted for nested records, in the order of the pop-up. */
export type LineValues<Of = AnyRecord> = ByName<FieldName<Of>, LineValue<Of>>;

/** The buttons below a list of lines. */
export interface LineSources<Group = any> {
  /** 添加商品 */
  add?(group?: Group): void;
  /** 扫一扫 */
  scan?(group?: Group): void;
}

export interface LineGroups<Group = AnyRecord> extends LineSources<Group> {
  /** The key under which each group holds its lines. */
  itemsKey: ListName<Group>;
  /** The group's position follows it. */
  title?: string;
  popupTitle?: string;
  /** Stands beside the title. */
  about?: CardText<Group>;
  values: LineValues<Group>;
  /** The pop-up of a line can put it into another group. */
  canMove?: boolean;
  /** The user has edited a group, or a group has left the list. */
  changed?(): void;
}

/** `Line` and `Group` are what the form holds; values that follow from others are `Told`. */
export interface LineSection<Line = AnyRecord, Group = AnyRecord> extends LineSources<Group> {
  title: string;
  /** Without them the list holds the lines themselves. */
  groups?: LineGroups<Group>;
  values: LineValues<Line>;
  totals?: Record<string, (lines: Line[]) => unknown>;
  /** 合计信息 unless given. */
  totalsTitle?: string;
  /** Whether the buttons for new lines show; they do unless it says no. */
  canAdd?(): boolean;
  /** The user has changed numbers or lines, or taken a line or a group off the list. */
  changed?(gone?: Line | Group): void;
}

/** What a page says about the fields of a form, and what a control kind says about itself. */
import type { Component } from 'vue';
import type { AnyRecord, FieldName } from '@/records/fields';

interface commonKeys {
  /** Path of the value in the server record, dotted for nested records; unique within one form. */
  name?: string;
  /** Caption; part of the messages of the required check. */
  label?: string;
  /** Stands below the caption, and in no message. */
  note?: string;
  value?: any;
  /** Id of the chosen record. */
  valueId?: any;
  type?: string | number;
  required?: boolean;
  /** The field takes no input. */
  disabled?: boolean;
  /** The same, for the fields that choose a record. */
  disable?: boolean;
  isHidden?: boolean;
  /** An arrow after the value. */
  showIcon?: boolean;
  /** What the page keeps with the field; the form leaves it alone. */
  own?: AnyRecord;
  /** A line under the row, or a gap before or after it. */
  segmentation_line?: boolean;
  headerSegmentation?: boolean;
  segmentation?: boolean;
}

/** The keys of each control kind beside the common ones; every kind adds its own in its index.ts. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface fieldKinds {}
export type fieldTag = keyof fieldKinds;

type anyKey = { [T in fieldTag]: keyof fieldKinds[T] }[fieldTag];
/** Every key that a field may have. */
export type fieldKey = 'tag' | keyof commonKeys | anyKey;
type otherKeys<T extends fieldTag> = { [K in Exclude<anyKey, keyof fieldKinds[T] | keyof commonKeys>]?: undefined };

/** A field of one kind, as in `fieldOf<'picker'>`. Keys of other kinds read as absent and cannot be set. */
export type fieldOf<T extends fieldTag> = commonKeys & { tag: T } & fieldKinds[T] & otherKeys<T>;

/** A field of one of several kinds. */
export type fieldOfAny<T extends fieldTag> = { [One in T]: fieldOf<One> }[T];

/** A field of any kind. */
export type fieldObj = fieldOfAny<fieldTag>;

/** A field whose name is that of a record's field. */
export type recordField<Of> = fieldObj & { name?: FieldName<Of> };

/** Pictures and attachments of a page. */
export interface uploadCarrier {
  imgValue: any[];
  images_del: any[];
  filesArray: any[];
}

export interface controlKind {
  component: Component;
  /** The control draws its own label. */
  isBare?: boolean;
  /** Several inputs under one label. */
  isGroup?: boolean;
  /** A missing value is asked for with "请输入" in place of "请选择". */
  isTyped?: boolean;
  /** What is wrong with the value, such as "只能填数字". */
  flaw?(field: any): string | undefined;
  /** What a reset empties beside the value. */
  clear?(field: any): void;
}

/** What the row gives to its control beside the descriptor. */
export interface fieldRow {
  /** Element id of the control; its label has this id and "-label". */
  readonly id: string;
  /** A check stopped here. */
  readonly isMissing: boolean;
  readonly upload?: uploadCarrier;
  /** Veto over opening a picker page. */
  readonly beforeClick?: (field: any) => unknown;
  /** The descriptor was written. */
  wrote(): void;
  /** A change is complete: the three values that the page gets. */
  changed(event: unknown, value: unknown, label?: string | null): void;
  replaceUpload(upload: uploadCarrier): void;
}

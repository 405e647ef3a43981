/** What is printed: the records of the other modules, filled into templates. */
import type { Flag, Named } from './common';

export interface PrintTemplate extends Named {
  /** In millimetres. */
  width: number;
  height: number;
  isDefault: Flag;
  /** JSON text of the elements, its double quotes written as entities. */
  printElements: string;
}

export interface PrintPreview {
  /** One for each page or label: a record by the names of its fields. */
  dataMapList: Record<string, unknown>[];
  /** The lines of each record. */
  detailDataMapList: object[][];
  sysPrintSetting: PrintTemplate;
}

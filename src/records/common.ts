/** What all records have in common. */

/** Numbers may come as their texts. */
export type Quantity = number | string;
export type Money = number | string;
/** "2027-01-31", in places with a time. */
export type Day = string;
/** "1" or "0". */
export type Flag = string;
/** "name,size,type,path", joined by ";". */
export type Attachments = string;

export interface Named {
  id: string;
  name: string;
}

export interface Stamped {
  createBy: Named;
  createDate: string;
  auditBy?: Named;
  auditDate?: string;
  printCount: number;
}

/** The open tab of a list: which of them are asked for. */
export interface PageStatus {
  page: { pageStatus: string };
}

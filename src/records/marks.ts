/** A shipping mark, under which lines of an order are packed. */
export interface Mark {
  id: string;
  index: number | string;
  remarks: string;
  justMark: string;
  justMarkImg: string;
  sideMark: string;
  sideMarkImg: string;
  innerMark: string;
  innerMarkImg: string;
}

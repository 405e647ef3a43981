/** How a view describes the lines of its document. */
import type { CardLines, CardText } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { AnyRecord, ListName } from '@/records/fields';

/** What lines come to, by captions. */
export type Totals<Line = any> = Record<string, (lines: Line[]) => unknown>;

export interface DetailLines<Line = AnyRecord, Group = AnyRecord> {
  /** Stands above a line, unless the number and the name of its goods do. */
  title?: CardText<Line>;
  /** Short texts below the name, such as price and quantity. */
  figures?: CardText<Line>[];
  /** Money at the right of them. */
  amount?: CardText<Line>;
  /** The same where a line has a price and comes to nothing yet. It stands as it was quoted, also below a cent. */
  price?: CardText<Line>;
  /** What an open line tells. */
  details: CardLines<Line>;
  /** Lines that belong together; the list then holds the groups. */
  groups?: DetailGroups<Group>;
  /** A tap opens or closes all lines of its group. */
  opensGroup?: boolean;
  /** The name of the goods leads to their own page. */
  opensGoods?: boolean;
  /** What stands in place of the lines where there are none. */
  empty?: string;
}

interface DetailGroups<Group = AnyRecord> {
  /** The field that holds their lines. */
  itemsKey: ListName<Group>;
  /** The group's position follows a text. */
  title: string | ((group: Group) => string);
  /** None is open at the start; else the first is. */
  startClosed?: boolean;
  /** What the head of a group tells of it. */
  about?: CardLines<Group>;
  /** All about the group, in a sheet that its title opens. */
  all?: CardLines<Group>[];
}

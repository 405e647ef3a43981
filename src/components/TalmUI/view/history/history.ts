/** What followed from a record, kind by kind, as the tabs of its track page show it. */
import type { CardLines, CardText } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { HistoryName, LogEntry } from '@/records/history';

export interface HistoryKind<Of> {
  /** Its name at the server, which is asked for it with the `id` of the record. */
  targetType: HistoryName;
  /** What titles a card. */
  title?: CardText<Of>;
  lines: CardLines<Of>;
  /** Whether a card also says in a sentence what was done with what. */
  isLog?: boolean;
}

export const operationLog: HistoryKind<LogEntry> = {
  targetType: 'operationLog',
  lines: { 操作日期: 'createDate', 操作人: 'userName' },
  isLog: true,
};

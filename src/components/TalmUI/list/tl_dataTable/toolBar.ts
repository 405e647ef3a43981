/** The usual items of a tool bar, one line each. */
import { getIdsWithCheck, handleBatchOperation, type BatchCall } from '@/utils/batch';
import { FINISHED, goodsKinds, isProduct } from '@/records/codes';
import type { PageUrl } from '@/platform/pageTable';
import type { PrintFrom } from '@/utils/printing';
import type { BatchItem, Condition, MenuEntry, ToolBarItem } from './declaration';

interface Wording {
  /** What the question calls the operation, when that differs. */
  question?: string;
  /** What the refusal calls the document, when that differs. */
  billName?: string;
}

/**
 * An operation on the ticked rows: its name, its server call, the state that each row needs, and why one is refused. Of
 * several conditions, each may have a reason of its own.
 */
export function batch<Of>(
  text: string,
  apiFunction: BatchCall,
  needed: Condition<NoInfer<Of>>,
  reason: string | string[],
  { question = text, billName }: Wording = {},
): BatchItem<Of> {
  const conditions = Object.entries(needed).map(([field, value]) => `${field}=${value}`);
  return {
    text,
    click: (_rows, list) =>
      handleBatchOperation(list, {
        text: question,
        apiFunction,
        checkFunction: rows =>
          getIdsWithCheck(rows, billName ?? list.billName, text, conditions, [reason].flat(), list),
      }),
  };
}

export const deleteItem = <Of>(item: BatchItem<Of>): ToolBarItem<Of> => ({ type: 'delete', ...item, text: '删除单据' });
export const moreItem = <Of>(...popupList: BatchItem<Of>[]): ToolBarItem<Of> => ({
  type: 'more',
  text: '更多操作',
  popupList,
});

/** Delete, audit and revoke, by the field that says whether a document is audited. */
export const auditItems = <Of>(
  status: keyof NoInfer<Of> & string,
  calls: Record<'delete' | 'audit' | 'revoke', BatchCall>,
  [open, audited] = ['0', '1'],
): ToolBarItem<Of>[] => [
  deleteItem(batch<any>('删除', calls.delete, { [status]: open }, '已审核')),
  moreItem(
    batch<any>('审核', calls.audit, { [status]: open }, '已审核'),
    batch<any>('反审', calls.revoke, { [status]: audited }, '未审核'),
  ),
];

export const printItem = (jumpParams: PrintFrom): ToolBarItem => ({ type: 'print', text: '打印单据', jumpParams });

const kindsFor = (canEnter: (kind: string) => boolean, refusal: string): MenuEntry[] =>
  goodsKinds.map((text, i) => ({ text, valueId: String(i), refusal: canEnter(String(i)) ? undefined : refusal }));

/** Kinds of goods for `addItem`, where documents about finished ones alone can be entered, or about products. */
export const finishedOnly = (billName: string) =>
  kindsFor(kind => kind === FINISHED, `暂不支持新增非成品的${billName}`);
export const productsOnly = (billName: string) => kindsFor(isProduct, `暂不支持新增原材料和胶件的${billName}`);

export const totalItem = (label = '总金额'): ToolBarItem => ({ type: 'warning', label });

/**
 * Opens the form of a new document; with several kinds, the kind is asked first and goes along as `type`. Of kinds that
 * are texts alone, the position is the code.
 */
export const addItem = (
  jumpUrl: PageUrl,
  kinds?: (MenuEntry | string)[] | ((reply: any) => MenuEntry[]),
  text = '新增',
): ToolBarItem => {
  const entry = (kind: MenuEntry | string, i: number) =>
    typeof kind === 'string' ? { text: kind, valueId: String(i) } : kind;
  return { type: 'add', text, jumpUrl, popupList: Array.isArray(kinds) ? kinds.map(entry) : kinds };
};

/** What the view of a cashier entry shows, group by group. */
import type { fieldObj } from '@/components/TalmUI/tl_form/types';
import { entryKinds, reviewStates, unitTypes, writeOffStates } from '../fiCashier';

type Row = Record<string, any>;

/**
 * A linked record without an id counts as not chosen, even if it carries a name.
 */
const nameOf = (record?: Row) => (record?.id ? record.name : '');
/**
 * Zero, blanks and text that is no number give ''; other values come back as they are, so '8.50'
 * keeps its last digit.
 */
const amount = (value: unknown) => (Number(value) ? value : '');

/**
 * Captions and values are collected first and turned into fields at the end, so the order of the
 * keys is the order on the page. An unknown kind, write-off or end state falls back to a last
 * text, while an unknown unit type or review state stays empty.
 */
export function entryGroups(entry: Row): fieldObj[][] {
  const groups: Record<string, unknown>[] = [
    {
      资金类别: nameOf(entry.fiCostBase),
      结算账户: nameOf(entry.fiFinanceAccount),
      结算类型: entryKinds[entry.customizedType] ?? entryKinds.at(-1),
      结算单位类型: unitTypes[entry.settleUintType],
      结算单位: entry.settleUnitName,
    },
    { '收入金额(借)': amount(entry.borrowAmount), '支出金额(贷)': amount(entry.loanAmount) },
    { 核销状态: writeOffStates[entry.approvalStatus] ?? writeOffStates.at(-1), 已核销金额: entry.approvalAmount },
    {
      复核状态1: reviewStates[entry.reviewStatus],
      复核人1: entry.reviewUser,
      复核时间1: entry.reviewDate,
      复核状态2: reviewStates[entry.reviewStatus2],
      复核人2: entry.reviewUser2,
      复核时间2: entry.reviewDate2,
    },
    {
      结束状态: ['未结束', '正常结束'][entry.endStatus] ?? '异常结束',
      结束人: nameOf(entry.endBy),
      结束时间: entry.endDate,
      结束原因: entry.endReason,
    },
    {
      制单人: nameOf(entry.createBy),
      制单时间: entry.createDate,
      审核人: entry.auditBy?.name,
      审核时间: entry.auditDate,
    },
  ];
  // `??` replaces only null and undefined, so a number 0 still shows.
  return [
    [{ label: '摘要', tag: 'text', type: 'textArea', value: entry.notes ?? '' }],
    ...groups.map(group =>
      Object.entries(group).map(([label, value]): fieldObj => ({ label, tag: 'text', value: value ?? '' })),
    ),
  ];
}

/** Goods that go back, from a customer or to a supplier: as many as may still go. */
import type { Quantity } from '@/records/common';
import { packingText } from '@/utils/goods';
import { numSub } from '@/utils/numbers';
import { isBlank } from '@/utils/records';
import type { LineValues } from './tl_formTable_comb/declaration';

/** What the form lends to its lines. */
export interface ReturnForm {
  add(): void;
  canAdd?(): boolean;
}

export interface ReturnedLine {
  num?: Quantity;
  /** How much may still go back; empty where there is no limit. */
  openNum?: Quantity;
}

/** What may go back of a line that came or went, while a stored return is edited: its own quantity doesn't count. */
export function openBeside(own: Quantity | undefined, line: { num?: Quantity; fetchedNum?: Quantity }) {
  // Some servers count only what audited returns have taken back.
  const byOthers = Math.max(0, numSub(line.fetchedNum, own));
  return numSub(line.num, byOthers);
}

/** Asked before spare parts are taken off a return. */
export const dropsParts = '取消后会清空辅助商品的明细，主商品不变。确定取消吗？';

export const returnsTooMuch = ({ num, openNum }: ReturnedLine) => !isBlank(openNum) && Number(num) > Number(openNum);

/** How much goes back and how much may; `word` is what the return is called. */
export function returnedQuantity(word: string, limit: string) {
  function warn(line: ReturnedLine, entered: unknown, isInPopup = false) {
    // In the pop-up, 确定 refuses an empty quantity.
    if (!isInPopup && (isBlank(entered) || Number(entered) < 0)) return `当前明细的${word}数量不能小于0`;
    if (!returnsTooMuch(line)) return '';
    return isInPopup ? `本次${word}数量大于剩余可${word}量` : `当前明细的${word}数量不能大于可${word}数量`;
  }
  return {
    openNum: { label: limit, visible: ({ openNum }) => !isBlank(openNum) },
    num: {
      tag: 'numberBox',
      label: '退货数量',
      popupLabel: `${word}数量`,
      unit: packingText,
      hint: 'openNum',
      required: true,
      typed: warn,
    },
  } satisfies LineValues<ReturnedLine>;
}

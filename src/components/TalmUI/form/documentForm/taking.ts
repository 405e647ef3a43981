/** 取单: lines of earlier documents, picked on a page of their own, become lines of this one. */
import type { PickedLines } from '@/components/TalmUI/picker/linePicker/linePicker.vue';
import type { QueryValues } from '@/platform/address';
import type { PageAddress } from '@/platform/pageTable';
import type { Reply } from '@/utils/calls';
import { NoAnswer } from '@/utils/gateway';
import { askUser, hideLoading, showLoading, showTipModal, showTips, type FeedbackHost } from '@/utils/pageFeedback';
import { openPicker } from '@/utils/pickerPages';

/** What was picked and what came of it have the types that the page names: without them, neither can be read. */
export interface Taking {
  /** The name of the field at the head that has to be chosen first, if any. */
  needs?: () => `${string}.name` | false;
  /** Address of the picker, if there is one, and what it has to know. */
  from: PageAddress | '';
  query?: () => QueryValues;
  /** Asks the server for what stands behind the picked lines; without it they are taken as they are. */
  fetch?(picked: PickedLines<unknown, unknown>, ok: Reply<any>, fail: Reply): void;
  /** Stands before the reason why the server refuses. */
  refusal?: string;
  /** Whether what is taken takes the place of lines that are there: then the user is asked first. */
  replaces?: () => boolean;
  /** Puts them into the form. `reply` is what `fetch` brought. */
  into(picked: PickedLines<unknown, unknown>, reply: unknown): void;
}

export function openTaking(page: FeedbackHost, taking: Taking) {
  const { from, query, refusal = '' } = taking;
  const open = () => from && openPicker(from, query?.() ?? {}, taken);
  if (taking.replaces?.()) askUser(page, '取单会替换已填写的内容，确定取单吗？', open);
  else open();

  function taken(picked: PickedLines<unknown, unknown> | null) {
    if (!picked?.lines.length) return;
    if (!taking.fetch) return taking.into(picked, undefined);
    const ask = () => {
      showLoading(page);
      taking.fetch!(
        picked,
        reply => {
          hideLoading(page);
          taking.into(picked, reply);
        },
        reply => {
          hideLoading(page);
          // Whoever has ticked 80 lines need not do it again.
          if (reply instanceof NoAnswer) showTipModal(page, '没有收到服务器的答复，要再试一次吗？', ask, true);
          else if (reply?.msg) showTips(refusal + reply.msg);
        },
      );
    };
    ask();
  }
}

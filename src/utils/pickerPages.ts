/** Picker pages: opened with the current choice, they answer their opener with the chosen record, or with null. */
import { pageUrl, type Query } from '@/platform/address';
import { bus } from '@/platform/bus';
import { goBack, openPage, usePage } from '@/platform/pageStack';

/** The event by which a picker page answers, told by its query. */
function answerEvent({ formObjLabel, batchEditType }: Query) {
  if (formObjLabel) return 'tlFormJumpSelectEvent';
  if (batchEditType === 'true') return 'batchEditConfirmEvent';
}

/** Opens a picker page and hears its answers. The query names the field (`formObjLabel`), or is that of a batch edit. */
export function openPicker(address: string, query: Record<string, any>, answered: (record: any) => void) {
  openPage(pageUrl(address, query)).on(answerEvent(query) ?? 'tlFormJumpSelectEvent', answered);
}

/**
 * For picker pages: gives the function that answers the opener with a record, or with null, and goes back. Without a
 * field or a batch edit to answer, the answer is the picker's own app-wide event, if it has one.
 */
export function usePickerAnswer(ownEvent?: string) {
  const { opener, query } = usePage();
  let isAnswered = false;
  return (record: any = null) => {
    if (isAnswered) return;
    isAnswered = true;
    const event = answerEvent(query);
    if (ownEvent && !event) bus.emit(ownEvent, record);
    else opener.emit(event ?? 'tlFormJumpSelectEvent', record);
    goBack();
  };
}

/** What keeps a document from being saved. */
import { nextTick } from 'vue';
import { drawRest } from '@/components/TalmUI/page/nearby/near';
import { rowId } from '../tl_form/rowId';

export interface Problem {
  text: string;
  /** The line or the group that it is about: the user is led there. */
  at?: object;
}

/** Leads the user there, and into the first number that is missing. */
export async function showPlace(at: object, isTyping = true) {
  await drawRest();
  const card = document.getElementById(rowId(at));
  // Closed sections around it open on this.
  card?.dispatchEvent(new CustomEvent('reveal', { bubbles: true }));
  await nextTick();
  card?.scrollIntoView({ block: 'center' });
  if (!isTyping) return;
  const inputs = [...(card?.querySelectorAll('input') ?? [])];
  inputs.find(({ value }) => !Number(value))?.focus({ preventScroll: true });
}

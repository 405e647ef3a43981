/** What keeps a record from being saved. */
import { nextTick } from 'vue';
import { drawRest, scrollTo } from '@/components/TalmUI/page/nearby/near';
import { showTipModal, type FeedbackHost } from '@/utils/pageFeedback';
import { mark } from '../tl_form/refused';
import { rowId } from '../tl_form/rowId';
import type { fieldObj } from '../tl_form/types';

export interface Problem {
  text: string;
  /** The field, the line or the group that it is about: the user is led there. */
  at?: object;
}

/** Whether nothing is wrong. Otherwise the user is told, and led there once he has read it. */
export function isFine(page: FeedbackHost, problem?: Problem) {
  if (problem) showTipModal(page, problem.text, undefined, false, () => problem.at && showPlace(problem.at));
  return !problem;
}

const isField = (at: object): at is fieldObj => 'tag' in at;

/** Leads the user there: into a field, which is marked, or into the first number that a line lacks. */
export async function showPlace(at: object, isTyping = true) {
  if (isField(at)) mark(at);
  await drawRest();
  const id = rowId(at);
  const place = document.getElementById(isField(at) ? `${id}-row` : id);
  // Closed sections around it open on this.
  place?.dispatchEvent(new CustomEvent('reveal', { bubbles: true }));
  await nextTick();
  if (!place) return;
  const control = place.querySelector<HTMLElement>('input, textarea, button');
  const missing = [...place.querySelectorAll('input')].find(({ value }) => !Number(value));
  if (isTyping) (isField(at) ? control : missing)?.focus({ preventScroll: true });
  // Of what hardly fits on the screen, the beginning shows.
  const isHigh = place.clientHeight > innerHeight / 2;
  await scrollTo(place, isField(at) || isHigh ? 'start' : 'center');
}

/** What the chat app's own menu sends of a page. Home needs this, and nothing else of sharing. */
import { topPage, usePage, type Page } from './pageStack';
import { phoneServices, type ShareHooks } from './phoneServices';

const hooksOf = new WeakMap<Page, ShareHooks>();

/** Counts while this page is open. */
export function offerCards(hooks: ShareHooks) {
  hooksOf.set(usePage(), hooks);
  phoneServices().wechat?.asksForCards?.(hook => hooksOf.get(topPage.value!)?.[hook]());
}

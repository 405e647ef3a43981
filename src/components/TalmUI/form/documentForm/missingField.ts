/** What has to be chosen at the head of a document before it can get lines. */
import { topPage, type Page } from '@/platform/pageStack';

/** Asks for a field by its name, in these words or the usual ones, and leads the user there. */
type Ask = (field: string, text?: string) => void;
const forms = new WeakMap<Page, Ask>();

export const onMissing = (page: Page, ask: Ask) => forms.set(page, ask);
export const askFor: Ask = (...missing) => forms.get(topPage.value!)?.(...missing);

/** The record that a form edits. Until it has loaded, the form takes no input and cannot be submitted. */
import { watch } from 'vue';
import { noteRefusal, useRecord } from '@/components/TalmUI/view/documentView/useRecord';
import { usePage, type Page } from '@/platform/pageStack';
import type { Reply } from '@/utils/calls';
import { contentOf, ownValue } from '@/utils/records';
import { workOn } from '@/utils/unsavedWork';
import { holdSubmit } from './holds';

interface StoredRecord {
  /** How far it has loaded. */
  state: ReturnType<typeof useRecord>['state'];
  /**
   * Reads it once more. Where others have saved it meanwhile, `changed` gets the function that shows their version, and
   * the one after which theirs counts as seen.
   */
  read(same: () => void, changed: (show: () => void, see: () => void) => void, fail: Reply): void;
}

/** Two versions of a record are alike when this is the same. */
export const ownContent = (record: unknown) => contentOf(record, ownValue);

const records = new WeakMap<Page, StoredRecord>();
/** The stored record that the form of a page edits; a new one and a copy have none. */
export const recordOn = (page: Page) => records.get(page);

/** Loads what the form of a page needs when it shows; nothing can be saved before. `start` loads once more. */
export function useFormSource<Answer>(
  load: (ok: Reply<Answer>, fail: Reply) => void,
  loaded: (reply: Answer) => void,
  isThere = false,
) {
  const { state, refusal, start } = useRecord(load, loaded, isThere);
  holdSubmit({
    reason: () => (state.value === 'loaded' ? '' : state.value === 'failed' ? refusal.value : '正在加载...'),
    get again() {
      return state.value === 'failed' ? start : undefined;
    },
  });
  return { state, start };
}

/**
 * Loads when the page shows; gives the function that loads once more. `versionOf` is what the form would save of a
 * reply: others have changed the record when that has changed. A form that saves a copy has none. What is `kept` of a
 * document beyond its page says which version it comes from: then it is there already.
 */
export function useFormRecord<Answer>(
  load: (ok: Reply<Answer>, fail: Reply) => void,
  loaded: (reply: Answer) => void,
  versionOf?: (reply: Answer) => unknown,
  kept = { version: '' },
) {
  const page = usePage();
  const contentIn = (reply: Answer) => ownContent(versionOf ? versionOf(reply) : reply);

  function show(reply: Answer) {
    kept.version = contentIn(reply);
    loaded(reply);
    workOn(page)?.settle();
  }

  const { state, start } = useFormSource(load, show, !!kept.version);
  // What is typed before the record is there would be lost.
  watch(state, now => page.$refs.scroller?.toggleAttribute('inert', now !== 'loaded'), { flush: 'post' });

  if (page.query.id && versionOf)
    records.set(page, {
      state,
      read(same, changed, fail) {
        const compare = (reply: Answer) => {
          const now = contentIn(reply);
          if (now === kept.version) return same();
          changed(
            () => show(reply),
            () => (kept.version = now),
          );
        };
        const refused: Reply = reply => {
          noteRefusal(reply);
          fail(reply);
        };
        load(compare, refused);
      },
    });
  return start;
}

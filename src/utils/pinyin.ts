/** Short names to search by, made from the sounds of Chinese names. */
import { fetched } from '@/platform/feedback';

let sounds: typeof import('pinyin-pro') | undefined;
const load = async () => (sounds ??= await import('pinyin-pro'));

interface NamedFields {
  name: { value?: string };
  pinyinAbbreviation: { value?: string };
}

/**
 * For forms of such names. `renew` makes the initials when the user leaves the name: the first letters in capitals, with
 * the letters and digits that the name has itself. Initials that he has written himself stay until the name is another
 * one than before, or than in the record that was `loaded`. The sounds are fetched while the form is filled in; once they
 * are there, the initials are, too. A name that has changed while they were on their way gets none,
 * and initials that were written meanwhile stay.
 */
export function usePinyinInitials(fields: () => NamedFields) {
  load().catch(() => undefined);
  let known: string | undefined;
  return {
    loaded: () => void (known = fields().name.value),
    async renew() {
      const { name, pinyinAbbreviation } = fields();
      const text = name.value ?? '';
      if (text === known && pinyinAbbreviation.value) return;
      const held = pinyinAbbreviation.value;
      const { pinyin } = sounds ?? (await fetched(load()));
      if (name.value !== text) return;
      known = text;
      if (pinyinAbbreviation.value !== held) return;
      const letters = pinyin(text, { pattern: 'first', toneType: 'none', type: 'array', nonZh: 'consecutive' });
      pinyinAbbreviation.value = letters
        .join('')
        .replace(/[^a-z\d]/gi, '')
        .toUpperCase();
    },
  };
}

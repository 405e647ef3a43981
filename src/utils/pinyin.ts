/** Short names to search by, made from the sounds of Chinese names. */
import { fetched } from '@/platform/feedback';

let sounds: typeof import('pinyin-pro') | undefined;
const load = async () => (sounds ??= await import('pinyin-pro'));

/**
 * For forms with such a name. Gives the function that makes it: the first letters in capitals, with the letters and digits
 * that the name has itself. The sounds are fetched while the form is filled in; once they are there, it answers at once.
 * A name that has changed while they were on their way gets none.
 */
export function usePinyinInitials() {
  load().catch(() => undefined);
  return async function initialsOf(read: () => string, take: (initials: string) => void) {
    const name = read();
    const { pinyin } = sounds ?? (await fetched(load()));
    if (read() !== name) return;
    const letters = pinyin(name, { pattern: 'first', toneType: 'none', type: 'array', nonZh: 'consecutive' });
    take(
      letters
        .join('')
        .replace(/[^a-z\d]/gi, '')
        .toUpperCase(),
    );
  };
}

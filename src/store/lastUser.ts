/** Whose things the phone holds: what its user has typed, searched and photographed is nobody else's. */
import { restart } from '@/platform/pageStack';
import { pageTable } from '@/platform/pageTable';
import { storage, tabStorage } from '@/platform/storage';
import { forgetWaiting } from '@/utils/asUser';
import { cache } from '@/utils/cache';
import { readCommonUseData, setCommonUseDataToStorage } from '@/utils/shortcutStorage';
import { useStore } from '.';

const KEY = 'lastUserId';
const KEPT = ['cachedUsername', 'cachedPassword', 'cachedRememberPas', 'wxNickname'];

/** None after a logout; who only has to sign in again is still there. */
export const lastUserId = () => storage.get<string>(KEY) ?? '';
export function keepLastUser(id: string) {
  storage.set(KEY, id);
  tabStorage.set(KEY, id);
}

const isHis = (key: string) => !KEPT.includes(key);

/** What he has begun in this browser tab. */
function forgetTab() {
  forgetWaiting();
  tabStorage.keys().filter(isHis).forEach(tabStorage.remove);
  useStore().$reset();
}

/** Takes everything of the user off the phone, except the remembered login and the shortcuts. */
export function forgetUser() {
  const shortcuts = readCommonUseData();
  [...storage.keys(), ...cache.getAllKeys()].filter(isHis).forEach(storage.remove);
  if (shortcuts) setCommonUseDataToStorage(shortcuts);
  forgetTab();
}

/** Who signs out, or in, in one browser tab does so in all: what the last user has open is not for the next. */
export function watchUser() {
  function check() {
    const [own, now] = [tabStorage.get<string>(KEY), lastUserId()];
    if (own === now) return;
    if (own) {
      forgetTab();
      restart(now ? pageTable.entryPage : pageTable.loginPage);
    }
    if (now) tabStorage.set(KEY, now);
  }
  addEventListener('storage', ({ key }) => (key === KEY || key === null) && check());
  // A tab that slept, or was reloaded, has heard nothing.
  document.addEventListener('visibilitychange', check);
  check();
}

/** Whose things the phone holds: what its user has typed, searched and photographed is nobody else's. */
import { storage, tabStorage } from '@/platform/storage';
import { forgetWaiting } from '@/utils/asUser';
import { cache } from '@/utils/cache';
import { readCommonUseData, setCommonUseDataToStorage } from '@/utils/shortcutStorage';
import { useStore } from '.';

const KEY = 'lastUserId';
const KEPT = ['cachedUsername', 'cachedPassword', 'cachedRememberPas', 'wxNickname'];

/** None after a logout; who only has to sign in again is still there. */
export const lastUserId = () => storage.get<string>(KEY) ?? '';
export const keepLastUser = (id: string) => storage.set(KEY, id);

/** Takes everything of the user off the phone, except the remembered login and the shortcuts. */
export function forgetUser() {
  forgetWaiting();
  const shortcuts = readCommonUseData();
  const isHis = (key: string) => !KEPT.includes(key);
  [...storage.keys(), ...cache.getAllKeys()].filter(isHis).forEach(storage.remove);
  tabStorage.keys().filter(isHis).forEach(tabStorage.remove);
  if (shortcuts) setCommonUseDataToStorage(shortcuts);
  useStore().$reset();
}

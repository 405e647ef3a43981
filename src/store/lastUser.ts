/** Whose things the phone holds: what its user has typed, searched and photographed is nobody else's. */
import { storage } from '@/platform/storage';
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
  const shortcuts = readCommonUseData();
  [...storage.keys(), ...cache.getAllKeys()].filter(key => !KEPT.includes(key)).forEach(storage.remove);
  if (shortcuts) setCommonUseDataToStorage(shortcuts);
  useStore().$reset();
}

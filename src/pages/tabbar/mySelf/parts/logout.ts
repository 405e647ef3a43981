/** Takes everything of the user off the phone, except the remembered login and the shortcuts. */
import { replacePage } from '@/platform/pageStack';
import { storage } from '@/platform/storage';
import { cache } from '@/utils/cache';
import { readCommonUseData, setCommonUseDataToStorage } from '@/utils/shortcutStorage';

const KEPT = ['cachedUsername', 'cachedPassword', 'cachedRememberPas', 'wxNickname'];

export function logout() {
  const shortcuts = readCommonUseData();
  [...storage.keys(), ...cache.getAllKeys()].filter(key => !KEPT.includes(key)).forEach(storage.remove);
  if (shortcuts) setCommonUseDataToStorage(shortcuts);
  replacePage('/pages/login/login');
}

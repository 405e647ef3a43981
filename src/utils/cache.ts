/** The storage cache: entries with an expiry, listed in a registry so that they can be removed by pattern. */
import { storage } from '@/platform/storage';

interface cacheRecord {
  cacheTime: number;
  cacheValue: any;
}

const REGISTRY = 'allKeys';

export const cache = {
  /** Keeps a value for some seconds, a day when none are given. An empty value changes nothing. */
  put(key: string, value: unknown, seconds?: number | string) {
    if (!value) return;
    const life = Number(seconds) || 86400;
    storage.set(key, { cacheTime: Date.now() + life * 1000, cacheValue: value } satisfies cacheRecord);
    const keys = cache.getAllKeys();
    if (!keys.includes(key)) cache.updateAllKeys([...keys, key]);
  },

  /**
   * The value, or the empty text when there is none or it has expired. Who knows how many seconds it may live doesn't get
   * one that has longer to live than that: the clock was set back since.
   */
  get(key: string, seconds = Infinity): any {
    const stored = storage.get<cacheRecord | undefined>(key);
    if (stored == null) return '';
    const left = stored.cacheTime - Date.now();
    if (stored.cacheTime && (left < 0 || left > seconds * 1000)) {
      cache.remove(key);
      return '';
    }
    return stored.cacheValue || stored;
  },

  remove(key: string) {
    storage.remove(key);
    cache.updateAllKeys(cache.getAllKeys().filter(listed => listed !== key));
  },

  getAllKeys(): string[] {
    const keys = storage.get(REGISTRY);
    return Array.isArray(keys) ? keys : [];
  },

  updateAllKeys(keys: string[]) {
    storage.set(REGISTRY, keys);
  },
};

/** Removes every listed key that the pattern matches. */
export function removeTargetKeyItems(pattern: string) {
  const matches = new RegExp(pattern);
  cache
    .getAllKeys()
    .filter(key => matches.test(key))
    .forEach(cache.remove);
}

/** The key under which the reply to a call is kept. */
export function genKey(path: string, fields?: object | null) {
  if (!fields) return path;
  const text = JSON.stringify(fields)
    .replace('{', '')
    .replace(/\}(?=[^}]*$)/, '')
    .replaceAll(':', '=')
    .replaceAll(',', '&')
    .replaceAll('"', '');
  return `${path}${path.includes('?') ? '&' : '?'}${text}`;
}

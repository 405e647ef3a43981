/**
 * The phone's key-value storage, which other apps of the same address may share. It never throws: a damaged entry reads
 * as absent, and a value that the phone refuses to keep (storage full or blocked) is kept until the app closes.
 */
import { isPhoneApp } from './system';

/** Lists the keys that are this app's own. */
const OWN = 'ownKeys';

function createStorage(name: 'localStorage' | 'sessionStorage') {
  const unsaved = new Map<string, string>();

  function box(): Storage | undefined {
    try {
      return globalThis[name];
    } catch {
      return undefined;
    }
  }

  const storage = {
    get<T = any>(key: string): T | undefined {
      const text = unsaved.get(key) ?? read(key);
      if (text == null) return undefined;
      try {
        return JSON.parse(text) as T;
      } catch {
        return undefined;
      }
    },

    set(key: string, value: unknown) {
      const text = JSON.stringify(value);
      if (text === undefined) return;
      unsaved.delete(key);
      try {
        const kept = box();
        if (!kept) throw new Error('no storage');
        write(kept, key, text);
        const own = ownKeys();
        if (!own.includes(key)) write(kept, OWN, JSON.stringify([...own, key]));
      } catch (error) {
        unsaved.set(key, text);
        // The key of a kept reply ends in the fields of its call, the login among them.
        console.warn(`storage: "${key.split('?')[0]}" could not be saved (${(error as Error).name})`);
      }
    },

    remove(key: string) {
      unsaved.delete(key);
      try {
        const [kept, own] = [box(), ownKeys()];
        kept?.removeItem(key);
        if (own.includes(key)) kept?.setItem(OWN, JSON.stringify(own.filter(other => other !== key)));
      } catch {
        // blocked storage holds nothing to remove
      }
    },

    keys: (): string[] => [...new Set([...ownKeys(), ...unsaved.keys()])],
  };

  /** Kept replies, whose keys are the paths of their calls, can be had again: they make room for anything else. */
  function write(kept: Storage, key: string, text: string) {
    try {
      kept.setItem(key, text);
    } catch {
      ownKeys()
        .filter(own => own.startsWith('/'))
        .forEach(own => kept.removeItem(own));
      kept.setItem(key, text);
    }
  }

  function ownKeys(): string[] {
    const keys = storage.get(OWN);
    return Array.isArray(keys) ? keys : [];
  }

  function read(key: string) {
    try {
      return box()?.getItem(key);
    } catch {
      return null;
    }
  }

  return storage;
}

export const storage = createStorage('localStorage');

/**
 * The same for work that belongs to one browser tab: it goes on after a reload, and no other tab touches it. A packed app
 * has no other, and its work goes on after a restart, too.
 */
export const tabStorage = isPhoneApp() ? storage : createStorage('sessionStorage');

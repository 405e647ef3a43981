/**
 * The phone's key-value storage. It never throws: a damaged entry reads as absent, and a value that the phone
 * refuses to keep (storage full or blocked) is kept until the app closes.
 */
const unsaved = new Map<string, string>();

function box(): Storage | undefined {
  try {
    return globalThis.localStorage;
  } catch {
    return undefined;
  }
}

export const storage = {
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
      kept.setItem(key, text);
    } catch (error) {
      unsaved.set(key, text);
      // The key of a kept reply ends in the fields of its call, the login among them.
      console.warn(`storage: "${key.split('?')[0]}" could not be saved (${(error as Error).name})`);
    }
  },

  remove(key: string) {
    unsaved.delete(key);
    try {
      box()?.removeItem(key);
    } catch {
      // blocked storage holds nothing to remove
    }
  },

  keys(): string[] {
    let kept: string[] = [];
    try {
      kept = Object.keys(box() ?? {});
    } catch {
      // blocked storage has no keys
    }
    return [...new Set([...kept, ...unsaved.keys()])];
  },
};

function read(key: string) {
  try {
    return box()?.getItem(key);
  } catch {
    return null;
  }
}

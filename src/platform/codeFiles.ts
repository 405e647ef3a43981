/**
 * What the build puts around each `import()`. A browser remembers for good that an import or a preload failed; so code
 * is imported only when all its files have arrived, and one that has not is asked for again the next time.
 */
const files = new Map<string, Promise<void> | undefined>();

async function fetchScript(url: string) {
  const reply = await fetch(url);
  if (!reply.ok) throw new Error(`status ${reply.status}`);
  await reply.blob(); // what has come whole, the browser keeps for the import
}

function fetchStyle(href: string) {
  const link = Object.assign(document.createElement('link'), { rel: 'stylesheet', href });
  return new Promise<void>((resolve, reject) => {
    link.onload = () => resolve();
    link.onerror = () => {
      link.remove();
      reject(new Error('no style sheet'));
    };
    document.head.append(link);
  });
}

function fetchFile(url: string) {
  if (!files.has(url)) {
    const arrived = url.endsWith('.css') ? fetchStyle(url) : fetchScript(url);
    files.set(url, arrived);
    arrived.catch(() => files.delete(url));
  }
  return files.get(url);
}

/** The names of the files count from the one that imports them. */
export async function importFetched<T>(load: () => Promise<T>, names: string[] = [], importer = ''): Promise<T> {
  // Those of the first page are there. A style sheet that came twice would win over what was loaded in between.
  if (!files.size)
    for (const file of document.querySelectorAll<HTMLScriptElement & HTMLLinkElement>('script, [rel=stylesheet]'))
      files.set(file.src || file.href, undefined);
  await Promise.all(names.map(name => fetchFile(new URL(name, importer).href)));
  return load();
}

/** The build gives what follows in `import(…).then(…)` as a function, to be called once the code is there. */
export const importThenRun = async <T>(load: () => Promise<() => T>, names?: string[], importer?: string) =>
  (await importFetched(load, names, importer))();

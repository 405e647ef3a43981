/** Page addresses: a path and a query. Values are encoded here and decoded once, when the page is opened. */
import type { PageQuery, PageUrl } from './pageTable';

type Query = Record<string, string>;
type Value = string | number | boolean | null | undefined;
/** What a page is opened with. */
export type QueryValues = { [Name in keyof PageQuery]?: Value };

/** The address of a page with further query values, whatever it already ends in. */
export const pageUrl = (address: PageUrl, values?: QueryValues) => withQuery(address, values) as PageUrl;

/** The same for an address that isn't a page of the app. */
export function withQuery(address: string, values: Record<string, Value> = {}) {
  const pairs = Object.entries(values).map(([name, value]) => `${encode(name)}=${encode(String(value ?? ''))}`);
  const base = address.replace(/[?&]+$/, '');
  if (!pairs.length) return base;
  return `${base}${base.includes('?') ? '&' : '?'}${pairs.join('&')}`;
}

export function parseUrl(url: string): { path: string; query: Query } {
  const at = url.indexOf('?');
  if (at < 0) return { path: url, query: {} };
  const query: Query = {};
  for (const pair of url.slice(at).split('&')) {
    const [name, ...value] = pair.replace(/^\?+/, '').split('=');
    if (name) query[decode(name)] = decode(value.join('='));
  }
  return { path: url.slice(0, at), query };
}

/** What a link says that a page was opened with, as `q`. One that was cut short may say nothing. */
export const queryOfLink = (link: string) => parseUrl(`?${link.split('?')[1] ?? ''}`).query;

const encode = encodeURIComponent;

/** A text that was never encoded, such as "50%", stays as it is. */
function decode(text: string) {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** A picture that the app brings along: its path counts from the folder that the app is served from. */
export const ownPicture = (path: string) => path.replace(/^(\.\.?\/|\/)+/, '');

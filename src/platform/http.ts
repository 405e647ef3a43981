/** Calls to a server: form-encoded fields out, JSON back. */
const TIME_OUT = 60000;

export type Fields = Record<string, any>;

interface HttpReply {
  status: number;
  headers: Record<string, string>;
  body: any;
}

/** A list travels joined by commas, a record inside a field as dotted names. */
function encodeFields(fields: Fields): URLSearchParams {
  const form = new URLSearchParams();
  const add = (name: string, value: unknown) => {
    if (Array.isArray(value)) {
      if (value.some(isRecord)) value.forEach((item, i) => add(`${name}[${i}]`, item));
      else form.append(name, value.join(','));
    } else if (isRecord(value)) {
      for (const [key, inner] of Object.entries(value)) add(`${name}.${key}`, inner);
    } else form.append(name, value == null ? '' : String(value));
  };
  for (const [name, value] of Object.entries(fields)) add(name, value);
  return form;
}

const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null;

/** Rejects when no answer arrives in time or the answer to a call is no JSON. */
export async function sendHttp(
  url: string,
  method: 'get' | 'post',
  fields: Fields,
  signal?: AbortSignal,
): Promise<HttpReply> {
  const form = encodeFields(fields);
  if (method === 'get') return transfer(`${url}${url.includes('?') ? '&' : '?'}${form}`, { method: 'GET', signal });
  return transfer(url, {
    method: 'POST',
    body: form.toString(),
    signal,
    headers: { 'content-type': 'application/x-www-form-urlencoded' },
  });
}

/** Whether a server is there at all, also one that keeps its answers from this app. */
export const isReached = (url: string) =>
  fetch(url, { mode: 'no-cors', cache: 'no-store' }).then(
    () => true,
    () => false,
  );

/** Sends one file as a named form field; the reply's body is a text. */
export async function uploadFile(url: string, field: string, file: Blob, fileName: string, signal?: AbortSignal) {
  const form = new FormData();
  form.append(field, file, fileName);
  return transfer(url, { method: 'POST', body: form, signal }, 'text');
}

/** Rejects when the server does not give the file. */
export async function downloadFile(url: string): Promise<Blob> {
  const { status, body } = await transfer(url, {}, 'blob');
  if (status !== 200) throw new Error(`status ${status}`);
  return body;
}

type Read = 'json' | 'text' | 'blob';

async function transfer(url: string, request: RequestInit, read: Read = 'json'): Promise<HttpReply> {
  // What had to wait for a login may have been given up.
  if (request.signal?.aborted) throw new DOMException('', 'AbortError');
  const call = new AbortController();
  const stop = () => call.abort();
  const timer = setTimeout(stop, TIME_OUT);
  request.signal?.addEventListener('abort', stop);
  // The packed app's own fetch doesn't listen to the signal: without the race it could wait for ever.
  const stopped = new Promise<never>((_, reject) => {
    call.signal.addEventListener('abort', () => reject(new DOMException('', 'AbortError')));
  });
  try {
    return await Promise.race([receive(url, { ...request, signal: call.signal }, read), stopped]);
  } finally {
    clearTimeout(timer);
    request.signal?.removeEventListener('abort', stop);
  }
}

async function receive(url: string, request: RequestInit, read: Read): Promise<HttpReply> {
  const response = await fetch(url, request);
  const { status } = response;
  const headers = Object.fromEntries(response.headers);
  if (read === 'blob' && status === 200) return { status, headers, body: await response.blob() };
  const text = await response.text();
  return { status, headers, body: read === 'json' && status === 200 ? JSON.parse(text) : text };
}

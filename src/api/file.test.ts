/*
 * Checks what the two upload functions make of a server's answer: a stored path, or an error whose
 * message the user can read. `answer` stubs `fetch` for one test, the code from the address to the
 * parsing runs for real, and the stub is taken off afterwards.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { gateway } from '@/utils/gateway';
import { uploadAttachment, uploadPicture } from './file';

vi.mock('@/platform/feedback', () => ({}));

beforeEach(() => gateway.setToken('T1'));
afterEach(() => vi.unstubAllGlobals());

const photo = new File(['x'], 'IMG_1.jpg');

/**
 * Returns the spy, so that a test can read the request or count the calls. The unused parameters
 * give `mock.calls` its types, and each call gets a fresh `Response`, whose body can be read only
 * once.
 */
function answer(status: number, text: string) {
  const sent = vi.fn(async (_url: string, _request: RequestInit) => new Response(text, { status }));
  vi.stubGlobal('fetch', sent);
  return sent;
}

// A picture's path is the second part between bars, so a trailing "|9" falls away; an attachment
// loses only a leading bar. The record that mentions "a/b.c" would pass as a path by its slash:
// its opening brace is what gets it refused.
test.each([
  [uploadPicture, 200, 'ok|upload/2024/ab.PNG', 'upload/2024/ab.PNG'],
  [uploadPicture, 200, 'ok|/upload/玩具 1.png|9', '/upload/玩具 1.png'],
  [uploadPicture, 200, 'ok', '上传失败'],
  [uploadPicture, 200, 'fail|存储空间不足', '上传失败，存储空间不足'],
  [uploadPicture, 200, 'fail|存储空间不足|0', '上传失败，存储空间不足'],
  [uploadPicture, 200, '{"code":0,"msg":"没有权限"}', '上传失败，没有权限'],
  [uploadPicture, 200, '没有权限', '上传失败，没有权限'],
  [uploadPicture, 403, '没有权限', '上传失败，状态码：403，没有权限'],
  [uploadAttachment, 200, '|files/a.pdf', 'files/a.pdf'],
  [uploadAttachment, 200, 'files/a.pdf', 'files/a.pdf'],
  [uploadAttachment, 200, '', '上传失败'],
  [uploadAttachment, 200, '{"code":0,"msg":"存储空间不足 a/b.c"}', '上传失败，存储空间不足 a/b.c'],
  [uploadAttachment, 200, '<html><a href="/login.html">请登录', '上传失败'],
  [uploadAttachment, 413, 'files/a.pdf', '上传失败，状态码：413'],
])('%o with the answer %i %s gives %s', async (upload, status, text, result) => {
  answer(status, text);
  // Turns a rejection into its message, so that one comparison serves both outcomes.
  const given = await upload(photo, new AbortController().signal).catch((error: Error) => error.message);
  expect(given).toBe(result);
});

test('the login travels encoded in the address, and an upload that was broken off is not sent', async () => {
  // Sent raw, `&` and `=` would split the token into other parameters, and `#` would cut off the
  // rest of the query.
  gateway.setToken('a&b=c#d');
  gateway.setUserLoginInfo({ accountId: '1', userId: '张&三' });
  const sent = answer(200, 'ok|a.png');
  await uploadPicture(photo, new AbortController().signal);
  // `searchParams` decodes, so equal values here prove the encoding; the numbers come back as
  // text.
  const query = Object.fromEntries(new URL(sent.mock.calls[0]![0]).searchParams);
  expect(query).toEqual({ accountId: '1', userId: '张&三', dataType: '2', token: 'a&b=c#d', type: '1', isTemp: '1' });

  await expect(uploadPicture(photo, AbortSignal.abort())).rejects.toThrow();
  // Still the one request of the first upload: the aborted one never reached `fetch`.
  expect(sent).toHaveBeenCalledTimes(1);
});

test('a picture whose name would part the list of a record is sent under another', async () => {
  const sent = answer(200, 'ok|a.png');
  await uploadPicture(new File(['x'], '正面,左;1.jpg'), new AbortController().signal);
  const file = (sent.mock.calls[0]![1].body as FormData).get('file') as File;
  expect(file.name).toBe('正面_左_1.jpg');
});

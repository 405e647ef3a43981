/** Pictures and files on the ERP server. */
import { ACCOUNT_ID, interfaceUrl } from '@/config';
import { withQuery } from '@/platform/address';
import { uploadFile } from '@/platform/http';
import { asUser, noLogin } from '@/utils/asUser';
import type { Said } from '@/utils/calls';
import { storableName, timedName } from '@/utils/files';
import { gateway } from '@/utils/gateway';
import { change, post } from './endpoint';

/** Deletes stored files: one path, or several in the text form in which records keep them. */
export const delFile = post<Said, 'path'>('/app/file/delFile');

/** Fulfils with the stored path of a picture; rejects with a message for the user. */
export async function uploadPicture(file: File, signal: AbortSignal): Promise<string> {
  const reply = await send('/app/file/upload', { type: 1, isTemp: 1 }, 'file', file, storableName(file.name), signal);
  return storedPath(reply, reply.split('|')[1]);
}

/** The same for an attachment. */
export async function uploadAttachment(file: File, signal: AbortSignal): Promise<string> {
  const options = { type: 1, isTemp: 1, uploadType: 1, isSourceName: 1 };
  const reply = await send('/app/file/multipleUpload', options, 'files', file, timedName(file.name), signal);
  return storedPath(reply, reply.replace(/^\|/, ''));
}

/** The same for an attachment that is filed with a stored document at once, under a name from `timedName`. */
export async function uploadToDocument(
  document: { id: string; billType: string },
  file: File,
  name: string,
  signal: AbortSignal,
): Promise<string> {
  const reply = await send('/app/file/multipleUploadToFormal', document, 'files', file, name, signal);
  return storedPath(reply, reply.split('|').at(-1));
}

/** Takes such an attachment off its document: `filePath`, `id` and `billType`. */
export const delFileFromFormal = change<Said, 'filePath' | 'billType'>('/app/file/deleteFileFromFormal');

/** What is said of an upload that was not answered. */
export const UNANSWERED = '网络错误';

/** The address carries the login: it never gets into a message or a log. */
async function send(path: string, options: object, field: string, file: File, name: string, signal: AbortSignal) {
  const reply = await asUser(() => {
    const { accountId, userId } = gateway.getUserLoginInfo();
    const login = { accountId: accountId || ACCOUNT_ID, userId, dataType: 2, token: gateway.getToken() };
    return uploadFile(withQuery(interfaceUrl() + path, { ...login, ...options }), field, file, name, signal);
  }).catch(() => {
    throw new Error(UNANSWERED);
  });
  if (reply.status === 401) throw new Error(noLogin.msg);
  const text = String(reply.body ?? '');
  if (reply.status !== 200) throw refusal(`上传失败，状态码：${reply.status}`, text);
  return text;
}

/** With the server's reason, which stands in a record, behind a mark or alone. What is no Chinese says nothing to the user. */
function refusal(said: string, text: string) {
  let reason: unknown = text
    .split('|')
    .findLast(part => /\p{Script=Han}/u.test(part))
    ?.trim();
  try {
    const { msg, message } = JSON.parse(text);
    reason = msg ?? message;
  } catch {
    // It is no record.
  }
  return new Error(/^[^<\n]*\p{Script=Han}[^<\n]*$/u.test(String(reason)) ? `${said}，${reason}` : said);
}

/** A server may also refuse with status 200 and a message, a record or a page where the path should be. */
function storedPath(reply: string, sent = ''): string {
  const path = sent.trim();
  if (/^[<{[]|\n/.test(path) || !/\/[^\s/]|\.\w{2,4}$/.test(path)) throw refusal('上传失败', reply);
  return path;
}

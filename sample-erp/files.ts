/** Uploaded pictures and files, in memory: taken in, served and deleted. */
import { isUtf8 } from 'node:buffer';
import { randomUUID } from 'node:crypto';
import multipart from '@fastify/multipart';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { Refusal, type Calls, type Fields } from './calls';
import { day } from './values';
import type { Company } from './company';

const largestFile = 30 * 1024 * 1024;
const room = 512 * 1024 * 1024;

/** What a browser may show. Anything else is only handed out as a download, so that no upload runs as a page. */
const shown = new Map([
  ['png', 'image/png'],
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['gif', 'image/gif'],
  ['webp', 'image/webp'],
  ['mp4', 'video/mp4'],
  ['pdf', 'application/pdf'],
  ['txt', 'text/plain'],
]);

const ending = (path: string) => path.slice(path.lastIndexOf('.') + 1).toLowerCase();

/** Stored paths stand in lists joined by "," and ";" and in addresses: a name keeps nothing that would break either. */
const safeName = (name: string) => name.replace(/[^\p{L}\p{N}._-]+/gu, '_').slice(-80);

/** Documents that keep attachments, by the codes of the dictionary "bill_type". */
const holders: Record<string, 'omContract'> = { 0: 'omContract' };

function holderOf({ id, billType = '' }: Fields, company: Company) {
  const holder = holders[billType];
  const document = holder && company.table(holder).get(id);
  if (!document) throw new Refusal('单据不存在或已被删除');
  return document;
}

export const fileCalls: Calls = {
  '/app/file/deleteFileFromFormal': ({ filePath = '', ...fields }, { company }) => {
    const document = holderOf(fields, company);
    const files = (document.files ?? '').split(';').filter(Boolean);
    const kept = files.filter((each: string) => each.split(',').at(-1) !== filePath);
    if (kept.length === files.length) throw new Refusal('文件不存在或已被删除');
    document.files = kept.join(';');
    company.files.delete(filePath);
    return { msg: '删除成功' };
  },
  '/app/file/delFile': ({ path }, { company }) => {
    const paths = (path ?? '').split(/[;,]/).filter(part => part.startsWith('/upload/'));
    if (!paths.some(each => company.files.delete(each))) throw new Refusal('文件不存在或已被删除');
    return { msg: '删除成功' };
  },
};

/** Takes uploads below "/kq" and serves them below "/upload". An upload's answer ends in "|" and the path. */
export async function serveFiles(
  app: FastifyInstance,
  company: Company,
  isSignedIn: (request: FastifyRequest) => boolean,
) {
  const { files } = company;
  await app.register(multipart, { limits: { fileSize: largestFile, files: 1 } });

  for (const [path, before] of [
    ['/kq/app/file/upload', 'success|'],
    ['/kq/app/file/multipleUpload', '|'],
    ['/kq/app/file/multipleUploadToFormal', '|'],
  ] as const) {
    app.post(path, async (request, reply) => {
      if (!isSignedIn(request)) return reply.code(401).send('登录已失效，请重新登录');
      const file = await request.file();
      const content = await file?.toBuffer();
      if (!file || !content?.length) return reply.code(400).send('没有收到文件');
      const used = [...files.values()].reduce((bytes, { length }) => bytes + length, 0);
      if (used + content.length > room) return reply.code(507).send('存储空间不足');
      const address = `/upload/${day().replaceAll('-', '/')}/${randomUUID().slice(0, 8)}-${safeName(file.filename)}`;
      if (path.endsWith('ToFormal')) {
        const document = holderOf(request.query as Fields, company);
        const record = [file.filename.replaceAll(';', '_'), content.length, ending(file.filename), address].join();
        document.files = [document.files, record].filter(Boolean).join(';');
      }
      files.set(address, content);
      return reply.type('text/plain; charset=utf-8').send(before + address);
    });
  }

  app.get<{ Params: { '*': string } }>('/upload/*', (request, reply) => {
    const path = `/upload/${request.params['*']}`;
    const content = files.get(path);
    if (!content) return reply.code(404).send('文件不存在');
    let type = shown.get(ending(path));
    if (type === shown.get('txt')) type += `; charset=${isUtf8(content) ? 'utf-8' : 'gbk'}`;
    if (!type) reply.header('content-disposition', 'attachment');
    return reply
      .header('x-content-type-options', 'nosniff')
      .type(type ?? 'application/octet-stream')
      .send(content);
  });
}

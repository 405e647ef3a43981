/*
 * Runs `share` with a stubbed navigator and checks how a refusal reaches the caller: as nothing,
 * as a request for another tap, or as the failure's own message. The stubs are set before the
 * call, because `share` asks for these globals while it runs, and are taken away after each test.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { share } from './share';

const picture = {
  provider: 'weixin',
  scene: 'WXSceneSession',
  type: 2,
  imageUrl: 'data:image/jpeg;base64,/9j/',
} as const;
const app = { share: vi.fn() };
// `vi.mock` is hoisted above `app`, so `app` may be read only once something is shared.
vi.mock('@capacitor/share', () => ({ Share: { share: (content: unknown) => app.share(content) } }));
// The uri carries the written data, so one assertion also shows that the text up to the comma was
// cut off.
vi.mock('@capacitor/filesystem', () => ({
  Directory: { Cache: 'CACHE' },
  Filesystem: { writeFile: async ({ path, data }: any) => ({ uri: `file:///${path}#${data}` }) },
}));
afterEach(() => vi.unstubAllGlobals());

test.each([
  ['a user who thinks better of it has not failed', new DOMException('Share canceled', 'AbortError'), undefined],
  ['a sheet that came too late asks for another tap', new DOMException('', 'NotAllowedError'), '请再点一次分享'],
  ['any other failure is told', new Error('no space'), 'no space'],
])('%s', async (_, error, told) => {
  vi.stubGlobal('navigator', { canShare: () => true, share: () => Promise.reject(error) });
  expect(await share(picture).catch(({ message }) => message)).toBe(told);
});

test('a link that may no longer be copied asks for another tap', async () => {
  const writeText = () => Promise.reject(new DOMException('Write permission denied.', 'NotAllowedError'));
  vi.stubGlobal('navigator', { clipboard: { writeText } });
  await expect(share({ ...picture, type: 5 })).rejects.toThrow('请再点一次分享');
});

test('a packed app whose web view has no share sheet uses that of the phone', async () => {
  vi.stubGlobal('navigator', {});
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true });
  await share(picture);
  expect(app.share).toHaveBeenLastCalledWith({ files: ['file:///poster.jpg#/9j/'] });
  // The name of this error tells nothing; "cancel" in its message makes it a change of mind.
  app.share.mockRejectedValueOnce(new Error('Share canceled'));
  await expect(share(picture)).resolves.toBeUndefined();
});

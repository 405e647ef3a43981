/** What is sent in the name of a user waits here while nobody is signed in, and goes on after the login. */
import { watch } from 'vue';
import { toast } from '@/platform/feedback';
import { openPage, openPages, topPage } from '@/platform/pageStack';
import { pageTable } from '@/platform/pageTable';
import { cache } from './cache';

/** What is told of a call when its user has left the login page. */
export const noLogin = { code: 0, msg: '身份认证过期，请重新登录！' };

const waiting = new Set<() => void>();

const token = () => cache.get('token') as string;
/** One that lies below the page on top has been left: a link was opened over it. */
const isLoginPageOpen = () => topPage.value?.path === pageTable.loginPage;
const countLoginPages = () => openPages.value.filter(({ path }) => path === pageTable.loginPage).length;

function askForLogin() {
  const goOn = () => {
    stop();
    const all = [...waiting];
    waiting.clear();
    all.forEach(ended => ended());
  };
  // Its user has signed in, or has left it without.
  const stop = watch(countLoginPages, (now, before) => now < before && goOn());
  if (isLoginPageOpen()) return;
  toast(noLogin.msg);
  setTimeout(() => {
    // The user may have been faster.
    if (token()) goOn();
    else if (!isLoginPageOpen()) openPage(pageTable.loginPage);
  }, 1500);
}

/** Grows with each user who is forgotten. */
let users = 0;
/** Nobody else sends what this user has begun. */
export function forgetWaiting() {
  users++;
  waiting.clear();
}

/** Gives a function that tells whether the user of this moment is still there, be it with a new login. */
export function sameUser() {
  const user = users;
  return () => user === users;
}

const whenSignedIn = () =>
  new Promise<void>(resolve => {
    waiting.add(resolve);
    if (waiting.size === 1) askForLogin();
  });

/**
 * Sends it with a login, and once more with a new one when the server doesn't know the first any longer. The status 401
 * says that there is none: the user has left the login page.
 */
export async function asUser<Answer extends { status: number; body: any }>(
  send: () => Promise<Answer>,
): Promise<Pick<Answer, 'status' | 'body'>> {
  const isSame = sameUser();
  for (let isLast = false; ; isLast = true) {
    if (!token()) await whenSignedIn();
    const sentWith = token();
    if (!sentWith) return { status: 401, body: undefined };
    const answer = await send();
    if (answer.status !== 401 || isLast || !isSame()) return answer;
    if (token() === sentWith) cache.remove('token');
  }
}

/** The steps that every successful login runs, whichever way the user came in. */
import { fetchPeople, getDictData } from '@/api/dictionaries';
import { getUserInfo } from '@/api/login';
import { entryPage, loginPage } from '@/pages';
import { goBack, restart, topPage } from '@/platform/pageStack';
import type { Partly } from '@/records/fields';
import type { Login } from '@/records/login';
import { useStore } from '@/store';
import { forgetUser, keepLastUser, lastUserId } from '@/store/lastUser';
import { gateway } from '@/utils/gateway';

/** The page below goes on as it was, unless it holds what another user did there: then home opens anew. */
function leave(isOther: boolean) {
  const { path, depth } = topPage.value!;
  if (isOther || !depth) restart(entryPage);
  else if (path === loginPage) goBack();
  // They have ended with the login, and only home asks for them.
  if (!isOther) getDictData();
}

/** Keeps the login and goes on; `done` runs just before that. */
export function completeLogin(record: Partly<Login>, token: string, user: object, done: () => void) {
  const last = lastUserId();
  const isOther = !!last && last !== record.userId;
  if (isOther) forgetUser();
  keepLastUser(record.userId ?? '');
  gateway.setUserLoginInfo(record);
  gateway.setToken(token);
  useStore().setLoginInfo(user);

  const goOn = () => {
    done();
    leave(isOther);
  };
  if (record.userId) {
    getUserInfo(
      record.userId,
      reply => {
        gateway.setUserInfo(reply);
        goOn();
      },
      goOn,
    );
  } else done();

  fetchPeople();
}

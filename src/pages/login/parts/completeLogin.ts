/** The steps that every successful login runs, whichever way the user came in. */
import { fetchPeople, getDictData } from '@/api/dictionaries';
import { getUserInfo } from '@/api/login';
import { entryPage, loginPage } from '@/pages';
import { goBack, restart, topPage } from '@/platform/pageStack';
import { useStore } from '@/store';
import { gateway } from '@/utils/gateway';
import { talme } from '@/utils/talme';

type AnyRecord = Record<string, any>;

/** Who signs in again finds the page as it was; anybody else starts over on home. */
function leave(isBack: boolean) {
  const { path, depth } = topPage.value!;
  if (!isBack || !depth) restart(entryPage);
  else if (path === loginPage) goBack();
  // They have ended with the login, and only home asks for them.
  if (isBack) getDictData();
}

/** Keeps the login and goes on; `done` runs just before that. */
export function completeLogin(record: AnyRecord, token: string, storeRecord: AnyRecord, done: () => void) {
  const isBack = !!record.userId && record.userId === gateway.lastUserId;
  if (!isBack) talme.removeTargetKeyItems('^/app');
  gateway.setUserLoginInfo(record);
  gateway.setToken(token);
  useStore().setLoginInfo(storeRecord);

  const goOn = () => {
    done();
    leave(isBack);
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

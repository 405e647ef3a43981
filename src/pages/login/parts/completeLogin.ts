/** The steps that every successful login runs, whichever way the user came in. */
import { getCrmConsigneeList } from '@/api/crm';
import { getUserInfo } from '@/api/login';
import { entryPage } from '@/pages';
import { restart } from '@/platform/pageStack';
import { useStore } from '@/store';
import { gateway } from '@/utils/gateway';
import { talme } from '@/utils/talme';

type AnyRecord = Record<string, any>;

const personLists = { driverInfoList: '2', carFollowInfoList: '3', workShopInfoList: '6' };

/** Keeps the login and starts over on home; `done` runs just before that. */
export function completeLogin(record: AnyRecord, token: string, storeRecord: AnyRecord, done: () => void) {
  gateway.setUserLoginInfo(record);
  gateway.setToken(token);
  useStore().setLoginInfo(storeRecord);

  const goHome = () => {
    done();
    restart(entryPage);
  };
  if (record.userId) {
    getUserInfo(
      record.userId,
      reply => {
        gateway.setUserInfo(reply);
        goHome();
      },
      goHome,
    );
  } else done();

  for (const [key, role] of Object.entries(personLists)) keepPeople(key, role);
}

function keepPeople(key: string, role: string) {
  const keep = (reply: AnyRecord) => {
    const people = (reply.list ?? []).map(({ name, id }: AnyRecord) => ({ text: name, value: id }));
    talme.cache.put(key, [{ text: '', value: '' }, ...people], 86400);
  };
  getCrmConsigneeList(role, '', {}, '', '', keep, reply =>
    console.warn(`people of role ${role} not fetched: ${reply?.msg ?? 'no reply'}`),
  );
}

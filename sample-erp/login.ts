/** Signing in: with a password, through WeChat or Apple, and confirming a web login from the phone. */
import { createHash, createHmac, timingSafeEqual } from 'node:crypto';
import { ACCOUNT_ID, COMPANY_NAME, CONTANTS_APP_KEY } from '../src/config';
import type { Login, User } from '../src/records/login';
import { Refusal, type Calls, type Context } from './calls';
import type { Company } from './company';

/** That of the built app, which takes it from the same variable. */
const appKey = process.env.VITE_APP_KEY || CONTANTS_APP_KEY;
const tokenLife = 86_400_000;

const passwords: Record<string, string> = { demo: 'demo', wangfang: 'demo' };
/** The code that WeChat and Apple logins are tried with. */
const testCode = 'demo';

const sign = (text: string) => createHmac('sha256', appKey).update(text).digest('hex');

/** Tokens carry their user and expiry themselves, so that a restart of this server signs nobody out. */
function makeToken(user: User): string {
  const claim = `${user.id}.${Date.now() + tokenLife}`;
  return `${claim}.${sign(claim)}`;
}

/** The user whom a token names; none when it was forged or has expired. */
export function userOfToken(company: Company, token = ''): User | undefined {
  const [id, expiry, signature = ''] = token.split('.');
  const expected = Buffer.from(sign(`${id}.${expiry}`));
  const given = Buffer.from(signature);
  if (given.length !== expected.length || !timingSafeEqual(given, expected)) return undefined;
  return Number(expiry) > Date.now() ? company.table('sysUser').get(id) : undefined;
}

const loginRecord = (user: User): Login => ({ userId: user.id, accountId: ACCOUNT_ID });

function otherLogin(code: string | undefined, { company }: Context) {
  const user = company.table('sysUser').rows.find(({ loginName }) => loginName === 'demo')!;
  if (code !== testCode) throw new Refusal('授权已失效，请重新授权');
  return { data: { ...loginRecord(user), user: { ...user, token: makeToken(user) } } };
}

export const loginCalls: Calls = {
  '/opp/login': ({ loginName = '', loginPwd, appSecret = '' }, { company }) => {
    const digest = createHash('md5').update(`${loginName}${ACCOUNT_ID}${appKey}`).digest('hex');
    if (appSecret.toLowerCase() !== digest) throw new Refusal('应用校验失败，请更新应用后重试');
    const user = company.table('sysUser').rows.find(each => each.loginName === loginName);
    if (!user || passwords[loginName] !== loginPwd) throw new Refusal('账号或密码错误');
    return { msg: '登录成功', token: makeToken(user), ...loginRecord(user) };
  },

  '/app/sys/sysUser/getUserInfo': ({ id }, { company, origin }) => {
    const user = company.table('sysUser').get(id);
    if (!user) throw new Refusal('用户不存在');
    return {
      entity: { ...user, photo: `${origin}/ERP/static/images/app/${user.photo}` },
      company: { name: COMPANY_NAME },
      inAndOutDorm: '内宿',
      dormAddress: '宿舍楼 3 栋 502',
    };
  },

  '/app/sys/wxLoginApi/redirect': ({ code }, context) => otherLogin(code, context),
  '/app/apple/login': ({ authorizationCode }, context) => otherLogin(authorizationCode, context),

  '/sys/scan/authentication': ({ k }, { company, user }) => {
    if (!k) throw new Refusal('二维码无效，请刷新后重试');
    company.table('webLogin').add({ id: k, user });
    return { msg: '扫码成功' };
  },

  '/sys/scan/confirmLogin': ({ key, uid }, { company, user }) => {
    const scanned = company.table('webLogin').get(key);
    if (!scanned || scanned.user !== user || uid !== user.id) throw new Refusal('二维码已失效，请刷新后重新扫描');
    company.table('webLogin').remove(scanned);
    return { msg: '登录成功' };
  },
};

/** Calls that are answered without a login. */
export const openCalls = [
  '/opp/login',
  '/app/sys/sysUser/getUserInfo',
  '/app/sys/wxLoginApi/redirect',
  '/app/apple/login',
  '/app/crm/crmQuote/getCrmQuote',
  '/app/wms/wmsProduct/getProduct',
];

/** Who is signed in. */
import type { Named } from './common';

export interface Login {
  userId: string;
  accountId: string;
}

export interface User extends Named {
  /** His number in the company. */
  no: string;
  loginName: string;
  /** His department. */
  officeName: string;
  sex: string;
  roleNames: string;
  /** Address of his picture. */
  photo: string;
  /** How long he has worked here. */
  hrEmployee?: { serviceLength: string };
}

export interface UserInfo {
  entity: User;
  company: Pick<Named, 'name'>;
  /** 内宿 or 外宿: whether he lives in the company's dormitory, and where. */
  inAndOutDorm: string;
  dormAddress: string;
}

/** What signing in by WeChat or Apple answers. */
export interface OtherLogin {
  data: Login & { user: User & { token: string } };
  msg: string;
}

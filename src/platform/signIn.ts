/** Signing in with the accounts of the phone. Every call is rejected where the phone offers no such service. */
import { notAvailable, phoneServices } from './phoneServices';

export interface WeChatAuthorisation {
  code: string;
  /** The user's name, when WeChat hands it over at once. */
  nickname?: string;
}

export interface WeChatProfile {
  userInfo?: { nickName?: string; nickname?: string };
}

export interface AppleSignIn {
  identityToken: string;
  authorizationCode: string;
  fullName?: { givenName?: string; familyName?: string };
}

const wechat = () => phoneServices().wechat ?? notAvailable('WeChat');

export const authorizeWeChat = async () => wechat().authorize();
export const loginWeChat = async () => wechat().login();
export const getWeChatProfile = async () => wechat().getProfile();
export const signInWithApple = async () => (phoneServices().apple ?? notAvailable('Apple sign-in')).signIn();

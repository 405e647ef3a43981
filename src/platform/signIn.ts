/** Signing in with the accounts of the phone. Every call is rejected where the phone offers no such service. */
import { notAvailable, phoneServices } from './phoneServices';

/** Which of these services there are: a browser has none. */
export const canSignIn = () => ({ wechat: !!phoneServices().wechat, apple: !!phoneServices().apple });

const wechat = () => phoneServices().wechat ?? notAvailable('WeChat');

export const authorizeWeChat = async () => wechat().authorize();
export const loginWeChat = async () => wechat().login();
export const getWeChatProfile = async () => wechat().getProfile();
export const signInWithApple = async () => (phoneServices().apple ?? notAvailable('Apple sign-in')).signIn();

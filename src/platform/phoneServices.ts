/**
 * Services that only a packed phone app has, because they need its registration with WeChat or Apple. The phone shell
 * sets them as `phoneServices` on the window before the app starts; each may be missing.
 */
import type { ShareRequest } from './share';
import type { AppleSignIn, WeChatAuthorisation, WeChatProfile } from './signIn';

export interface PhoneServices {
  wechat?: {
    authorize(): Promise<WeChatAuthorisation>;
    login(): Promise<unknown>;
    getProfile(): Promise<WeChatProfile>;
    share(request: ShareRequest): Promise<unknown>;
  };
  apple?: { signIn(): Promise<AppleSignIn> };
}

export const phoneServices = () => (globalThis as { phoneServices?: PhoneServices }).phoneServices ?? {};

export function notAvailable(service: string): never {
  throw new Error(`${service} is not available on this phone`);
}

/**
 * Services that only a packed phone app has, because they need its registration with WeChat or Apple. The phone shell
 * sets them as `phoneServices` on the window before the app starts; each may be missing.
 */
export interface ShareRequest {
  provider: string;
  scene: 'WXSceneSession' | 'WXSceneTimeline';
  /** 2 shares a picture, 5 the card of a mini-program. */
  type: 2 | 5;
  /** A data address. */
  imageUrl: string;
  title?: string;
  miniProgram?: { id: string; path: string; webUrl: string; type: 0 };
}

/** What the chat app's own menu sends of the page that is open. */
interface ShareCard {
  path: string;
  title?: string;
  imageUrl?: string;
  desc?: string;
}

/** To a chat, and to the timeline. */
export type ShareHooks = Record<'onShareAppMessage' | 'onShareTimeline', () => ShareCard>;

interface AppleSignIn {
  identityToken: string;
  authorizationCode: string;
  fullName?: { givenName?: string; familyName?: string };
}

interface PhoneServices {
  /** The chat apps on this phone. Without it there is the one. */
  shareProviders?(): Promise<string[]>;
  wechat?: {
    /** The user's name comes along when WeChat hands it over at once. */
    authorize(): Promise<{ code: string; nickname?: string }>;
    login(): Promise<unknown>;
    getProfile(): Promise<{ userInfo?: { nickName?: string; nickname?: string } }>;
    share(request: ShareRequest): Promise<unknown>;
    /** Is told how to ask for the card of the page that is open; some pages have none. */
    asksForCards?(ask: (hook: keyof ShareHooks) => ShareCard | undefined): void;
  };
  apple?: { signIn(): Promise<AppleSignIn> };
}

export const phoneServices = () => (globalThis as { phoneServices?: PhoneServices }).phoneServices ?? {};

export function notAvailable(service: string): never {
  throw new Error(`${service} is not available on this phone`);
}

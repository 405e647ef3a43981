/** What the phone tells of itself, and its short vibration. */
export interface SystemInfo {
  platform: 'ios' | 'android' | 'other';
  /** The system's name, a blank and its version, as in "iOS 16.2". */
  system: string;
  model: string;
  version: string;
  screenWidth: number;
  screenHeight: number;
  windowWidth: number;
  windowHeight: number;
  pixelRatio: number;
}

/** An iPad may call itself a Mac, whose screen takes no fingers; its system has then the version of its browser. */
const readTablet = (agent: string) =>
  navigator.maxTouchPoints > 1 && /Macintosh/.test(agent)
    ? ['', 'iPad', /Version\/([\d.]+)/.exec(agent)?.[1] ?? '13']
    : null;

export function getSystemInfo(): SystemInfo {
  const agent = navigator.userAgent;
  const ios = /(iPhone|iPad|iPod).*? OS (\d+(?:_\d+)*)/.exec(agent) ?? readTablet(agent);
  const android = /Android (\d+(?:\.\d+)*)(?:; ([^;)]+))?/.exec(agent);
  return {
    platform: ios ? 'ios' : android ? 'android' : 'other',
    system: ios ? `iOS ${ios[2]!.replaceAll('_', '.')}` : android ? `Android ${android[1]}` : navigator.platform,
    model: android?.[2]?.trim() ?? ios?.[1] ?? '',
    version: '1.0.2',
    screenWidth: screen.width,
    screenHeight: screen.height,
    windowWidth: innerWidth,
    windowHeight: innerHeight,
    pixelRatio: devicePixelRatio,
  };
}

export function vibrateShort() {
  navigator.vibrate?.(30);
}

/** Whether this is the packed app, not a page in a browser. */
export const isPhoneApp = () =>
  !!(globalThis as { Capacitor?: { isNativePlatform(): boolean } }).Capacitor?.isNativePlatform();

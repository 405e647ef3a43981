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

export function getSystemInfo(): SystemInfo {
  const agent = navigator.userAgent;
  const ios = /(?:iPhone|iPad|iPod).*? OS (\d+(?:_\d+)*)/.exec(agent);
  const android = /Android (\d+(?:\.\d+)*)(?:; ([^;)]+))?/.exec(agent);
  return {
    platform: ios ? 'ios' : android ? 'android' : 'other',
    system: ios ? `iOS ${ios[1]!.replaceAll('_', '.')}` : android ? `Android ${android[1]}` : navigator.platform,
    model: android?.[2]?.trim() ?? (ios ? 'iPhone' : ''),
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

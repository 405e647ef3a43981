/** What the phone tells of itself, and how it draws attention. */
interface SystemInfo {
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

let speaker: AudioContext | undefined;

/** Felt and heard by who looks elsewhere; some phones do only one of both. */
export function soundAlarm() {
  navigator.vibrate?.([150, 80, 150]);
  if (typeof AudioContext === 'undefined') return;
  speaker ??= new AudioContext();
  // A browser may want a tap first.
  speaker.resume().catch(() => undefined);
  const tone = speaker.createOscillator();
  tone.type = 'square';
  tone.frequency.value = 330;
  tone.connect(speaker.destination);
  tone.start();
  tone.stop(speaker.currentTime + 0.3);
}

/** Whether this is the packed app, not a page in a browser. */
export const isPhoneApp = () =>
  !!(globalThis as { Capacitor?: { isNativePlatform(): boolean } }).Capacitor?.isNativePlatform();

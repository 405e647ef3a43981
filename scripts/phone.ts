/**
 * Runs after each `cap sync`: writes version, capabilities, icons and launch screens into the Android or iOS project,
 * which is made anew on each machine and not committed.
 */
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { version } from '../package.json';
import { png, type Picture } from './pictures/draw';
import { mark } from './pictures/table';
import { root } from './steps.mjs';

const versionCode = 3;

const permissions = {
  CAMERA: '',
  VIBRATE: '',
  // The app looks for printers, never for the phone's place: Android then doesn't ask for the location.
  BLUETOOTH_SCAN: 'android:usesPermissionFlags="neverForLocation" ',
  BLUETOOTH_CONNECT: '',
};

const usageTexts = {
  NSBluetoothAlwaysUsageDescription: '连接蓝牙打印机，打印单据和标签',
  NSCameraUsageDescription: '扫描条码和二维码，拍摄照片',
  NSLocalNetworkUsageDescription: '连接公司网络中的 ERP 服务器',
  NSMicrophoneUsageDescription: '拍摄视频附件时录制声音',
  NSPhotoLibraryAddUsageDescription: '将图片保存到相册',
};

function edit(file: string, change: (text: string) => string) {
  const path = join(root, file);
  writeFileSync(path, change(readFileSync(path, 'utf8')));
}

/** Puts lines in front of a mark in the text, unless they are there from an earlier run. */
const insert = (text: string, mark: RegExp, lines: string[]) =>
  lines.reduce((done, line) => (done.includes(line) ? done : done.replace(mark, found => `${line}\n${found}`)), text);

/** Draws each icon and launch screen of a project again, in the size that it has there. */
function drawOver(folder: string) {
  const looks: [RegExp, Partial<Picture>][] = [
    [/^ic_launcher_foreground/, { back: undefined, scale: 0.4 }],
    [/^ic_launcher_round/, { round: 0.5 }],
    [/^ic_launcher/, { round: 0.2 }],
    [/^AppIcon/, {}],
    [/^splash/, { scale: 0.25 }],
  ];
  for (const name of readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })) {
    const look = name.endsWith('.png') && looks.find(([pattern]) => pattern.test(basename(name)));
    if (!look) continue;
    const file = join(root, folder, name);
    const header = readFileSync(file);
    writeFileSync(file, png({ ...mark, ...look[1], width: header.readUInt32BE(16), height: header.readUInt32BE(20) }));
  }
}

function android() {
  edit('android/app/build.gradle', text =>
    text.replace(/versionCode .*/, `versionCode ${versionCode}`).replace(/versionName .*/, `versionName "${version}"`),
  );
  edit('android/app/src/main/AndroidManifest.xml', text =>
    // The phone's backup would hold the login, too.
    insert(text.replace(/android:allowBackup="true"/, 'android:allowBackup="false"'), /<\/manifest>/, [
      ...Object.entries(permissions).map(
        ([name, more]) => `    <uses-permission android:name="android.permission.${name}" ${more}/>`,
      ),
      '    <uses-feature android:name="android.hardware.camera" android:required="false" />',
    ]),
  );
  edit('android/app/src/main/res/values/ic_launcher_background.xml', text => text.replace(/#\w+(?=<)/, mark.back!));
  drawOver('android/app/src/main/res');
}

// A swipe from the edge closes the page on top.
const swipeBack = `
class MainViewController: CAPBridgeViewController {
    override func capacitorDidLoad() {
        webView?.allowsBackForwardNavigationGestures = true
    }
}
`;

/** As in capacitor.config.ts for Android: servers without a certificate. */
const plainHttp =
  '\t<key>NSAppTransportSecurity</key>\n\t<dict>\n\t\t<key>NSAllowsArbitraryLoads</key>\n\t\t<true/>\n\t</dict>';

function ios() {
  edit('ios/App/App.xcodeproj/project.pbxproj', text =>
    text
      .replace(/CURRENT_PROJECT_VERSION = .*;/g, `CURRENT_PROJECT_VERSION = ${versionCode};`)
      .replace(/MARKETING_VERSION = .*;/g, `MARKETING_VERSION = ${version};`),
  );
  edit('ios/App/App/Info.plist', text =>
    insert(
      text,
      /<\/dict>\s*<\/plist>/,
      Object.entries({ UIUserInterfaceStyle: 'Light', ...usageTexts })
        .map(([key, value]) => `\t<key>${key}</key>\n\t<string>${value}</string>`)
        .concat(plainHttp),
    ),
  );
  edit('ios/App/App/AppDelegate.swift', text => (text.includes(swipeBack) ? text : text + swipeBack));
  edit('ios/App/App/Base.lproj/Main.storyboard', text =>
    text.replace(
      'customClass="CAPBridgeViewController" customModule="Capacitor"',
      'customClass="MainViewController" customModule="App" customModuleProvider="target"',
    ),
  );
  drawOver('ios/App/App/Assets.xcassets');
}

const platforms: Record<string, () => void> = { android, ios };
platforms[process.env.CAPACITOR_PLATFORM_NAME ?? '']?.();

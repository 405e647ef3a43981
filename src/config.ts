/**
 * The settings of a deployment, one line each. The defaults serve the sample ERP on the app's own address;
 * a build takes others from variables of the same name with VITE_ in front.
 */
const setting = (name: string, preset: string): string => import.meta.env?.[`VITE_${name}`] || preset;

/** An address, which may have been given with a slash at its end. */
const address = (name: string, preset: string) => setting(name, preset).replace(/\/+$/, '');

const { origin: ownAddress, pathname } = globalThis.location ?? { origin: '', pathname: '' };
const ownFolder = ownAddress + pathname.replace(/\/[^/]*$/, '');

/** Base URL of the ERP server: an address whose path ends in the context segment "/kq". */
export const interfaceUrl = () => address('ERP_URL', `${ownAddress}/ERP/kq`);

/** Stored pictures and files are relative paths below this address. */
export const PICSERVER_ADDRESS = interfaceUrl().replace(/\/kq$/, '');

/** Static server that holds the icons of the my-self tab; unless set, the folder that the app is served from. */
export const SERVER_ADDRESS = address('SERVER_ADDRESS', ownFolder);

/** Where people outside the company open the app, from what was shared with them; a packed app needs one. */
export const APP_ADDRESS = address('APP_ADDRESS', ownFolder);

/** The picture of the card by which a quote's page is passed on. */
export const SHARE_PICTURE = setting('SHARE_PICTURE', `${APP_ADDRESS}/icons/icon-192.png`);

/** The account that calls name before anybody has signed in; part of the login digest. */
export const ACCOUNT_ID = '1';

/** The app key that the ERP server issued to this client. */
export const CONTANTS_APP_KEY = setting('APP_KEY', 'SAMPLEKEY');

/** The mini-program account that share cards name. */
export const OGAPPID = setting('SHARE_ACCOUNT', 'gh_sample');

/** Key and vector texts of the remembered login, of any length. */
export const REMEMBER_AES_KEY = setting('REMEMBER_KEY', 'SAMPLE0REMEMBER0KEY0OF0THIRTYSIX0CH0');
export const REMEMBER_AES_IV = setting('REMEMBER_IV', 'SampleRememberIv019');

/** Product and company that the legal texts name, and how to reach the company. */
export const APP_NAME = setting('APP_NAME', 'BriskoERP系统');
export const COMPANY_NAME = setting('COMPANY_NAME', '示例制造有限公司');
export const COMPANY_CONTACT = setting('COMPANY_CONTACT', '客服电话 000-0000-0000');

/** A browser lets the app reach only those services of a Bluetooth device that are named here: those of label printers. */
export const BLUETOOTH_SERVICES = setting(
  'BLUETOOTH_SERVICES',
  'ff00 18f0 fff0 ffe0 ae30 49535343-fe7d-4ae5-8fa9-9fafd205e455 e7810a71-73ae-499d-8c15-faa9aef0c3f2',
)
  .split(' ')
  .map(id => (id.length > 4 ? id : `0000${id}-0000-1000-8000-00805f9b34fb`));

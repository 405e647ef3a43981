/** The last user name and password, kept encrypted for seven days when the user asks for it. */
import { cbc } from '@noble/ciphers/aes.js';
import { bytesToHex, hexToBytes, utf8ToBytes } from '@noble/ciphers/utils.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { REMEMBER_AES_IV, REMEMBER_AES_KEY } from '@/config';
import { talme } from '@/utils/talme';

const LIFE = 604800;
const KEYS = ['cachedUsername', 'cachedPassword', 'cachedRememberPas'] as const;

// Digests, so that settings of any length serve.
const cipher = () => cbc(sha256(utf8ToBytes(REMEMBER_AES_KEY)), sha256(utf8ToBytes(REMEMBER_AES_IV)).slice(0, 16));

const encrypt = (text: string) => text && bytesToHex(cipher().encrypt(utf8ToBytes(text)));

/** What can't be read, being damaged or written under other settings, counts as absent. */
function decrypt(hex: string) {
  try {
    return hex && new TextDecoder('utf-8', { fatal: true }).decode(cipher().decrypt(hexToBytes(hex)));
  } catch {
    return '';
  }
}

export function rememberLogin(username: string, password: string) {
  [encrypt(username), encrypt(password), 'true'].forEach((value, i) => talme.cache.put(KEYS[i]!, value, LIFE));
}

export const forgetLogin = () => KEYS.forEach(talme.cache.remove);

export function readRememberedLogin() {
  const [username, password, isRemembered] = KEYS.map(key => talme.cache.get(key));
  const login = { username: decrypt(username), password: decrypt(password), rememberPassword: isRemembered === 'true' };
  return login.username && login.password && isRemembered ? login : undefined;
}

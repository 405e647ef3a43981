/** Scans the QR code that a web login shows, announces it to the server and opens the page that confirms it. */
import { ref } from 'vue';
import { sendCodeInfo } from '@/api/login';
import { openPage } from '@/platform/pageStack';
import { readCode } from '@/platform/scan';
import { gateway } from '@/utils/gateway';

/** The key and the query that a scanned text carries; nothing when it belongs to no web login. */
export function readWebLogin(text: string) {
  const at = text.indexOf('k=');
  if (at < 0) return undefined;
  return { key: text.slice(at + 2).split('&')[0]!, query: text.split('?')[1] ?? '' };
}

export function useWebLogin() {
  const loading = ref(false);

  async function scan() {
    if (loading.value) return;
    let text: string;
    try {
      text = await readCode({ formats: ['QRCode'] });
    } catch (error) {
      console.log('web login: nothing scanned', (error as Error)?.message);
      return;
    }
    const login = readWebLogin(text);
    if (!login) {
      gateway.toast('二维码无效');
      return;
    }
    loading.value = true;
    sendCodeInfo(
      login.query,
      () => {
        loading.value = false;
        openPage('/subPackage/login/scanCode').emit('key', login.key);
      },
      reply => {
        loading.value = false;
        gateway.toast(reply?.msg);
      },
    );
  }

  return { loading, scan };
}

/** A page with a button that scans one code, and another that opens the continuous scanner. */
import { createApp, h, provide, ref } from 'vue';
import kingScan from '@/components/TalmUI/kingScan/kingScan.vue';
import { openPage, pageKey, startPages, topPage } from '@/platform/pageStack';
import { checkPermission, scanCode } from '@/platform/scan';
import '@/styles/theme.css';

const result = ref('');

async function scan() {
  // Emptied first, so that a test cannot take the previous code for the new one.
  result.value = '';
  // Scanning starts only with a permission of 1. A refusal and a failed scan end up in the same
  // output as a code would.
  if ((await checkPermission('CAMERA')) !== 1) result.value = 'refused';
  else result.value = await scanCode().catch((error: Error) => error.message);
}

const scanner = {
  setup() {
    // What is provided reaches descendants alone, so kingScan needs this component around it to
    // find its page.
    provide(pageKey, topPage.value!);
    return () => h(kingScan, { onResultScanCode: (codes: string[]) => (result.value = codes.join(' ')) });
  },
};

startPages();
// The page has to be open before mounting, as the first render already reads the title of topPage.
openPage('/subPackageB/custom/wmsScanCodeTemp');
const isContinuous = ref(false);
createApp({
  render: () => [
    h('h1', topPage.value!.title),
    h('button', { class: 'tl-button', onClick: scan }, '扫一扫'),
    h('button', { class: 'tl-button', onClick: () => (isContinuous.value = true) }, '连续扫码'),
    h('output', result.value),
    isContinuous.value ? h(scanner) : null,
  ],
}).mount('#app');

/** What no other code has caught: the user is told, gets the page back that waited, and may open it anew. */
import type { App } from 'vue';
import { toast, ToldError } from '@/platform/feedback';
import { openPages, remakePage, topPage, type Page } from '@/platform/pageStack';
import { hideLoading, showTipModal } from './pageFeedback';

const QUESTION = '页面出错了，操作可能没有完成。要重新打开本页吗？未保存的内容会丢失。';

const asked = new WeakSet<Page>();

function report(fault: unknown) {
  if (fault instanceof ToldError) return;
  console.error(fault);
  openPages.value.forEach(page => hideLoading(page));
  const page = topPage.value;
  // A page that fails at every tap asks once.
  if (!page || asked.has(page)) return toast('出错了，操作可能没有完成');
  asked.add(page);
  showTipModal(page, QUESTION, () => remakePage(page), true);
}

export function watchFaults(app: App) {
  app.config.errorHandler = report;
  addEventListener('unhandledrejection', ({ reason }) => report(reason));
  addEventListener('error', ({ error }) => error && report(error));
}

/** The shared functions that pages, components and server-call modules reach as one object. */
import { goBack, openPage, replacePage } from '@/platform/pageStack';
import { getIdsWithCheck, handleBatchOperation } from './batch';
import { bill } from './bill';
import { cache, genKey, removeTargetKeyItems } from './cache';
import { ajaxData, ajaxGet, ajaxPost, cacheAjaxGet, cacheAjaxPost, code } from './calls';
import * as dates from './dates';
import type { PageUrl } from '@/platform/pageTable';
import { findPickerValueIndex, getTargetDictTypeName } from './dictionary';
import * as files from './files';
import * as numbers from './numbers';
import * as pageFeedback from './pageFeedback';
import * as records from './records';
import { createShortcuts } from './shortcuts';
import { readCommonUseData, setCommonUseDataToStorage } from './shortcutStorage';

/**
 * Order matters here: a key written later replaces an equal one from above, so an explicit entry
 * such as `bill` wins over a function of that name in a spread module, and `pageFeedback` wins
 * over `numbers`.
 */
export const talme = {
  ...numbers,
  ...dates,
  ...files,
  ...records,
  ...pageFeedback,
  bill,
  code,
  ajaxGet,
  ajaxPost,
  ajaxData,
  cacheAjaxGet,
  cacheAjaxPost,
  cache,
  genKey,
  removeTargetKeyItems,
  getIdsWithCheck,
  handleBatchOperation,
  getTargetDictTypeName,
  findPickerValueIndex,

  // `void` drops what `openPage` returns, so callers get nothing to wait for.
  jumpTo: (url: PageUrl) => void openPage(url),
  redirectTo: replacePage,
  // Wrapped so that arguments of the caller, such as a click event, don't reach `goBack`.
  back: () => goBack(),

  // Falls back on null or undefined alone; a stored empty list would be kept.
  getCommonUseDataFromStorage: () => readCommonUseData() ?? createShortcuts(),
  setCommonUseDataToStorage,
};

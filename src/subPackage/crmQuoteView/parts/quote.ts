/** A quote as its customer sees it. */
import { getCrmQuote } from '@/api/crm';
import { pageUrl } from '@/platform/address';
import type { QuoteReply } from '@/records/quotes';
import type { Reply } from '@/utils/calls';

export const customerPage = (id: string) =>
  pageUrl('/subPackage/crmQuoteView/productQuotation/productQuotation', { id });

/** What customers are sent carries no id of its own. */
export const loadQuote =
  (id: string, get = getCrmQuote) =>
  (ok: Reply<QuoteReply>, fail: Reply) =>
    id
      ? get(id, reply => (reply.crmQuote ? ok(reply) : fail({ msg: '没有找到这份报价' })), fail)
      : fail({ msg: '链接不完整' });

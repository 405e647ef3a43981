/** Quotes: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PageAddress } from '@/platform/pageTable';
import { FORMAL, isEnded } from '@/records/codes';
import type { Partly } from '@/records/fields';
import type { Customer } from '@/records/partners';
import type { Quote } from '@/records/quotes';
import { bill } from '@/utils/bill';
import type { PrintParams } from '@/utils/printing';

/**
 * Audit and ending are separate fields of a quote, so the tag gets both: the name of the audit
 * field, and a test on `endStatus`.
 */
export const state = auditTag<Quote>('status', ({ endStatus }) => isEnded(endStatus));

/** Whether it is for a customer, or for a lead. */
export const isFormal = ({ isFormalCustomer }: Partly<Quote>) => isFormalCustomer === FORMAL;
/**
 * The flag alone decides, by strict comparison: a quote without it, or with the same value in
 * another type, is read as one for a lead, even if `customer` is filled. The result is undefined
 * when the chosen side is absent.
 */
export const partnerOf = (quote: Partly<Quote>): Partly<Customer> | undefined =>
  isFormal(quote) ? quote.customer : quote.crmClue;

export const print: PrintParams = {
  printUrl: '/crm/crmQuote/printPreview',
  printType: 'document',
  billType: bill.CRM_QUOTE,
};

/**
 * Easily confused with `quoteForm`: this path ends in `crmQuoteForm`, while the form's own ends in
 * `crmQuoteDetailForm`.
 */
export const goodsPicker: PageAddress = '/subPackage/crmQuote/index/crmQuoteForm';
export const quoteForm: PageAddress = '/subPackage/crmQuote/form/crmQuoteDetailForm';
export const quoteList: PageAddress = '/subPackage/crmQuoteList/crmQuoteList';
export const quoteView: PageAddress = '/subPackage/crmQuoteList/crmQuoteViewDetail/crmQuoteViewDetail';

/** Quotes: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import { isEnded } from '@/records/codes';
import { bill } from '@/utils/bill';
import type { PrintParams } from '@/utils/printing';

export const state = auditTag('status', ({ endStatus }) => isEnded(endStatus));

export const print: PrintParams = {
  printUrl: '/crm/crmQuote/printPreview',
  printType: 'document',
  billType: bill.CRM_QUOTE,
};

export const customerPicker = '/subPackage/crmCustomerSelect/index/crmCustomerSelect';
export const salesmanPicker = '/subPackage/crmConsigneeSelect/crmConsigneeSelect';
export const goodsPicker = '/subPackage/crmQuote/index/crmQuoteForm';
export const quoteForm = '/subPackage/crmQuote/form/crmQuoteDetailForm';
export const quoteList = '/subPackage/crmQuoteList/crmQuoteList';
export const quoteView = '/subPackage/crmQuoteList/crmQuoteViewDetail/crmQuoteViewDetail';

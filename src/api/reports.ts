/** Reports: what was sold, bought, stored and paid, and what that comes to. */
import { bus } from '@/platform/bus';
import { removeTargetKeyItems } from '@/utils/cache';
import { cachedPost, get, post } from './endpoint';

/** Sums up documents of other kinds: the reply that is kept goes with any change of one. */
function cachedSum(path: string) {
  bus.on('recordsChanged', () => removeTargetKeyItems(`^${path}\\b`));
  return cachedPost(path);
}

const SALES = '/app/om/omReport';

/** Today's figures. */
export const findOrderOrReturnAmtReport = get(`${SALES}/findOrderOrReturnAmtReport`);
/** The lines of deliveries and returns, what they come to, and how many documents they stand in. */
export const findOrderOrReturnDetailReportData = post(`${SALES}/findOrderOrReturnDetailReport`);
/** What was ordered, delivered and returned in a month, beside the stock. */
export const findOrderOrReturnReportData = post(`${SALES}/findOrderOrReturnReport`);
export const findYearAndMonthRatioReportData = post(`${SALES}/findYearAndMonthRatioForOmContract`);
export const findYearAndMonthSaleRatioReportData = post(`${SALES}/findYearAndMonthRatio`);
export const findYearAndMonthSaleTrendRatioReportData = post(`${SALES}/getOrderOrReturnChartData`);
export const getCustomerOrderRank = post(`${SALES}/findContractTopByCustomer`);
export const getFinanceCount = cachedSum(`${SALES}/getFinanceCount`);
export const recentOrderAmtCount = cachedSum(`${SALES}/recentOrderAmtCount`);

/** The lines of purchase orders and returns, grouped if asked. */
export const getDataForWmsPurchaseDetailReport = post('/app/wms/wmsPurchase/getDataForWmsPurchaseDetailReport');
export const getWmsStockJournalDetailReportData = post('/app/wms/wmsStockJournal/getWmsStockJournalDetailReport');
/** What the stock is worth, and how many goods run short. */
export const findWmsStockStandardCost = cachedSum('/app/wms/wmsStock/findWmsStockStandardCost');

/** What customers owe, month by month. */
export const findFiCostAmtList = post('/app/fi/fiReport/findFiCostAmtList');
/** Payments between two days. */
export const borrowAndLoanAmtCount = cachedSum('/app/fi/fiCashier/borrowAndLoanAmtCount');
/** Sales or purchases between two days, by `receiptPayment`. */
export const findblueAndRedAmt = cachedSum('/app/fi/fiCost/findblueAndRedAmt');

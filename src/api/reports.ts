/** Reports: what was sold, bought, stored and paid, and what that comes to. */
import { bus } from '@/platform/bus';
import type { Partly } from '@/records/fields';
import type {
  Balance,
  DebtsOverTime,
  MovementTotals,
  OrdersCompared,
  Payments,
  ProductMonth,
  PurchasedLine,
  RankedCustomer,
  RecentSales,
  SalesCompared,
  SalesTrend,
  SoldLine,
  SoldTotals,
  StockMovement,
  StockWorth,
  Today,
  Turnover,
} from '@/records/reports';
import { removeTargetKeyItems } from '@/utils/cache';
import { cachedPost, get, post, type One } from './endpoint';

/** Sums up documents of other kinds: the reply that is kept goes with any change of one. */
function cachedSum<Answer>(path: string) {
  bus.on('updateList', () => removeTargetKeyItems(`^${path}\\b`));
  return cachedPost<Partly<Answer>>(path);
}

const SALES = '/app/om/omReport';

/** Today's figures. */
export const findOrderOrReturnAmtReport = get<Partly<Today>>(`${SALES}/findOrderOrReturnAmtReport`);
/** The lines of deliveries and returns, what they come to, and how many documents they stand in. */
export const findOrderOrReturnDetailReportData = post<Partial<{ data: SoldLine[] } & SoldTotals>>(
  `${SALES}/findOrderOrReturnDetailReport`,
);
/** What was ordered, delivered and returned in a month, beside the stock. */
export const findOrderOrReturnReportData = post<Partial<One<{ mapList?: (ProductMonth | ProductMonth[])[] }>>>(
  `${SALES}/findOrderOrReturnReport`,
);
export const findYearAndMonthRatioReportData = post<Partly<OrdersCompared>>(
  `${SALES}/findYearAndMonthRatioForOmContract`,
);
export const findYearAndMonthSaleRatioReportData = post<Partly<SalesCompared>>(`${SALES}/findYearAndMonthRatio`);
export const findYearAndMonthSaleTrendRatioReportData = post<Partly<SalesTrend>>(`${SALES}/getOrderOrReturnChartData`);
export const getCustomerOrderRank = post<{ crmCustomerReportList?: RankedCustomer[] }>(
  `${SALES}/findContractTopByCustomer`,
);
export const getFinanceCount = cachedSum<Balance>(`${SALES}/getFinanceCount`);
export const recentOrderAmtCount = cachedSum<RecentSales>(`${SALES}/recentOrderAmtCount`);

/** The lines of purchase orders and returns, grouped if asked. */
export const getDataForWmsPurchaseDetailReport = post<Partial<{ list: PurchasedLine[]; count: number }>>(
  '/app/wms/wmsPurchase/getDataForWmsPurchaseDetailReport',
);
export const getWmsStockJournalDetailReportData = post<Partial<{ data: StockMovement[] } & MovementTotals>>(
  '/app/wms/wmsStockJournal/getWmsStockJournalDetailReport',
);
/** What the stock is worth, and how many goods run short. */
export const findWmsStockStandardCost = cachedSum<StockWorth>('/app/wms/wmsStock/findWmsStockStandardCost');

/** What customers owe, month by month. */
export const findFiCostAmtList = post<Partly<DebtsOverTime>>('/app/fi/fiReport/findFiCostAmtList');
/** Payments between two days. */
export const borrowAndLoanAmtCount = cachedSum<Payments>('/app/fi/fiCashier/borrowAndLoanAmtCount');
/** Sales or purchases between two days, by `receiptPayment`. */
export const findblueAndRedAmt = cachedSum<Turnover>('/app/fi/fiCost/findblueAndRedAmt');

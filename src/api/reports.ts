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
import { cachedPost, post, written, type One } from './endpoint';

/** Sums up documents of other kinds: the reply that is kept goes with any change of one. */
function cachedSum<Answer, Names extends string = never>(path: string) {
  bus.on('updateList', () => removeTargetKeyItems(`^${path}\\b`));
  return cachedPost<Partly<Answer>, Names>(path);
}

type Days = 'beginDealDate' | 'endDealDate';
/** What a chart is drawn for. */
type Narrowed = 'type' | 'customerTypeId' | 'mainNo' | 'printVersion' | 'printedVersion' | 'productTypeId';

const SALES = '/app/om/omReport';

/** Today's figures. */
export const findOrderOrReturnAmtReport = written('get')<Partly<Today>>(`${SALES}/findOrderOrReturnAmtReport`);
/** The lines of deliveries and returns, what they come to, and how many documents they stand in. */
export const findOrderOrReturnDetailReportData = post<
  Partial<{ data: SoldLine[] } & SoldTotals>,
  Days | 'queryStr' | 'source' | 'groupBy' | 'orderList'
>(`${SALES}/findOrderOrReturnDetailReport`);
/** What was ordered, delivered and returned in a month, beside the stock. */
export const findOrderOrReturnReportData = post<
  Partial<One<{ mapList?: (ProductMonth | ProductMonth[])[] }>>,
  'type' | 'yearAndMonth' | 'queryStr' | 'orderByList'
>(`${SALES}/findOrderOrReturnReport`);
export const findYearAndMonthRatioReportData = post<Partly<OrdersCompared>, Narrowed>(
  `${SALES}/findYearAndMonthRatioForOmContract`,
);
export const findYearAndMonthSaleRatioReportData = post<Partly<SalesCompared>, Narrowed>(
  `${SALES}/findYearAndMonthRatio`,
);
export const findYearAndMonthSaleTrendRatioReportData = post<Partly<SalesTrend>, Narrowed>(
  `${SALES}/getOrderOrReturnChartData`,
);
export const getCustomerOrderRank = post<
  { crmCustomerReportList?: RankedCustomer[] },
  'type' | 'top' | 'customerTypeId'
>(`${SALES}/findContractTopByCustomer`);
export const getFinanceCount = cachedSum<Balance>(`${SALES}/getFinanceCount`);
export const recentOrderAmtCount = cachedSum<RecentSales>(`${SALES}/recentOrderAmtCount`);

/** The lines of purchase orders and returns, grouped if asked. */
export const getDataForWmsPurchaseDetailReport = post<
  Partial<{ list: PurchasedLine[]; count: number }>,
  Days | 'groupBy'
>('/app/wms/wmsPurchase/getDataForWmsPurchaseDetailReport');
export const getWmsStockJournalDetailReportData = post<
  Partial<{ data: StockMovement[] } & MovementTotals>,
  'queryStr' | 'beginDateStr' | 'endDateStr'
>('/app/wms/wmsStockJournal/getWmsStockJournalDetailReport');
/** What the stock is worth, and how many goods run short. */
export const findWmsStockStandardCost = cachedSum<StockWorth>('/app/wms/wmsStock/findWmsStockStandardCost');

/** What customers owe, month by month. */
export const findFiCostAmtList = post<Partly<DebtsOverTime>, 'type'>('/app/fi/fiReport/findFiCostAmtList');
/** Payments between two days. */
export const borrowAndLoanAmtCount = cachedSum<Payments, Days>('/app/fi/fiCashier/borrowAndLoanAmtCount');
/** Sales or purchases between two days, by `receiptPayment`. */
export const findblueAndRedAmt = cachedSum<Turnover, Days | 'receiptPayment'>('/app/fi/fiCost/findblueAndRedAmt');

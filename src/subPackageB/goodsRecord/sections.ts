/** The sections of a record of goods, alike in its form and in its view, and the tabs that lead to them. */
import { IN_HOUSE, OUTSOURCED, BOUGHT } from '@/records/codes';

export type SectionId =
  | 'baseModule'
  | 'productDescModule'
  | 'boxParamsModule'
  | 'assistProductModule'
  | 'customerInfoModule'
  | 'unitInfoModule'
  | 'splittingInfoModule'
  | 'salesPriceModule'
  | 'purchasePriceModule'
  | 'costInfoModule'
  | 'numSelectionModule'
  | 'accessoriesModule'
  | 'productIntroModule';

export interface Section {
  /** Also its element id. */
  id: SectionId;
  title: string;
  /** Empty where no tab leads there. */
  tab: string;
}

const named: Record<string, string> = { 厂内生产: IN_HOUSE, 委外加工: OUTSOURCED, 直接采购: BOUGHT };

/** Where goods come from: forms hold the code, views its text. What nobody chose is made in house. */
const codeOf = (source: unknown) => named[String(source)] ?? String(source || IN_HOUSE);
export const isOutsourced = (source: unknown) => codeOf(source) === OUTSOURCED;
export const isBought = (source: unknown) => codeOf(source) === BOUGHT;

/** What those are called who supply the goods. */
export const supplierTitle = (source: unknown) => (isOutsourced(source) ? '加工商' : '供应商');

const section = (id: SectionId, title: string, tab = title): Section => ({ id, title, tab });

const trade = (source: unknown, hasCosts = !isBought(source)) => [
  section('salesPriceModule', '售价信息', '销售'),
  section('purchasePriceModule', '进价信息', isOutsourced(source) ? '委外' : '采购'),
  section('costInfoModule', '成本核算', hasCosts ? '成本核算' : ''),
];

const isPacked = (unit: string) => unit === '箱' || unit === '袋';

export const productSections = (product: {
  isFinished: boolean;
  unit: string;
  isForCustomer: boolean;
  source: unknown;
}): Section[] => [
  section('baseModule', '基础信息'),
  section('productDescModule', '产品描述'),
  ...(product.isFinished && isPacked(product.unit) ? [section('boxParamsModule', '成箱参数')] : []),
  ...(product.isFinished ? [section('assistProductModule', '辅助商品')] : []),
  ...(product.isForCustomer ? [section('customerInfoModule', '客户信息')] : []),
  ...trade(product.source),
  section('accessoriesModule', '产品附件'),
  section('productIntroModule', '产品介绍'),
];

/** Raw materials are always bought, and have their costs all the same. */
export const materialSections = (isMoulded: boolean, source: unknown): Section[] => [
  section('baseModule', '基础信息'),
  section('unitInfoModule', '单位信息'),
  ...(isMoulded ? [section('splittingInfoModule', '分模信息')] : []),
  ...trade(source, !isMoulded || !isBought(source)),
  section('numSelectionModule', '数值取舍'),
  section('accessoriesModule', '物料附件'),
];

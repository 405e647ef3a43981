/** Servers write the same thing in several ways. Where replies enter the app, they become what the records here say. */

import { isNumberName, readQuantity } from './decimals';

/** All codes and flags that replies hold. Types in `src/api/answers.ts` hold this list together with the records. */
export const codeNames = [
  'actionType',
  'adjustType',
  'ageStage',
  'approvalStatus',
  'auditStatus',
  'billingMethod',
  'billType',
  'bomUnit',
  'brand',
  'chargeType',
  'circulationType',
  'considerNoCalNum',
  'containerChargeType',
  'containerSize',
  'cooperateState',
  'currency',
  'customerClass',
  'customerLevel',
  'customizedType',
  'dealType',
  'debitCredit',
  'delFlag',
  'endStatus',
  'instockType',
  'inventoryStatus',
  'invoiceType',
  'isAble',
  'isAssist',
  'isBattery',
  'isBefore',
  'isCashierEnableCash',
  'isCommon',
  'isConsign',
  'isCustomerCredit',
  'isDealByEmployee',
  'isDefault',
  'isFormalCustomer',
  'isGenRebate',
  'isGenStatement',
  'isNegativeStock',
  'isPriceControl',
  'isRebateCalc',
  'isRelaNegative',
  'isRound',
  'isSample',
  'isScene',
  'isUpdateIn',
  'isUpdateOrder',
  'loanType',
  'lockType',
  'moduleType',
  'name',
  'netWeightUnit',
  'newProduct',
  'objectType',
  'omScope',
  'orderStatus',
  'orderUnit',
  'outstockType',
  'packagingType',
  'pdmScope',
  'printedVersion',
  'produceUnit',
  'productAttributes',
  'progressStatus',
  'purchaseMode',
  'purchaseUnit',
  'purchaseWay',
  'receiptPayment',
  'receiptStatus',
  'retreatDotLaw',
  'returnManner',
  'reviewStatus',
  'reviewStatus2',
  'roughWeightUnit',
  'roundRules',
  'roundType',
  'saleType',
  'settleAccountsMode',
  'settleAccountsMonth',
  'settlementMode',
  'settlementStatus',
  'settleUintType',
  'singleFriday',
  'singleMonday',
  'singleSaturday',
  'singleSunday',
  'singleThursday',
  'singleTuesday',
  'singleWednesday',
  'source',
  'sources',
  'state',
  'statementStatus',
  'status',
  'stickersImg',
  'supplierLevel',
  'supplierWay',
  'type',
  'unitType',
  'value',
  'way',
  'weightUnit',
  'wmsScope',
] as const;

/** Ids have names of their own. */
export type IdName = 'id' | `${string}Id` | `${string}Ids`;
const isId = (name: string) => /^id$|Ids?$/.test(name);

const texts = new Set<string>(codeNames);
const isText = (name: string) => texts.has(name) || isId(name);
/** Elsewhere, these hold what users have typed. */
const isTyped = (name: string) => ['brand', 'name', 'value'].includes(name);

/**
 * A reply, changed in place: codes, flags and ids become texts, a day loses its 00:00:00, and what is null is left out, so
 * that defaults serve. Quantities stay numbers or texts, as they come, and null in a list keeps its place. What is shown
 * `asWritten` keeps the zeros of "12.50", too.
 */
export function asRecorded<Of>(value: Of, name?: string, asWritten?: boolean): Of;
export function asRecorded(value: any, name = '', asWritten = false): unknown {
  if ((value === 'true' || value === 'false') && texts.has(name) && !isTyped(name))
    return asRecorded(value === 'true', name);
  if (typeof value === 'string' && isNumberName(name) && (!asWritten || /e/i.test(value))) return readQuantity(value);
  if (typeof value === 'string') return value.replace(/^(\d{4}-\d\d-\d\d) 00:00:00$/, '$1');
  if (typeof value === 'number') return isText(name) ? String(value) : value;
  if (typeof value === 'boolean') return isText(name) ? (value ? '1' : '0') : value;
  if (Array.isArray(value)) value.forEach((item, i) => (value[i] = asRecorded(item, name, asWritten)));
  else
    for (const key in value) {
      if (value[key] === null) delete value[key];
      else value[key] = asRecorded(value[key], key, asWritten);
    }
  return value;
}

/** Which prices the cards of goods show: kept on the phone as the fields of the settings page. */
import { fieldsByName, formFields } from '@/components/TalmUI/form/tl_form/values';
import { storage } from '@/platform/storage';

const KEY = 'settingShow';

export function priceSettings() {
  const kept = storage.get(KEY);
  const fields = formFields([
    { name: 'salePrice', label: '显示售价', tag: 'switch', value: true },
    { name: 'purchasePrice', label: '显示进价', tag: 'switch', value: true },
  ]);
  for (const field of fields) {
    const setting = Array.isArray(kept) && kept.find(each => each?.name === field.name);
    if (setting) field.value = setting.value;
  }
  return fields;
}

export const keepPriceSettings = (fields: ReturnType<typeof priceSettings>) => storage.set(KEY, fields);

/** The captions of the prices to show, with their fields. */
export type Prices = Record<string, 'salePrice' | 'pricePurchaseStandard'>;

export function shownPrices(): Prices {
  const isShown = fieldsByName(priceSettings());
  return {
    ...(isShown.salePrice.value ? { 售价: 'salePrice' } : {}),
    ...(isShown.purchasePrice.value ? { 进价: 'pricePurchaseStandard' } : {}),
  };
}

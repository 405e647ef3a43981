/** The goods of a carry order, as its form holds them and as they are saved. */
import type { Taking } from '@/components/TalmUI/form/documentForm/takeLines';
import type { Line } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { unitOf } from '@/utils/goods';
import { openPicker } from '@/utils/pickerPages';

/** A line for chosen goods. */
const lineOf = ({ product, unitType, salePrice, text }: Line): Line => ({
  product,
  unitType,
  salePrice,
  text,
  num: '',
  price: product.price ?? '',
  discount: '100',
  remarks: '',
});

/** A line of a stored order; the goods keep their kind. */
export const storedLine = ({ goods, carryNum, ...line }: Line): Line => ({
  ...lineOf({ ...line, product: goods ?? {} }),
  price: '',
  num: carryNum ?? '',
});

/** Lets the user choose goods, each of which becomes a line of its own. */
export const addGoods = (title: string, lines: Line[]) =>
  openPicker('/subPackage/crmQuote/index/crmQuoteForm', { customerId: '', title }, chosen =>
    lines.push(...(chosen ?? []).map(lineOf)),
  );

export const lineRecord = (line: Line, sort: number) => {
  const { id, mainNo, name, type = '0' } = line.product;
  return { carryNum: line.num || 0, sort, unitType: unitOf(line), goods: { id, mainNo, name, type } };
};

/** 取单 asks for the customer whose deliveries it would offer, and carry orders name none. */
export const fromSales: Record<string, Taking> = {
  销货单: { needs: () => '请先选择客户', from: '', into: () => undefined },
};

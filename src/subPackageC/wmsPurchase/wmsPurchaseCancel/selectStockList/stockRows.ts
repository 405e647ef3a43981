/** The rows of the stock as pickers offer them: how they are searched for, and what each tells. */
import type { CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { SearchField } from '@/components/TalmUI/list/tl_searchPage/searchFields';
import type { SearchName } from '@/records/fields';
import type { StockLot } from '@/records/stock';
import type { StockLotSearch } from '@/records/stockDocuments';
import { getTargetDictTypeName } from '@/utils/dictionary';
import { numAdd } from '@/utils/numbers';

/** For whom a row is kept comes as a code or as its text. */
export const stockAttribute = ({ isCommon }: StockLot) =>
  getTargetDictTypeName('WmsStock.CommonEnum', isCommon) || isCommon;

/** A scanned code counts until its user looks for something else. */
export function stockBox(scanned = '') {
  let code = scanned;
  return {
    placeHolder: '品号、品名、货号',
    searchName(text: string) {
      if (text) code = '';
      return { searchNoAndNameAndMainNo: text, goodsIds: code };
    },
  };
}

export const attributeField: SearchField<'isCommon'> = {
  name: 'isCommon',
  label: '库存属性',
  tag: 'picker',
  dict: 'WmsStock.CommonEnum',
  extParams: { hasEmptyOption: true },
};

/** `signs`: "0" positive stock, "1" negative stock, "2" none. */
export const signField = (signs = '0'): SearchField<'stockNumTypes'> => ({
  name: 'stockNumTypes',
  label: '库存显示',
  tag: 'checkboxs',
  value: signs.split(','),
  array: ['正库存', '负库存', '0库存'].map((label, i) => ({ label, value: String(i) })),
});

export const goodsFields: SearchField<SearchName<StockLot, StockLotSearch>>[] = [
  { name: 'productNo', label: '品号', tag: 'input' },
  { name: 'productName', label: '品名', tag: 'input' },
  { name: 'product.searchMainNo', label: '货号', tag: 'input' },
  { name: 'searchContractNo', label: '订单号', tag: 'input' },
];

export const expected: CardLines<StockLot> = {
  预入库量: ({ preInstock, preInstockReal }) => numAdd(preInstock, preInstockReal) || 0,
  预出库量: ({ preOutstock, preOutstockReal }) => numAdd(preOutstock, preOutstockReal) || 0,
  冻结数量: ({ lockNum }) => lockNum || 0,
  次品数量: 'numScrap',
  废品数量: 'numBad',
};

/** Cars and their models: what their lists and views share. */
import {
  addItem,
  batch,
  deleteItem,
  fixedField,
  type CardLines,
  type DataTable,
} from '@/components/TalmUI/list/tl_dataTable';
import type { PageAddress } from '@/pages';
import type { FieldName } from '@/records/fields';
import type { Car, CarModel, CarriedSearch } from '@/records/logistics';
import type { BatchCall } from '@/utils/batch';

export const viewPage: PageAddress = '/subPackageD/tmsCar/tmsCarView';
export const formPage: PageAddress = '/subPackageD/tmsCar/tmsCarForm';

interface CarList<Of> extends Pick<DataTable<Of>, 'getDataFun'> {
  remove: BatchCall;
  /** Stands in the empty search box. */
  sought: string;
  content: CardLines<Of>;
  detailView: PageAddress;
  form: PageAddress;
}

/** The server takes these lists for some of carry orders, and wants their fields. */
export const carList = <Of extends Car | CarModel>(list: CarList<Of>): DataTable<Of, CarriedSearch> => ({
  getDataFun: list.getDataFun,
  detailView: list.detailView,
  tl_searchBox: { placeHolder: list.sought, searchName: 'searchCarryNo' },
  searchStructure: [
    fixedField('pageStatus', ''),
    fixedField('despatchType', 107),
    fixedField('beginDealDate', ''),
    fixedField('endDealDate', ''),
  ],
  dataTableStructure: { header: 'name' as FieldName<Of>, content: list.content },
  toolBarStructure: [deleteItem(batch('删除', list.remove, {}, '', { question: '删除单据' })), addItem(list.form)],
});

/** Cars and their models: what their lists and views share. */
import {
  addItem,
  batch,
  deleteItem,
  fixedField,
  type CardLines,
  type DataTable,
} from '@/components/TalmUI/list/tl_dataTable';
import type { BatchCall } from '@/utils/batch';

export const viewPage = '/subPackageD/tmsCar/tmsCarView';
export const formPage = '/subPackageD/tmsCar/tmsCarForm';

interface CarList extends Pick<DataTable, 'getDataFun' | 'detailView'> {
  remove: BatchCall;
  /** Stands in the empty search box. */
  sought: string;
  content: CardLines;
  form: string;
}

/** The server takes these lists for some of carry orders, and wants their fields. */
export const carList = ({ remove, sought, content, form, ...more }: CarList): DataTable => ({
  ...more,
  tl_searchBox: { placeHolder: sought, searchName: 'searchCarryNo' },
  searchStructure: [
    fixedField('pageStatus', ''),
    fixedField('despatchType', 107),
    fixedField('beginDealDate', ''),
    fixedField('endDealDate', ''),
  ],
  dataTableStructure: { header: 'name', content },
  toolBarStructure: [deleteItem(batch('删除', remove, {}, '', { question: '删除单据' })), addItem(form)],
});

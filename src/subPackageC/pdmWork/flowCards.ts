/** Flow cards: the work orders with their process lines, which are dispatched and reported from here. */
import { getPdmWorkFlowCardRawList } from '@/api/mes';
import { presentLines } from '@/components/TalmUI/list/tl_dataTable/card';
import type { DataTable, StatusTag, ToolBarItem } from '@/components/TalmUI/list/tl_dataTable/declaration';
import { tabField } from '@/components/TalmUI/list/tl_dataTable/tabFields';
import { pageUrl } from '@/platform/address';
import { openPage } from '@/platform/pageStack';
import type { PageAddress } from '@/platform/pageTable';
import type { FlowCard, FlowCardSearch } from '@/records/production';
import { formPage as dispatchForm } from '../mesDispatchWork/mesDispatchWork';
import { formPage as reportForm } from '../mesOrderWork/mesOrderWork';

/**
 * The order of the tests matters: `state` counts only once `progressStatus` is '1'. So '1' with
 * state '2' ends at step 2 as 异常结束, while '0' with the same state is still 未派工 at step 0.
 */
const progress: StatusTag<FlowCard> = ({ progressStatus, state }) => {
  // An unknown status is shown as it came, and a missing one as empty text.
  if (progressStatus !== '1') return { text: progressStatus === '0' ? '未派工' : (progressStatus ?? ''), step: 0 };
  if (state === '2') return { text: '异常结束', step: 2 };
  return state === '1' ? { text: '已完成', step: 2 } : { text: '未完成', step: 1 };
};

/** Opens a form for all process lines of the ticked cards. */
const startItem = (text: string, form: PageAddress): ToolBarItem<FlowCard> => ({
  type: 'other',
  text,
  click(cards) {
    // Cards without process lines add nothing here.
    const steps = cards.flatMap(card => card.pdmWorkTechnologyDetailList ?? []);
    // The address carries just the ids, joined by commas: one card with steps 7 and 8 and another
    // with step 9 give "7,8,9".
    openPage(pageUrl(form, { includeIds: steps.map(({ id }) => id).join() }));
  },
});

/**
 * `as const` keeps the tag a literal; widened to a string it would no longer fit the search fields
 * it is spread into.
 */
const day = { tag: 'datetime', type: 2 } as const;

/**
 * Ticked cards are handed to the dispatch or the report form, which differ here only in caption
 * and address.
 */
export const flowCards: DataTable<FlowCard, FlowCardSearch> = {
  getDataFun: getPdmWorkFlowCardRawList,
  tabs: ['全部', '未派工', '派工中', '已完成', '异常结束'],
  tl_searchBox: { placeHolder: '工单单号', searchName: 'name' },
  searchStructure: [
    tabField('pageStatus'),
    { ...day, name: 'searchBeginDate', label: '开始日期' },
    { ...day, name: 'searchEndDate', label: '结束日期' },
    { name: 'wmsProduct.searchNo', label: '品号', tag: 'input' },
    { name: 'wmsProduct.searchName', label: '品名', tag: 'input' },
    { name: 'searchCode', label: '工单单号', tag: 'input' },
  ],
  dataTableStructure: {
    header: 'code',
    tags: [progress],
    content: {
      ...presentLines<FlowCard>({ 日期: 'date' }),
      // Stands between two spreads to keep its place right after the date, as keys stay in the
      // order they are added. It asks the same function as the tag, so the two can't disagree.
      生产状态: card => progress(card).text,
      ...presentLines<FlowCard>({
        主件品号: 'wmsProduct.no',
        主件品名: 'wmsProduct.name',
        单位: 'wmsProduct.unitType.name',
        计划生产量: 'productionNum',
        已生产量: 'producedNum',
        工序号: 'pdmTechnology.no',
        工序名称: 'pdmTechnology.name',
        计划数量: 'planNum',
        派工数量: 'fetchedNum',
        报工数量: 'finishNum',
        预计开始时间: 'planDateStart',
        预计结束时间: 'planDateEnd',
        制单人: 'updateBy.name',
      }),
    },
  },
  toolBarStructure: [startItem('派工', dispatchForm), startItem('报工', reportForm)],
};

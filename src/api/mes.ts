/** Production: dispatch orders, work reports, flow cards, and who and what does the work. */
import type { Named } from '@/records/common';
import type { Partly } from '@/records/fields';
import type { Followed } from '@/records/history';
import type { DispatchOrder, FlowCard, OpenDispatchLine, Technology, WorkReport, WorkStep } from '@/records/production';
import { cachedPost, change, post, save, type One, type Rows } from './endpoint';

const DISPATCH = '/app/mes/mesWork';
const REPORT = '/app/mes/mesWorkIn';

export const getMesDispatchWorkList = post<Rows<DispatchOrder>>(`${DISPATCH}/listData`);
/** By `id`, or a new one for the process lines in `includeIds`, with `type` "1". */
export const getMesDispatchWorkForm = post<One<DispatchOrder>, 'includeIds' | 'type'>(`${DISPATCH}/form`);
export const getMesDispatchWorkView = post<{ mesWork: DispatchOrder }>(`${DISPATCH}/view`);
export const mesDispatchWorkSave = save<Partly<DispatchOrder>>(`${DISPATCH}/save`, 'mesWork');
export const mesDispatchWorkAudit = change(`${DISPATCH}/ajaxAudit`);
export const mesDispatchWorkRevoke = change(`${DISPATCH}/ajaxRevoke`);
export const mesDispatchWorkDelete = change(`${DISPATCH}/ajaxDelete`);
/** What followed from a dispatch order, one kind at a time. No page asks for it. */
export const mesDispatchWorkTrackList = post<Rows<Followed>>(`${DISPATCH}/getInfoByPurchase`);

/** Process lines of work orders that can be dispatched or reported. */
export const selectTechnologyDetailListData = post<Rows<WorkStep>>(`${DISPATCH}/selectTechnologyDetailListData`);

export const getPdmTechnology = post<Rows<Technology>>(`${DISPATCH}/getListForPdmTechnologyTable`);
export const getPdmWorkCenter = cachedPost<Rows<Named>>(`${DISPATCH}/getListForPdmWorkCenterTable`);
export const getHrEmployee = cachedPost<Rows<Named>>(`${DISPATCH}/getListForHrEmployeeTable`);
export const getWmsEquipmentTable = cachedPost<Rows<Named>>(`${REPORT}/getListForWmsEquipmentTable`);

export const getMesOrderWorkList = post<Rows<WorkReport>>(`${REPORT}/getData`);
/** By `id`, or a new one for the process lines in `includeIds`, with `jumpPageType` "1". */
export const getMesOrderWorkForm = post<One<WorkReport>, 'includeIds' | 'jumpPageType'>(`${REPORT}/form`);
export const getMesOrderWorkView = post<{ mesWorkIn: WorkReport }>(`${REPORT}/view`);
export const mesOrderWorkSave = save<Partly<WorkReport>>(`${REPORT}/save`, 'jsonStr');
export const mesOrderWorkAudit = change(`${REPORT}/ajaxAudit`);
export const mesOrderWorkRevoke = change(`${REPORT}/ajaxRevoke`);
export const mesOrderWorkDelete = change(`${REPORT}/ajaxDelete`);

/** Lines of dispatch orders that can be reported. */
export const selectMesWorkData = post<Rows<OpenDispatchLine>>(`${REPORT}/selectMesWorkData`);

/** Work orders with their process lines. */
export const getPdmWorkFlowCardRawList = post<Rows<FlowCard>>(`${REPORT}/pdmWorkFlowCardRawList`);

/** Production: dispatch orders, work reports, flow cards, and who and what does the work. */
import { cachedPost, change, post, save } from './endpoint';

const DISPATCH = '/app/mes/mesWork';
const REPORT = '/app/mes/mesWorkIn';

export const getMesDispatchWorkList = post(`${DISPATCH}/listData`);
/** By `id`, or a new one for the process lines in `includeIds`, with `type` "1". */
export const getMesDispatchWorkForm = post(`${DISPATCH}/form`);
export const getMesDispatchWorkView = post(`${DISPATCH}/view`);
export const mesDispatchWorkSave = save(`${DISPATCH}/save`, 'mesWork');
export const mesDispatchWorkAudit = change(`${DISPATCH}/ajaxAudit`);
export const mesDispatchWorkRevoke = change(`${DISPATCH}/ajaxRevoke`);
export const mesDispatchWorkDelete = change(`${DISPATCH}/ajaxDelete`);
export const mesDispatchWorkTrackList = post(`${DISPATCH}/getInfoByPurchase`);

/** Process lines of work orders that can be dispatched or reported. */
export const selectTechnologyDetailListData = post(`${DISPATCH}/selectTechnologyDetailListData`);

export const getPdmTechnology = cachedPost(`${DISPATCH}/getListForPdmTechnologyTable`);
export const getPdmWorkCenter = cachedPost(`${DISPATCH}/getListForPdmWorkCenterTable`);
export const getHrEmployee = cachedPost(`${DISPATCH}/getListForHrEmployeeTable`);
export const getWmsEquipmentTable = cachedPost(`${REPORT}/getListForWmsEquipmentTable`);

export const getMesOrderWorkList = post(`${REPORT}/getData`);
/** By `id`, or a new one for the process lines in `includeIds`, with `jumpPageType` "1". */
export const getMesOrderWorkForm = post(`${REPORT}/form`);
export const getMesOrderWorkView = post(`${REPORT}/view`);
export const mesOrderWorkSave = save(`${REPORT}/save`, 'jsonStr');
export const mesOrderWorkAudit = change(`${REPORT}/ajaxAudit`);
export const mesOrderWorkRevoke = change(`${REPORT}/ajaxRevoke`);
export const mesOrderWorkDelete = change(`${REPORT}/ajaxDelete`);

/** Lines of dispatch orders that can be reported. */
export const selectMesWorkData = post(`${REPORT}/selectMesWorkData`);

/** Work orders with their process lines. */
export const getPdmWorkFlowCardRawList = post(`${REPORT}/pdmWorkFlowCardRawList`);

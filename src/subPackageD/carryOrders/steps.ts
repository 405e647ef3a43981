/** How far a delivery is: each step that the driver reports, and the way back. */
import { reactive } from 'vue';
import type { One } from '@/api/endpoint';
import { ajaxEnd, changeStatus, getDriver, getTakeInfo } from '@/api/tms';
import type { BatchItem } from '@/components/TalmUI/list/tl_dataTable/declaration';
import { openSearchPage } from '@/components/TalmUI/list/tl_searchPage/searchChannel';
import type { SearchField } from '@/components/TalmUI/list/tl_searchPage/searchFields';
import { pageUrl } from '@/platform/address';
import type { Fields } from '@/platform/http';
import { openPage } from '@/platform/pageStack';
import type { PageAddress } from '@/platform/pageTable';
import type { BatchCall } from '@/utils/batch';
import { DELIVERED, TAKEN, WAITING, type Driver } from '@/records/logistics';
import { byTyping } from '../tmsCarry/tmsCarry';
import { unsentOf } from './unsent';

/**
 * The `!` only quiets the compiler: a row without an id would put undefined into the list.
 */
const idsOf = (rows: { id?: string }[]) => rows.map(({ id }) => id!);

/**
 * Fixes the target status now and leaves the ids and callbacks to whoever runs the batch, so
 * forward steps and cancellations can share one call.
 */
const change =
  (logisticsStatus: number): BatchCall =>
  ({ ids }, ok, fail) =>
    changeStatus({ ids, logisticsStatus }, ok, fail);
const end =
  (operate: 0 | 1): BatchCall =>
  ({ ids }, ok, fail) =>
    ajaxEnd({ ids, operate }, ok, fail);

/**
 * An operation without a form: the click hands the call and the ids of the ticked rows straight to
 * the list.
 */
const atOnce = (text: string, call: BatchCall): BatchItem => ({
  text,
  click: (rows, list) => list.operateDataList(call, idsOf(rows)),
});

/**
 * The step's name heads the labels, so '送达' gives 送达时间, 送达人 and 送达人电话. driverId has no field of
 * its own here; it comes from the `picked` mapping of the chosen driver.
 */
const reportFields = (step: string): SearchField[] => [
  { name: 'beginDealDate', label: `${step}时间`, tag: 'datetime', type: 2 },
  {
    name: 'orderTakerName',
    label: `${step}人`,
    ...byTyping(getDriver),
    picked: { orderTakerName: 'name', driverId: 'id', orderTakerPhone: 'mobile' },
  },
  { name: 'orderTakerPhone', label: `${step}人电话`, tag: 'input', inputType: 'phone' },
  { name: 'location', label: '位置', tag: 'input' },
  { name: 'remarks', label: '备注', tag: 'textarea' },
];

/** A step with a report about it. What was not sent, not accepted or lost on the road is there again at the next try. */
function reported(text: string, url: PageAddress, logisticsStatus: number): BatchItem {
  // Keyed by status, so a report begun for 接单 is not offered again for 送达.
  const unsent = unsentOf<Fields>(logisticsStatus);

  return {
    text,
    click(rows, list) {
      const ids = idsOf(rows);
      // Several ticked orders may each have a kept report; the first one found, in the order of
      // the ids, fills the form for all of them.
      const [last] = unsent.find(ids);
      // Reactive because the driver may arrive after the page has opened; the later assignment
      // then still reaches the form.
      const queryObj: Fields = reactive(last ?? { orderTakerName: '', orderTakerPhone: '' });
      if (!last) {
        const taken = ({ data }: One<{ tmsDriver?: Driver }>) => {
          const { name = '', mobile = '' } = data?.tmsDriver ?? {};
          Object.assign(queryObj, { orderTakerName: name, orderTakerPhone: mobile });
        };
        // Asked only when no report was kept, so the answer cannot replace a restored one. A
        // failure leaves the name and phone blank and the form usable.
        getTakeInfo({ ids }, taken, reply => console.warn(`driver not found: ${reply?.msg ?? 'no reply'}`));
      }
      const typed = (report: Fields) => unsent.keep(ids, report);
      const reset = () => unsent.drop(ids);
      openSearchPage(url, { structure: reportFields(text), queryObj, button: '确定', typed, reset }, report => {
        const { beginDealDate, driverId, orderTakerName, orderTakerPhone, location, remarks } = report;
        const told = { tmsDriver: { id: driverId }, takeOrderDate: beginDealDate, location, takeOrderRemarks: remarks };
        // The ids passed in are ignored for those caught at the click, so sending, keeping and
        // dropping all concern the same orders.
        const send: BatchCall = (_ids, ok, fail) => {
          // Kept before the request goes out: a refusal, a lost reply or a closed app then leaves
          // the report in storage, and only acceptance removes it.
          unsent.keep(ids, report);
          const accepted: typeof ok = reply => {
            unsent.drop(ids);
            ok(reply);
          };
          changeStatus({ ids, logisticsStatus, ...told, orderTakerName, orderTakerPhone }, accepted, fail);
        };
        list.operateDataList(send, ids);
      });
    },
  };
}

export const take = reported('接单', '/subPackageD/tmsCarry/statusForm', TAKEN);

/** What a driver does with an order that he has taken. */
export const driven: BatchItem[] = [
  atOnce('取消接单', change(WAITING)),
  {
    text: '取货',
    click(rows, list) {
      // The upload page gets the ids as one string in its address, such as "7,8" for two orders.
      const ids = idsOf(rows).join();
      list.endSelection?.();
      openPage(pageUrl('/subPackageD/tmsCarry/uploadImage', { type: 3, ids }));
    },
  },
  atOnce('取消取货', change(WAITING)),
  reported('送达', '/subPackageD/tmsCarry/servedForm', DELIVERED),
  atOnce('取消送达', change(TAKEN)),
];

export const steps: BatchItem[] = [take, ...driven, atOnce('结束', end(1)), atOnce('反结束', end(0))];

/** The lists of deliveries by car: of all, of those that wait for a driver, and of one's own. */
import type { getlistData } from '@/api/tms';
import { dictText, type DataTable, type ToolBarItem } from '@/components/TalmUI/list/tl_dataTable';
import { DELIVERY, type CarDelivery } from '@/records/logistics';
import { formPage, progressText, viewPage } from '../tmsCarry/tmsCarry';
import { orderList } from './orderList';

export const deliveryList = (getDataFun: typeof getlistData, items: ToolBarItem[] = []) =>
  orderList<CarDelivery>({
    kind: DELIVERY,
    name: '配送单',
    getDataFun,
    sought: '运输单号',
    content: {
      配送单单号: 'no',
      配送日期: 'dealDate',
      司机: 'tmsDriver.name',
      运输类型: dictText('tms_carry_type', 'type'),
      运输地区: 'tmsAddressCategory.name',
      车辆编号: 'tmsCar.no',
      车辆名称: 'tmsCar.carCategory.name',
      计费方式: dictText('carry_charge_type', 'chargeType'),
      配送进度: progressText,
    },
    view: viewPage,
    form: formPage,
    items,
  });

/** A driver reports his steps, and writes no orders. */
export const driverList = (getDataFun: typeof getlistData, item: ToolBarItem): DataTable<any> => ({
  ...deliveryList(getDataFun),
  tabs: undefined,
  toolBarStructure: [item],
});

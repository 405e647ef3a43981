/** The goods of all carry orders of one kind, line by line. */
import { dateRange, fixedField, type DataTable } from '@/components/TalmUI/list/tl_dataTable';
import { stepText } from '@/components/TalmUI/list/tl_dataTable/card';
import { goodsKinds } from '@/records/codes';
import type { CarriedGoods, CarriedSearch } from '@/records/logistics';
import { printedVersion } from '@/utils/goods';

type Report = DataTable<CarriedGoods, CarriedSearch>;

interface GoodsReport extends Required<Pick<Report, 'getDataFun' | 'searchUrl'>> {
  kind: number;
  /** Stands in the empty search box. */
  sought: string;
  /** What the search page calls the order's number and its days. */
  asks: [no: string, begin: string, end: string];
  /** What a card calls the order's number and its day. */
  tells: [no: string, day: string];
}

export const goodsReport = ({ kind, sought, asks, tells, ...more }: GoodsReport): Report => ({
  ...more,
  isNeedBatch: false,
  tl_searchBox: { placeHolder: sought, searchName: 'searchCarryNo' },
  searchStructure: [
    fixedField('pageStatus', ''),
    fixedField('despatchType', kind),
    ...dateRange(['beginDealDate', 'endDealDate'], undefined, { labels: [asks[1], asks[2]] }),
    { name: 'searchCarryNo', label: asks[0], tag: 'input' },
  ],
  dataTableStructure: {
    header: 'no',
    content: {
      [tells[0]]: 'tmsCarry.no',
      [tells[1]]: 'tmsCarry.dealDate',
      销货单号: 'omOrderNo',
      品号: 'goods.no',
      货号: 'goods.mainNo',
      品名: 'goods.name',
      产品类型: ({ goods }) => stepText(goodsKinds, goods?.type),
      印刷版本: ({ goods }) => printedVersion(goods?.printedVersion),
      装箱数量: 'goods.packingAndinnerBoxCountShow',
      数量: 'carryNum',
      单位: 'unitType',
      产品重量: 'goods.roughWeightShow',
      立方数: 'goods.cubicNumShow',
      客户: 'customer.name',
    },
  },
});

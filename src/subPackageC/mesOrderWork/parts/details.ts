/** What the view tells of a work report, its batches and its lines. */
import { marked } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { DetailLines } from '@/components/TalmUI/view/detailList/declaration';
import type { FieldName, Partly } from '@/records/fields';
import type { ReportLine, WorkReport } from '@/records/production';
import { sumOf } from '@/utils/goods';
import { money, numMul, toFixed } from '@/utils/numbers';
import { getFieldValue, isBlank, isZero } from '@/utils/records';
import { batchFor, itemsKey, numberOf, storedBatches, type Batch, type BillType } from './batches';

/** Fields by their captions; a zero says nothing here. */
const filled = <Of>(names: Record<string, FieldName<NoInfer<Of>>>): CardLines<Of> => {
  // The zero test comes before the formatting, so an amount of 0 stays empty instead of showing as
  // money. `name` may be a path such as 'mesWork.no'.
  const textOf = (name: string) => (row: Of) => {
    const value = getFieldValue(row, name);
    if (isZero(value)) return '';
    return name === 'amount' ? money(value) : value;
  };
  return Object.fromEntries(Object.entries(names).map(([label, name]) => [label, textOf(name)]));
};

/**
 * Reports and both kinds of batches hold these under the same names, so one set of captions serves
 * them all.
 */
const workers = {
  报工车间: 'pdmWorkCenter.name',
  报工工人: 'hrEmployee.name',
  报工机器: 'wmsEquipment.name',
} as const;

export const details: CardLines<WorkReport> = {
  ...filled({
    报工单号: 'no',
    报工日期: 'billDate',
    前置单据类型: 'billTypeShow',
    前置单据: 'billNo',
    ...workers,
    合格数量: 'qualifiedNum',
    不合格数量: 'defectiveNum',
  }),
  备注: { text: 'remarks', isLongText: true },
};

/**
 * Keyed by every `BillType`: a new kind of source won't compile until its batch has captions here.
 */
const batchDetails: Record<BillType, CardLines<Batch>> = {
  1: filled({
    派工单号: 'mesWork.no',
    ...workers,
    加工单价: 'price',
    数量: 'totalNum',
    总金额: 'amount',
    日期: 'date',
    预计开工日期: 'planDateStart',
    预计完工日期: 'planDateEnd',
    实际开工日期: 'realDateStart',
    实际完工日期: 'realDateEnd',
    预交付日期: 'deliverDate',
  }),
  2: filled({
    工单单号: 'pdmWork.code',
    日期: 'pdmWork.date',
    工序号: 'pdmTechnology.no',
    工序名称: 'pdmTechnology.name',
    ...workers,
    生产数量: 'pdmWork.productionNum',
    已生产数量: 'pdmWork.producedNum',
    总报工数: 'totalNum',
    总金额: 'amount',
  }),
};

/**
 * Pieces in one box, or 0 for any other unit and for a missing or unreadable count. With 箱 and a
 * `packingCount` of '12' it is 12, with another unit 0.
 */
const piecesIn = ({ unitType, product }: ReportLine) => (unitType === '箱' && Number(product?.packingCount)) || 0;

/**
 * Two boxes of 12 read "x2箱(24)". Without a count of pieces the brackets are left out, and a
 * missing quantity reads as x0.
 */
function quantity(line: ReportLine) {
  const { arrangeNum, unitType } = line;
  const pieces = piecesIn(line);
  return `x${arrangeNum || 0}${unitType ?? ''}${pieces > 0 ? `(${numMul(arrangeNum, pieces)})` : ''}`;
}

/**
 * Lines are grouped by batch under the number of the earlier document, so `type` must be the one
 * that the batches were made with. The price shown is `priceTwo` only for boxes with a known count
 * of pieces, and only if it is filled in; otherwise it is `price`.
 */
export const reportedLines = (type: BillType): DetailLines<ReportLine, Batch> => ({
  groups: { itemsKey, title: batch => numberOf(batch, type), all: [batchDetails[type]] },
  opensGroup: true,
  figures: [
    'pdmTechnology.name',
    line => marked('￥', piecesIn(line) > 0 && !isBlank(line.priceTwo) ? 'priceTwo' : 'price')(line),
    quantity,
  ],
  amount: 'amount',
  details: {
    ...(type === 1 ? { 派工单号: 'mesWork.no' } : { 工单单号: 'pdmWork.code', 工序名称: 'pdmTechnology.name' }),
    计划量: 'mesWorkDetail.arrangeNum',
    // None is said, too.
    已取单量: ({ mesWorkDetail }) => mesWorkDetail?.fetchedNum,
    已报工量: ({ mesWorkDetail }) => mesWorkDetail?.finishNum,
    已报合格数量: 'qualifiedReportedNum',
    已报不合格数量: 'defectiveReportedNum',
    合格数量: 'qualifiedNum',
    不合格数量: 'defectiveNum',
    备注: { text: 'remarks', isLongText: true },
  },
});

/** The batches with their lines. A line that belongs to none does not show. */
export function reportedBatches(report: Partly<WorkReport>) {
  // `storedBatches` gives each batch a fresh empty list, so the lines are pushed into copies and
  // the stored report keeps its shape. A report without batches has no type, and its lines are
  // then skipped altogether.
  const { type, batches } = storedBatches(report);
  if (type) for (const line of report.mesWorkInDetailList ?? []) batchFor(line, batches, type)?.[itemsKey].push(line);
  return { type, batches };
}

/**
 * Totals are taken from the lines in the batches, so they agree with what is on the page: a line
 * that found no batch is not counted.
 */
const linesIn = ({ batches }: { batches: Batch[] }) => batches.flatMap(batch => batch[itemsKey]);

export const totals: CardLines<{ batches: Batch[] }> = {
  总金额: report => toFixed(sumOf(linesIn(report), line => line.amount)),
  总数量: report => sumOf(linesIn(report), line => line.arrangeNum),
};

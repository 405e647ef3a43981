/** Work orders (工单) with the process steps of their product; dispatch orders and work reports take from these. */
import type { Day, Stamped } from '../../src/records/common';
import type { FlowCard, WorkStep } from '../../src/records/production';
import { Refusal, type Calls, type Context } from '../calls';
import type { Entity } from '../entity';
import { has, is, since, until, type Filter } from '../filters';
import { listRows } from '../lists';
import { chosenLines, isOpen, offeredDocuments, offeredLines } from '../takings';
import { exact } from '../values';

/** A step as it is stored: `num` is planned, and work on it may have been stopped. */
export interface StoredStep extends WorkStep {
  date: Day;
  num: number;
  fetchedNum: number;
  finishNum: number;
  isStopped?: boolean;
}

export interface StoredWork extends Stamped, Omit<FlowCard, 'pdmWorkTechnologyDetailList'> {
  status: string;
  pdmWorkTechnologyDetailList: StoredStep[];
}

export const work: Entity<StoredWork> = {
  name: '工单',
  table: 'pdmWork',
  prefix: 'GD',
  numberField: 'code',
  status: 'status',
  links: { wmsProduct: 'wmsProduct' },
  lines: { pdmWorkTechnologyDetailList: { pdmTechnology: 'pdmTechnology' } },
  offers: 'pdmWorkTechnologyDetailList',
  complete: saved => {
    const { id, code, date, productionNum, pdmWorkTechnologyDetailList: steps } = saved;
    const pdmWork = {
      id,
      code,
      date,
      productionNum,
      get producedNum() {
        return steps.at(-1)!.finishNum;
      },
    };
    for (const line of steps) {
      const { processingPrice: price, workType } = line.pdmTechnology!;
      Object.assign(line, {
        pdmWork,
        date,
        workType,
        num: Number(productionNum),
        planNum: productionNum,
        finishNum: 0,
        price,
        processingCost: price,
        qualifiedReportedNum: 0,
        defectiveReportedNum: 0,
      } satisfies Partial<StoredStep>);
      line.amount = exact(Number(price) * Number(productionNum));
      line.unitType = line.product!.unitType.name;
    }
  },
};

/** A step as it is offered: with what is still open of it. */
export const openStep = (line: StoredStep): StoredStep => {
  const arrangeNum = exact(line.num - line.fetchedNum);
  return { ...line, arrangeNum, amount: exact(arrangeNum * Number(line.price)) };
};

/** Of chosen steps, those that something is open of, by their work orders. */
export function openSteps(includeIds: string, context: Context): StoredStep[][] {
  const works = (chosenLines(work, includeIds, '', context) as StoredWork[]).map(each =>
    each.pdmWorkTechnologyDetailList.filter(line => isOpen(line)).map(openStep),
  );
  const open = works.filter(({ length }) => length);
  if (!open.length) throw new Refusal('所选工序已全部派工或报工');
  return open;
}

/** How far it is, by the tabs of the list. */
const stateOf = ({ pdmWorkTechnologyDetailList: steps }: StoredWork): string => {
  if (steps.some(step => step.isStopped)) return '3';
  if (steps.every(step => step.finishNum >= step.num)) return '2';
  return steps.some(step => step.fetchedNum) ? '1' : '0';
};

/** The page sends the text of its search box in all of these fields, also in those of the two dates. */
const sought: Filter = has('pdmWork.code', 'product.no', 'product.name');

export const workCalls: Calls = {
  '/app/mes/mesWorkIn/pdmWorkFlowCardRawList': listRows(offeredDocuments(work), {
    filters: {
      pageStatus: (row, code) => stateOf(row as StoredWork) === code,
      searchBeginDate: since('date'),
      searchEndDate: until('date'),
      'wmsProduct.searchNo': has('wmsProduct.no'),
      'wmsProduct.searchName': has('wmsProduct.name'),
      searchCode: has('code'),
      name: has('code', 'wmsProduct.no', 'wmsProduct.name'),
    },
    row: (record: StoredWork): FlowCard => {
      const steps = record.pdmWorkTechnologyDetailList;
      const current = steps.find(step => step.finishNum < step.num) ?? steps.at(-1)!;
      const progress = stateOf(record);
      return {
        ...record,
        progressStatus: progress === '0' ? '0' : '1',
        state: { 2: '1', 3: '2' }[progress] ?? '0',
        producedNum: steps.at(-1)!.finishNum,
        pdmTechnology: current.pdmTechnology,
        planNum: current.num,
        fetchedNum: current.fetchedNum,
        finishNum: current.finishNum,
        updateBy: record.createBy,
        pdmWorkTechnologyDetailList: steps.map(({ id, pdmTechnology, num: planNum, fetchedNum, finishNum }) => ({
          id,
          pdmTechnology,
          planNum,
          arrangeNum: fetchedNum,
          num: finishNum,
        })),
      };
    },
  }),

  '/app/mes/mesWork/selectTechnologyDetailListData': listRows(
    (fields, context) =>
      offeredLines<StoredStep>(work)(fields, context).filter(line => isOpen(line) && !line.isStopped),
    {
      row: openStep,
      filters: {
        // Named may also be the lines of a saved dispatch order, which stand for the steps behind them.
        excIds: ({ id }, ids, { company }) =>
          !ids.split(',').some(each => {
            const dispatched = company.table('mesWorkDetail').get(each);
            return each === id || dispatched?.pdmWorkTechnologyDetail?.id === id;
          }),
        'pdmTechnology.id': is('pdmTechnology.id'),
        searchBeginDate: since('pdmWork.date'),
        searchEndDate: until('pdmWork.date'),
        'pdmWork.code': sought,
        'product.searchNo': sought,
        'product.searchName': sought,
      },
    },
  ),
};

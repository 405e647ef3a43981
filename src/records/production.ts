/** Production: work orders with their steps, dispatch orders for steps, and work reports on what was made of them. */
import type { Code, Day, Money, Named, PageStatus, Quantity, Stamped } from './common';
import type { AnyGoods, Product } from './goods';

/** A kind of work, such as 整机装配. Work orders have one for each of their steps. */
export interface Technology extends Named {
  no: string;
  nature: string;
  workType: string;
  workCenter?: Named;
  /** What a piece costs. */
  processingPrice: Money;
}

/** Who did the work: `pdmWorkCenter` is the workshop. */
export interface Workers {
  pdmWorkCenter?: Named;
  hrEmployee?: Named;
  wmsEquipment?: Named;
}

/** A work order as lines name it. */
export interface WorkOrder {
  id: string;
  code: string;
  date: Day;
  productionNum: Quantity;
  producedNum: Quantity;
}

/** What has become of a step, or of a dispatched line. */
interface Progress {
  planNum: Quantity;
  /** Taken by later documents. */
  fetchedNum: Quantity;
  /** Reported, and how much of that was good and bad. */
  finishNum: Quantity;
  qualifiedReportedNum: Quantity;
  defectiveReportedNum: Quantity;
}

/** Work on goods: a step, and what was dispatched or reported of it. */
interface WorkLine extends AnyGoods, Progress {
  id: string;
  pdmWork?: WorkOrder;
  pdmTechnology?: Technology;
  workType: string;
  /** What is to be made, or was. A step is offered with what is open of it. */
  arrangeNum: Quantity;
  /** The name of its unit. */
  unitType: string;
  price: Money;
  amount: Money;
  deliverDate: Day;
}

/** A step of a work order, to be dispatched or reported. */
export interface WorkStep extends WorkLine {
  description: string;
  workHours: Quantity;
  /** What a dispatch order pays for a piece. */
  processingCost: Money;
}

/** What the steps on offer are asked by. Text from the search box travels in all of these, also in the dates. */
export interface WorkStepSearch {
  excIds: string;
  billId: string;
  searchBeginDate: Day;
  searchEndDate: Day;
  product: { searchNo: string; searchName: string };
}

/** A work order with all of its steps, and how far the current one is. */
export interface FlowCard extends WorkOrder, Progress {
  /** 0 nothing is dispatched yet, 1 work has begun. */
  progressStatus: Code;
  /** Of work that has begun: 0 under way, 1 done, 2 ended by hand. */
  state: Code;
  wmsProduct?: Product;
  pdmTechnology?: Technology;
  planDateStart: Day;
  planDateEnd: Day;
  updateBy?: Named;
  pdmWorkTechnologyDetailList: FlowCardStep[];
}

/** Here `arrangeNum` was dispatched, and `num` reported. */
export interface FlowCardStep extends Pick<WorkStep, 'id' | 'pdmTechnology' | 'planNum' | 'arrangeNum'> {
  num: Quantity;
}

export interface FlowCardSearch {
  /** 0 未派工, 1 派工中, 2 已完成, 3 异常结束. */
  pageStatus: Code;
  /** Number or product. */
  name: string;
  searchCode: string;
  searchBeginDate: Day;
  searchEndDate: Day;
  wmsProduct: { searchNo: string; searchName: string };
}

export interface DispatchOrder extends Stamped, Omit<Workers, 'wmsEquipment'> {
  id: string;
  no: string;
  date: Day;
  pdmTechnology?: Technology;
  /** Entry of `dispatchWork_source`: 0 for steps of work orders, 1 for goods of its own. */
  source: Code;
  /** 0 未审核, 1 已审核. */
  status: Code;
  /** 0 open, 1 ended, 2 ended by hand. */
  endStatus: Code;
  planDateStart: Day;
  planDateEnd: Day;
  /** The server finds them in the reports. */
  realDateStart: Day;
  realDateEnd: Day;
  deliverDate: Day;
  remarks: string;
  mesWorkDetailList: DispatchLine[];
}

/** A new one is saved with the id of the step, or of the goods, that it is for. */
export interface DispatchLine extends WorkLine {
  /** Its order, without lines. */
  mesWork: DispatchOrder;
  /** Its place, from 1. */
  sort: number;
}

/** Lines of dispatch orders as reports can take them. */
export interface OpenDispatchLine extends DispatchLine {
  planDateStart: Day;
  planDateEnd: Day;
  endStatus: Code;
}

/** What lists of dispatch orders and reports are asked by, beside their fields. */
export interface WorkSearch extends PageStatus {
  searchNo: string;
  searchBeginDate: Day;
  searchEndDate: Day;
}

/** A report has lines of one kind, and batches of that kind alone. Who did the work stands in the batches. */
export interface WorkReport extends Stamped, Workers {
  id: string;
  no: string;
  billDate: Day;
  /** What it reports on: 1 dispatch orders, 2 work orders. */
  billType: Code;
  /** The same as a text. */
  billTypeShow: string;
  /** Number of the dispatch order or work order in the first batch. */
  billNo: string;
  /** Good and bad pieces. */
  qualifiedNum: Quantity;
  defectiveNum: Quantity;
  remarks: string;
  /** 0 未审核, 1 已审核. */
  status: Code;
  /** 0 open, 1 ended, 2 ended by hand. */
  endStatus: Code;
  mesWorkInBatchList: DispatchBatch[];
  mesWorkInProcessBatchList: StepBatch[];
  mesWorkInDetailList: ReportLine[];
}

/** What all lines of a batch come to. */
interface Made {
  totalNum: Quantity;
  amount: Money;
}

/** Work on one dispatch order, whose fields it has beside its own. `arrangeNum` and `price` are of the first line. */
export interface DispatchBatch
  extends Workers, Made, Omit<DispatchOrder, keyof Workers | keyof Stamped | 'mesWorkDetailList'> {
  /** The order's id. Lists hold it in `mesWorkInBatch`, too. */
  workId: string;
  mesWorkInBatch?: { workId: string };
  mesWork: DispatchOrder;
  arrangeNum: Quantity;
  price: Money;
}

/** Work on one work order. Its id, number and name are those of the first line's step, which views name apart. */
export interface StepBatch extends Workers, Made, Named {
  no: string;
  pdmWork: WorkOrder;
  pdmTechnology?: Pick<Technology, 'id' | 'no' | 'name'>;
}

/** Its id is that of the step, or of the dispatched line, that it was taken from. */
export interface ReportLine extends WorkLine {
  mesWork?: DispatchOrder;
  /** Its batch, where that is a dispatch order. */
  mesWorkInBatch?: { workId: string };
  /** What it was taken from: how far that is. */
  mesWorkDetail?: Pick<WorkLine, 'id' | 'arrangeNum' | 'fetchedNum' | 'finishNum'>;
  /** Paid by the piece (0) or by the hour (1). */
  billingMethod: Code;
  /** The price of a whole box. */
  priceTwo: Money;
  qualifiedNum: Quantity;
  defectiveNum: Quantity;
  remarks: string;
}

/** Codes on labels: made for goods, scanned into documents, ended when they are used up. */
import type { Barcode, BarcodeRequest } from '../src/records/barcodes';
import type { Code } from '../src/records/common';
import type { Material, Product } from '../src/records/goods';
import type { Shelf } from '../src/records/stock';
import { readJson, Refusal, type Calls, type Context } from './calls';
import type { Company } from './company';
import { labelOf } from './dictionaries';
import type { Entity } from './entity';
import { has, is } from './filters';
import { goodsByCode, stockOf } from './goods';
import { list } from './lists';
import { change, recordCalls } from './records';
import { exact, sum } from './values';

/**
 * Exactly 10,000 codes still go through. One more and generateCode answers with a warning and
 * makes none.
 */
const MOST_AT_ONCE = 10_000;

/**
 * Records keep the bare key; the words are put in just for replies. Filters and checks therefore
 * compare with "0" and "1", not with these texts.
 */
const states: Record<string, string> = { 0: '未结束', 1: '正常结束' };

/** A code as it is kept; lists and views tell it in their own words. */
export interface StoredCode extends Pick<Barcode, 'id' | 'code' | 'billNo'> {
  /** "1" for one that was ended. */
  endStatus: string;
  /**
   * Set by generateCode; a code can be kept without it.
   */
  createDate?: string;
  print_count: number;
  product: Product & Partial<Pick<Material, 'code'>>;
  warehouse?: Shelf;
  businessType: Code;
  businessEntityType: Code;
}

/**
 * The filters map search fields of a call to stored fields. Since goods carry their number as `no`
 * or as `code`, a search by number looks at both.
 */
const barcode: Entity<StoredCode> = {
  name: '条码',
  table: 'wmsBarcode',
  numberField: 'code',
  filters: {
    endStatus: is('endStatus'),
    code: has('code'),
    searchNo: has('product.no', 'product.code'),
    searchName: has('product.name'),
    name: has('code', 'product.no', 'product.name'),
  },
  // The rest of the record is spread first, so the worded fields after it win. Goods without `no`
  // show their `code` in its place, and a code without a shelf gets a `warehouse` whose
  // `whole_name` is undefined.
  row: ({ product, warehouse, endStatus, ...row }) => ({
    ...row,
    endStatus: states[endStatus],
    usageStatus: '未使用',
    warehouse: { ...warehouse, whole_name: warehouse?.wholeName },
    stock: { is_common: '通用库存' },
    product: {
      ...product,
      no: product.no ?? product.code,
      main_no: product.mainNo,
      printed_version: labelOf('printed_version', product.printedVersion),
    },
  }),
  // Stock is matched by object identity, not by id: the code must hold the very record that the
  // stock row holds, and a copy of the product would find nothing. What has gone out is derived:
  // with `stockNum` 50 and `num` 30, `outNum` is 20.
  view: (record, { company }) => ({
    ...record,
    endStatus: states[record.endStatus],
    typeName: '商品条码',
    sysCodeRule: { name: '流水号' },
    businessTypeShow: labelOf('business_type', record.businessType),
    businessEntityTypeShow: labelOf('business_entity_type', record.businessEntityType),
    product: { ...record.product, typeName: labelOf('stock_type', record.product.type) },
    includeCodeList: company
      .table('wmsStock')
      .rows.filter(({ product }) => product === record.product)
      .map(({ id, product, warehouse, isCommon, stockNum, num }) => ({
        id,
        product,
        inNum: stockNum,
        outNum: exact(Number(stockNum) - Number(num)),
        num,
        stock: { is_common: labelOf('WmsStock.CommonEnum', isCommon) },
        warehouse: { whole_name: warehouse.wholeName },
      })),
  }),
};

/**
 * Builds both directions of one switch. A record must stand at `from`, otherwise the refusal names
 * the state it is in: ending (from "0") a code at "1" answers 已结束. When the state fits, `refuse`
 * gives false and `apply` writes `to` into the stored record itself.
 */
const ended = (verb: string, from: string, to: string) =>
  change(barcode, {
    verb,
    refuse: ({ endStatus }) => endStatus !== from && (from === '0' ? '已结束' : '未结束'),
    apply: records => records.forEach(each => (each.endStatus = to)),
  });

/** Keeps a new code. */
export function addCode(facts: Partial<StoredCode>, company: Company) {
  // `add` returns the stored row, and `labels` keeps that same object, so a later change of
  // `endStatus` is seen by both. The label is filed under the number drawn here, so `facts` should
  // bring no `code` of their own.
  const codes = company.table('wmsBarcode');
  const code = codes.number('TM');
  company.labels.set(code, codes.add({ code, endStatus: '0', print_count: 0, ...facts }));
}

/** The goods with this code, which a keeper has scanned. */
function scanned(code = '', context: Context) {
  // Two checks in turn: the code must lead to goods, and its label must not be ended. A code that
  // has no label has no end state either and passes the second check.
  const goods = goodsByCode(code.trim(), context);
  if (!goods) throw new Refusal(`条码“${code}”没有对应的商品`);
  if (context.company.labels.get(code)?.endStatus === '1') throw new Refusal(`条码“${code}”已结束`);
  return goods;
}

/**
 * The general record calls are spread first, so a path written out below wins over the same path
 * from them.
 */
export const barcodeCalls: Calls = {
  ...recordCalls('/app/wms/wmsBarcode', barcode, { form: '', save: '', remove: '' }),
  '/app/wms/wmsBarcode/listData': list(barcode, { under: 'list' }),
  '/app/wms/wmsBarcode/delete': change(barcode, {
    verb: '删除',
    // An ended code can't be deleted until backEnd has set it to "0" again.
    refuse: ({ endStatus }) => endStatus === '1' && '已结束',
    apply: (records, { company }) => {
      // The table and `labels` both refer to the record, so it has to leave both; otherwise
      // `scanned` would go on reading the end state of a deleted code.
      for (const record of records) {
        company.table('wmsBarcode').remove(record);
        company.labels.delete(record.code);
      }
    },
  }),
  '/app/wms/wmsBarcode/end': ended('结束', '0', '1'),
  '/app/wms/wmsBarcode/backEnd': ended('反结束', '1', '0'),

  '/app/wms/wmsBarcode/generateCode': (fields, context) => {
    const { businessType, businessEntityType, wmsBarcodeList = [] } = readJson(fields.barcode) as BarcodeRequest;
    // Checks the whole request before the first code is made, so a refusal at the last line leaves
    // nothing behind from the lines before it.
    const asked = wmsBarcodeList.map(line => {
      const goods = context.company.goods(line.goodsId);
      if (!goods) throw new Refusal('商品不存在，请重新选择');
      // Written as a negated comparison so that NaN fails too: a missing count or "abc" is refused
      // just like "0".
      if (!(Number(line.genNum) >= 1)) throw new Refusal(`“${goods.name}”的生成条码数量有误`);
      return { product: goods as StoredCode['product'], line };
    });
    if (!asked.length) throw new Refusal('条码明细不能为空');
    const total = sum(asked, ({ line }) => line.genNum);
    if (total > MOST_AT_ONCE) return { warnMsg: `一次最多生成${MOST_AT_ONCE}个条码，本次为${total}个` };
    // Lines asking for 3 and 2 codes make five records, each with its own number. Codes of one
    // line share the goods, the document number and the shelf that the goods name at this moment.
    for (const { product, line } of asked) {
      const { billNo, genNum } = line;
      const facts = { product, warehouse: product.warehouse, billNo, businessType, businessEntityType };
      for (let made = 0; made < Number(genNum); made++) addCode({ ...facts, createDate: context.now }, context.company);
    }
    return { msg: `已生成${total}个条码` };
  },

  '/app/wms/wmsBarcode/scanCode': ({ code, warehouseId }, context) => {
    // Runs the same checks as scanCodeData, then adds the stock of the goods, narrowed by
    // `warehouseId`.
    const wmsProduct = scanned(code, context);
    return { wmsProduct, wmsStock: stockOf(wmsProduct, context, warehouseId) };
  },
  '/app/wms/wmsBarcode/scanCodeData': ({ code }, context) => ({ wmsProduct: scanned(code, context) }),
  '/app/wms/wmsBarcode/getScanCodeRecord': ({ billId }, { company }) => {
    // The id may belong to a document of either table. If neither knows it, the loop below has
    // nothing to walk and the answer is an empty list.
    const document = company.table('wmsInstockReal').get(billId) ?? company.table('wmsOutstockReal').get(billId);
    const times = new Map<string, string[]>();
    // Gathers the times by code: A at t1, B at t2 and A at t3 become A with "t1,t3" and B with
    // "t2". A Map keeps the order of insertion, so codes come in the order of their first scan.
    for (const { code, date } of document?.codeWithScanDate ?? []) times.set(code, [...(times.get(code) ?? []), date]);
    return { data: [...times].map(([code, dates]) => ({ code, date: dates.join() })) };
  },
};

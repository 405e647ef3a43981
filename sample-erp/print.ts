/** Print templates and the data that they are filled with. */
import type { ListName } from '../src/records/fields';
import { Refusal, type Call, type Calls, type Row } from './calls';
import type { Company } from './company';
import { labelOf } from './dictionaries';
import { stepOf, type StoredDispatchLine } from './documents/mesWork';
import { goodsIn, type AnyKind } from './lines';
import { documentTemplate, labelTemplate } from './templates';
import type { TableName, Tables } from './tables';
import { inCents, textAt } from './values';

/**
 * Describes how one kind of record gets onto paper. `printData` reads the record from `table`,
 * passes it through `record`, joins the `lines` and adds what `line` says to each.
 */
interface Paper<Name, Of> {
  table: Name;
  /** Fields that hold the document's lines; labels have none. */
  lines?: ListName<Of>[];
  /** The record as templates name its fields. */
  record?: (row: Of) => object;
  /** What a line says beside its own fields, by the list that it stands in. */
  line?: (list: ListName<Of>, line: Row) => object;
  /** By the code of the kind of document, under which the app asks for them. */
  templates: Record<string, ReturnType<typeof documentTemplate>[]>;
}

/**
 * A union with one member for each table, so that the name in `table` decides which lists and
 * fields an entry may use. "goods" is no table: those records are looked up with `company.goods`.
 */
type Printable = { [Name in TableName]: Paper<Name, Tables[Name]> }[TableName] | Paper<'goods', AnyKind>;

/**
 * Each entry is a dotted field, one space and its heading. `printed` splits columns at the space
 * and keeps the first two parts, so a heading there must not have a space of its own.
 */
const head = ['no 单号', 'customer.name 客户', 'dealDate 日期', 'dealBy.name 业务员'];
/**
 * A printed row holds 34 characters, and its values stand one behind the other. So the short ones come first, as wide as
 * their headings, and what may be long comes last.
 */
const quantity = ['num 数量', 'unitType 单位'];
/**
 * `title` is no stored field: `printed` makes it from the number and the name of the goods.
 */
const product = 'product.title 品号/品名';
const step = 'pdmTechnology.name 工序名称';
const goods = ['index 序', ...quantity, 'amount 金额(元)', 'product.name 品名'];

/**
 * The brief sheet is narrower and does without these two. The space in the pattern makes it match
 * whole field names: "amount 金额(元)" goes, while a field that merely begins with "amount" would
 * stay.
 */
const isBrief = (column: string) => !/^(index|amount) /.test(column);

/** They go with the goods: who receives these signs there. */
const signed = ['送货单', '销售退货单', '采购退货单', '出库单', '配送单', '自提单', '装柜单'];

/**
 * Gives the full sheet first, which makes it the default when the templates are seeded. The brief
 * one keeps the first three fields and no foot, so the order of `fields` matters: what a paper
 * can't do without belongs among the first three. Whether there is room for a signature depends on
 * `name`, which must be spelt as in `signed`.
 */
const sheets = (name: string, fields: string[], columns: string[], foot: string[]) => [
  documentTemplate(`${name} 100×130`, name, 100, 130, fields, columns, foot, signed.includes(name)),
  documentTemplate(
    `${name} 75×130（简）`,
    name,
    75,
    130,
    fields.slice(0, 3),
    columns.filter(isBrief),
    [],
    signed.includes(name),
  ),
];

/**
 * The narrowest label has room for the first field alone, so the name comes first in `fields`.
 */
const labels = (fields: string[]) => [
  labelTemplate('标签 70×20', 70, 20, fields),
  labelTemplate('标签 40×20', 40, 20, fields.slice(0, 1)),
  labelTemplate('标签 80×20', 80, 20, fields),
];

const total = ['numDisplay 总数量', 'amount 总金额', 'remarks 备注'];
const moved = [...quantity, product];
/**
 * The buyer stands last because the paper for purchases received takes just the first three.
 */
const supplier = ['no 单号', 'wmsSupplier.name 供应商', 'dealDate 日期', 'dealBy.name 采购员'];

/**
 * The keys are the addresses of the calls, and those under `templates` are the codes by which the
 * app asks for a list of templates. A code should stand under one address only, as each address
 * marks a default of its own for it.
 */
const printables: Record<string, Printable> = {
  '/app/om/omContract/printPreview': {
    table: 'omContract',
    lines: ['omContractDetailList'],
    record: row => ({ ...row, settlementModeShow: labelOf('settlement_mode', row.settlementMode) }),
    templates: {
      0: sheets('销售订单', [...head, 'deliverDate 交货日期', 'deliveryAddr 送货地址'], goods, [
        'numDisplay 总数量',
        'totalAmt 总金额',
        'settlementModeShow 结款方式',
        'remarks 注意事项',
      ]),
    },
  },
  '/app/om/omOrder/printPreview': {
    table: 'omOrder',
    lines: ['omOrderDetailList'],
    // A delivery's salesman is taken from its first batch; without batches the field stays empty.
    // This works because the batches aren't among `lines`, which are taken out before `record` is
    // called.
    record: row => ({ ...row, dealBy: row.omOrderBatchList[0]?.dealBy }),
    templates: { 7: sheets('送货单', [...head, 'consignee 收货人', 'deliverAddr 收货地址'], goods, total) },
  },
  '/app/om/omReturnorder/printPreview': {
    table: 'omReturnorder',
    lines: ['omReturnorderDetailList'],
    templates: {
      1: sheets('销售退货单', [...head, 'orderBatch.omOrder.no 销货单', 'orderBatch.batchNo 销货批次'], goods, total),
    },
  },
  '/app/crm/crmQuote/printPreview': {
    table: 'crmQuote',
    lines: ['crmQuoteDetailList'],
    templates: {
      10: sheets(
        '报价单',
        ['no 单号', 'customerName 客户', 'startdate 报价日期', 'enddate 有效日期至', 'dealBy.name 业务员'],
        ['index 序', 'price 单价(元)', 'unitType 单位', 'revisionMinmum 起订量', 'product.name 品名'],
        ['remarks 备注'],
      ),
    },
  },

  '/app/wms/wmsPurchase/printPreview': {
    table: 'wmsPurchase',
    lines: ['wmsPurchaseDetailList'],
    templates: { 6: sheets('采购单', [...supplier, 'deliverDate 交货日期'], goods, total) },
  },
  '/app/wms/wmsPurchaseIn/printPreview': {
    table: 'wmsPurchaseIn',
    lines: ['wmsPurchaseInDetailList'],
    templates: { 26: sheets('采购进货单', supplier.slice(0, 3), goods, total) },
  },
  '/app/wms/wmsPurchaseCancel/printPreview': {
    table: 'wmsPurchaseCancel',
    lines: ['wmsPurchaseCancelDetailList', 'wmsPurchaseCancelAssistDetailList'],
    templates: { 27: sheets('采购退货单', [...supplier, 'wmsPurchaseInBatch.batchNo 进货批次'], goods, total) },
  },

  '/app/wms/wmsInstockReal/printPreview': {
    table: 'wmsInstockReal',
    lines: ['wmsInstockRealDetailList'],
    templates: {
      19: sheets('入库单', ['no 单号', 'wmsWarehouse.name 仓库', 'dealDate 入库日期'], moved, ['remarks 备注']),
    },
  },
  '/app/wmsOutstock/printPreview': {
    table: 'wmsOutstockReal',
    lines: ['wmsOutstockRealDetailList'],
    templates: {
      21: sheets('出库单', ['no 单号', 'wmsWarehouse.name 仓库', 'dealDate 出库日期'], moved, ['remarks 备注']),
    },
  },
  '/app/wms/wmsAdjustStock/printPreview': {
    table: 'wmsAdjustStock',
    lines: ['wmsAdjustStockDetailList'],
    templates: {
      15: sheets(
        '盘点单',
        ['no 单号', 'wmsWarehouse.name 仓库', 'date 盘点日期', 'why 盘点原因'],
        ['oldNum 盘点前', 'adjustNum 调整', 'unitType 单位', product],
        ['remarks 备注'],
      ),
    },
  },
  '/app/wms/wmsMoveStock/printPreview': {
    table: 'wmsMoveStock',
    lines: ['wmsMoveStockDetailList'],
    templates: {
      57: sheets(
        '调仓单',
        ['no 单号', 'outWarehouse.name 调出仓库', 'inWarehouse.name 调入仓库', 'moveDate 调仓日期'],
        [...quantity, 'inPosition.name 调入仓位', product],
        ['remarks 备注'],
      ),
    },
  },
  '/app/wms/wmsUpdateStock/printPreview': {
    table: 'wmsUpdateStock',
    lines: ['wmsUpdateStockDetailList', 'inOrderStockList', 'inCommonStockList'],
    // Three lists end up in one table, so each line has to say which way its goods go: those of
    // the first list leave (出), those of the other two come in (入).
    line: list => ({ way: list === 'wmsUpdateStockDetailList' ? '出' : '入' }),
    templates: {
      22: sheets('改货单', ['no 单号', 'date 改货日期', 'why 改货原因'], ['way 出入', ...moved], ['remarks 备注']),
    },
  },
  '/app/wms/wmsLockStock/printPreview': {
    table: 'wmsLockStock',
    lines: ['wmsLockDetailStockList'],
    templates: Object.fromEntries(
      Object.entries({ 58: '冻结', 59: '解冻' }).map(([billType, verb]) => {
        // One table holds both kinds, and only the wording differs: 58 gives "date 冻结日期" and
        // "lockNum 冻结数量", 59 the same with 解冻.
        const fields = ['no 单号', 'wmsWarehouse.name 仓库', `date ${verb}日期`];
        const columns = [`lockNum ${verb}数量`, 'unitType 单位', product];
        return [billType, sheets(`${verb}单`, fields, columns, ['remarks 备注'])];
      }),
    ),
  },

  '/app/mes/mesWork/printPreview': {
    table: 'mesWork',
    lines: ['mesWorkDetailList'],
    // Spread over the line's own fields, so this step replaces the `pdmTechnology` stored there,
    // which is empty for goods picked by hand.
    line: (_list, line) => ({ pdmTechnology: stepOf(line as StoredDispatchLine) }),
    templates: {
      mesWork: sheets(
        '派工单',
        ['no 单号', 'date 派工日期', 'pdmTechnology.name 工艺', 'pdmWorkCenter.name 车间', 'hrEmployee.name 工人'],
        [...quantity, 'price 工价', step, product],
        ['remarks 备注'],
      ),
    },
  },
  '/app/mes/mesWorkIn/printPreview': {
    table: 'mesWorkIn',
    lines: ['mesWorkInDetailList'],
    templates: {
      mesWorkIn: sheets(
        '报工单',
        ['no 单号', 'billDate 报工日期', 'billTypeShow 前置单据类型', 'billNo 前置单据'],
        [...quantity, 'defectiveNum 不合格', step, product],
        ['qualifiedNum 合格数量', 'defectiveNum 不合格数量', 'remarks 备注'],
      ),
    },
  },
  '/app/tms/tmsCarry/printPreview': {
    table: 'tmsCarry',
    lines: ['tmsCarryDetailList'],
    templates: {
      107: sheets('自提单', ['no 单号', 'dealDate 日期', 'pickName 提货人', 'pickPhone 电话'], moved, ['remarks 备注']),
      108: sheets(
        '装柜单',
        ['no 单号', 'dealDate 日期', 'containerCode 柜号', 'containerPortStart 起运港', 'containerPortEnd 目的港'],
        moved,
        ['remarks 备注'],
      ),
      109: sheets('配送单', ['no 单号', 'dealDate 日期', 'tmsCar.no 车牌号', 'tmsDriver.name 司机'], moved, [
        'numDisplay 总数量',
        'costsAmt 运输费',
        'remarks 备注',
      ]),
    },
  },

  '/app/fi/fiCashier/printPreview': {
    table: 'fiCashier',
    // One signed amount for two fields: with 300 in `borrowAmount` it is 300; with nothing there
    // and 200 in `loanAmount` it is -200. A missing or unreadable `borrowAmount` gives NaN, which
    // falls through to the other field just as 0 does.
    record: row => ({ ...row, amount: Number(row.borrowAmount) || -Number(row.loanAmount) }),
    templates: {
      56: sheets(
        '出纳凭证',
        ['no 流水号', 'settleUnitName 结算单位', 'amount 金额', 'dealDate 记账日期', 'fiFinanceAccount.name 结算账户'],
        [],
        ['fiCostBase.name 资金类别', 'notes 摘要'],
      ),
    },
  },

  '/app/wms/wmsProduct/printPreview': {
    table: 'goods',
    // Goods have their number in `no` or in `code`, depending on their kind; labels find it under
    // `code` either way.
    record: row => ({ ...row, code: row.no ?? row.code }),
    templates: { 68: labels(['name 品名', 'packingAndinnerBoxCountShow 装箱']) },
  },
  '/app/wms/wmsBarcode/printBarcode': {
    table: 'wmsBarcode',
    templates: { 89: labels(['product.name 品名', 'product.mainNo 货号']) },
  },
};

/** The first template of each kind is its default. */
export function seedTemplates(company: Company) {
  const kinds = Object.values(printables).flatMap(({ templates }) => Object.entries(templates));
  for (const [billType, templates] of kinds) {
    for (const [index, template] of templates.entries()) {
      // Code and default mark come after the spread, so they win over fields of the same name in
      // the template.
      company.table('sysPrintTemplate').add({ ...template, billType, isDefault: index ? '0' : '1' });
    }
  }
}

/**
 * Printing and choosing a default both go through here, so an unknown id ends in a refusal before
 * anything is read or changed.
 */
function templateOf(company: Company, id: string | undefined) {
  const template = company.table('sysPrintTemplate').get(id);
  if (!template) throw new Refusal('打印模板不存在');
  return template;
}

/** Chinese characters are twice as wide as others. */
const widthOf = (text: string) => [...text].reduce((width, sign) => width + (sign > '\u2e7f' ? 2 : 1), 0);

/** A row with another text under a dotted name. */
const withText = (row: Row, [name, ...rest]: string[], text: string): Row => ({
  ...row,
  [name!]: rest.length ? withText(row[name!] ?? {}, rest, text) : text,
});

/** A line as templates read it: goods of any kind stand under `product`, and each value below its heading. */
function printed(line: Row, index: number, columns: string[]): Row {
  // A line without goods goes on with an empty object, and its title becomes an empty text.
  const goods = goodsIn(line) ?? {};
  const no = goods.no ?? goods.code;
  const row = {
    ...line,
    index: index + 1,
    amount: inCents(line.amount ?? 0),
    unitType: goods.unitType?.name ?? line.unitType,
    product: { ...goods, no, title: [no, goods.name].filter(Boolean).join(' ') },
  };
  // The last column is left as it is, since no value follows it. Each round starts from the row
  // that the one before it made, so the padding of earlier columns is kept, even for two fields of
  // the same `product`.
  return columns.slice(0, -1).reduce((padded, column) => {
    const [field, title] = column.split(' ') as [string, string];
    const text = textAt(padded, field);
    // The heading "单位" is 4 wide and "个" is 2, so two spaces are added. A value wider than its
    // heading is neither cut nor padded; without `Math.max` the count would be negative and
    // `repeat` would throw. `withText` copies along the path, so the stored goods don't get the
    // spaces.
    return withText(padded, field.split('.'), text + ' '.repeat(Math.max(0, widthOf(title) - widthOf(text))));
  }, row as Row);
}

/**
 * Makes the call for one entry of `printables`. The defaults let an entry leave out what it
 * doesn't need: no lines, the record unchanged, nothing added to a line.
 */
const printData =
  ({ table, lines = [], record = row => row, line: told = () => ({}) }: Paper<TableName | 'goods', any>): Call =>
  ({ templateId, ids = '' }, { company }) => {
    // The columns are needed here for the padding and aren't sent along; the rest of the template
    // goes to the app as its print setting.
    const { columns, ...sysPrintSetting } = templateOf(company, templateId);
    // Ids come as one text parted by commas. Papers keep that order, and an id given twice is
    // printed twice.
    const rows = ids
      .split(',')
      .map((id): Row | undefined => (table === 'goods' ? company.goods(id) : company.table(table).get(id)));
    // One missing record refuses the whole print, rather than handing over a pile that silently
    // lacks a paper.
    if (!rows.every(row => !!row)) throw new Refusal('要打印的单据不存在或已被删除');
    // The lists are blanked in the copy, not in the stored record. JSON leaves out undefined
    // fields, so lines travel only in `detailDataMapList`, in their printed form.
    const withoutLines = Object.fromEntries(lines.map(name => [name, undefined]));
    // Both lists follow the order of `rows`: the lines at a position belong to the record at the
    // same one. Numbering starts after the lists of a document are joined, so `index` runs on from
    // one list to the next.
    return {
      data: {
        dataMapList: rows.map(row => record({ ...row, ...withoutLines })),
        detailDataMapList: rows.map(row =>
          lines
            .flatMap(list => (row[list] ?? []).map((line: Row) => ({ ...line, ...told(list, line) })))
            .map((line, index) => printed(line, index, columns)),
        ),
        sysPrintSetting,
        printCount: rows.length,
      },
    };
  };

/**
 * The list of templates holds only what is needed to choose one; columns and layout come with the
 * print data.
 */
export const printCalls: Calls = {
  '/app/sys/getPrintTemplateList': ({ billType }, { company }) => ({
    data: company
      .table('sysPrintTemplate')
      .rows.filter(template => template.billType === billType)
      .map(({ id, name, width, height, isDefault }) => ({ id, name, width, height, isDefault }))
      .toReversed(),
  }),
  '/app/sys/configDefaultPrint': ({ printId }, { company }) => {
    const chosen = templateOf(company, printId);
    for (const template of company.table('sysPrintTemplate').rows) {
      // Touches only templates with the same code, and sets the others to "0" in the same pass, so
      // one default is left for that code. The comparison is by identity, so it relies on the
      // table returning the very object that stands in its rows.
      if (template.billType === chosen.billType) template.isDefault = template === chosen ? '1' : '0';
    }
  },
  ...Object.fromEntries(Object.entries(printables).map(([path, printable]) => [path, printData(printable)])),
};

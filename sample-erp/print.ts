/** Print templates and the data that they are filled with. */
import { Refusal, type Call, type Calls, type Row } from './calls';
import type { Company } from './company';
import { labelOf } from './dictionaries';
import { documentTemplate, labelTemplate } from './templates';

interface Printable {
  billType: string;
  table: string;
  /** Field that holds the document's lines; labels have none. */
  lines?: string;
  /** The record as templates name its fields. */
  record?: (row: Row) => Row;
  templates: Row[];
}

const head = ['no 单号', 'customer.name 客户', 'dealDate 日期', 'dealBy.name 业务员'];
/** A printed row holds 34 characters. */
const goods = ['index 序', 'product.name 品名', 'num 数量', 'unitType 单位', 'amount 金额'];

const sheets = (name: string, fields: string[], columns: string[], foot: string[]) => [
  documentTemplate(`${name} 100×130`, name, 100, 130, fields, columns, foot),
  documentTemplate(`${name} 75×130（简）`, name, 75, 130, fields.slice(0, 3), columns.slice(1, 4), []),
];

const labels = (fields: string[]) => [
  labelTemplate('标签 60×20', 60, 20, fields),
  labelTemplate('标签 40×20', 40, 20, fields.slice(0, 1)),
  labelTemplate('标签 80×20', 80, 20, fields),
];

const printables: Record<string, Printable> = {
  '/app/om/omContract/printPreview': {
    billType: '0',
    table: 'omContract',
    lines: 'omContractDetailList',
    record: row => ({ ...row, settlementModeShow: labelOf('settlement_mode', row.settlementMode) }),
    templates: sheets('销售订单', [...head, 'deliverDate 交货日期', 'deliveryAddr 送货地址'], goods, [
      'numDisplay 总数量',
      'totalAmt 总金额',
      'settlementModeShow 结款方式',
      'remarks 注意事项',
    ]),
  },
  '/app/om/omOrder/printPreview': {
    billType: '7',
    table: 'omOrder',
    lines: 'omOrderDetailList',
    record: row => ({ ...row, dealBy: row.omOrderBatchList[0]?.dealBy }),
    templates: sheets('送货单', [...head, 'consignee 收货人', 'deliverAddr 收货地址'], goods, [
      'numDisplay 总数量',
      'totalAmt 总金额',
      'remarks 备注',
    ]),
  },
  '/app/crm/crmQuote/printPreview': {
    billType: '10',
    table: 'crmQuote',
    lines: 'crmQuoteDetailList',
    templates: sheets(
      '报价单',
      ['no 单号', 'customer.name 客户', 'startdate 报价日期', 'enddate 有效日期至', 'dealBy.name 业务员'],
      ['index 序', 'product.name 品名', 'price 单价', 'unitType 单位', 'revisionMinmum 起订量'],
      ['remarks 备注'],
    ),
  },
  '/app/wms/wmsMoveStock/printPreview': {
    billType: '57',
    table: 'wmsMoveStock',
    lines: 'wmsMoveStockDetailList',
    templates: sheets(
      '调仓单',
      ['no 单号', 'outWarehouse.name 调出仓库', 'inWarehouse.name 调入仓库', 'moveDate 调仓日期'],
      ['wmsStock.product.no 品号', 'wmsStock.product.name 品名', 'num 数量', 'inPosition.name 调入仓位'],
      ['remarks 备注'],
    ),
  },
  '/app/wms/wmsProduct/printPreview': {
    billType: '68',
    table: 'wmsProduct',
    record: row => ({ ...row, code: row.no }),
    templates: labels(['name 品名', 'packingAndinnerBoxCountShow 装箱']),
  },
  '/app/wms/wmsBarcode/printBarcode': {
    billType: '89',
    table: 'wmsBarcode',
    templates: labels(['product.name 品名', 'product.mainNo 货号']),
  },
};

/** The first template of each kind is its default. */
export function seedTemplates(company: Company) {
  for (const { billType, templates } of Object.values(printables)) {
    for (const [index, template] of templates.entries()) {
      company.table('sysPrintTemplate').add({ ...template, billType, isDefault: index ? '0' : '1' });
    }
  }
}

function templateOf(company: Company, id: string) {
  const template = company.table('sysPrintTemplate').get(id);
  if (!template) throw new Refusal('打印模板不存在');
  return template;
}

const numbered = (line: Row, index: number) => ({ ...line, index: index + 1 });

const printData =
  ({ table, lines, record = row => row }: Printable): Call =>
  ({ templateId, ids = '' }, { company }) => {
    const sysPrintSetting = templateOf(company, templateId);
    const rows = ids.split(',').map(id => company.table(table).get(id));
    if (!rows.every(row => !!row)) throw new Refusal('要打印的单据不存在或已被删除');
    return {
      data: {
        dataMapList: rows.map(row => record(lines ? { ...row, [lines]: undefined } : row)),
        detailDataMapList: rows.map(row => (lines ? row[lines].map(numbered) : [])),
        sysPrintSetting,
        printCount: rows.length,
      },
    };
  };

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
      if (template.billType === chosen.billType) template.isDefault = template === chosen ? '1' : '0';
    }
  },
  ...Object.fromEntries(Object.entries(printables).map(([path, printable]) => [path, printData(printable)])),
};

// @vitest-environment node
import { beforeAll, expect, test } from 'vitest';
import { documentPage } from '@/utils/bluePrintUtils/documentPage';
import { parsePrintDataRecords } from '@/utils/bluePrintUtils/template';
import { caller, signIn } from './client';
import { createServer } from './server';

/**
 * All tests here share this server and its data, so the dispatch order that the last one saves
 * stays there for any test added after it.
 */
const server = createServer({ isStrict: true });
let call: ReturnType<typeof caller>;
// The token comes from a real sign-in, which is asynchronous, so `call` can be used inside tests
// but not while they are being declared.
beforeAll(async () => {
  call = caller(server, (await signIn(server)).token);
});

/** A Chinese character is as wide as two others. */
const widthOf = (text: string) => text.replace(/\p{Script=Han}/gu, '一一').length;

// Each entry has the folder of the address, the code under which the templates are asked for, and
// the id of a sample document.
test.each([
  ['om/omContract', '0', 'omContract1'],
  ['om/omOrder', '7', 'omOrder1'],
  ['om/omReturnorder', '1', 'omReturnorder1'],
  ['crm/crmQuote', '10', 'crmQuote1'],
  ['wms/wmsPurchase', '6', 'wmsPurchase1'],
  ['wms/wmsPurchaseIn', '26', 'wmsPurchaseIn1'],
  ['wms/wmsPurchaseCancel', '27', 'wmsPurchaseCancel1'],
  ['wms/wmsInstockReal', '19', 'wmsInstockReal1'],
  ['wmsOutstock', '21', 'wmsOutstockReal1'],
  ['wms/wmsAdjustStock', '15', 'wmsAdjustStock1'],
  ['wms/wmsMoveStock', '57', 'wmsMoveStock1'],
  ['wms/wmsUpdateStock', '22', 'wmsUpdateStock1'],
  ['wms/wmsLockStock', '58', 'wmsLockStock1'],
  ['mes/mesWork', 'mesWork', 'mesWork1'],
  ['mes/mesWorkIn', 'mesWorkIn', 'mesWorkIn1'],
  ['tms/tmsCarry', '109', 'tmsCarry1'],
])(
  'on the papers of %s, each value stands below its heading, and quantities have units',
  async (path, billType, ids) => {
    // Runs through all templates of the kind, so the brief sheet with its fewer columns is checked
    // as well as the full one.
    const { data: templates } = await call('/app/sys/getPrintTemplateList', { billType });
    for (const { id: templateId } of templates) {
      const { data } = await call(`/app/${path}/printPreview`, { templateId, ids });
      const struct = parsePrintDataRecords(data.dataMapList, data.detailDataMapList, data.sysPrintSetting);
      const { caption, rows } = documentPage(struct, 0)!.find(({ type }) => type === 'table')!;
      // The headings arrive as one text, parted by spaces. A heading with a space in it would
      // shift all positions after it.
      const headings = caption.trim().split(' ');
      // Without this, a document with no lines would pass, as the loop below would check nothing.
      expect(rows.length).toBeGreaterThan(0);
      for (const cells of rows) {
        // Only letters may stand under the unit's heading: a quantity that slid over from the next
        // column, or an empty cell, fails.
        expect(cells[headings.indexOf('单位')]!.trim()).toMatch(/^\p{L}+$/u);
        expect(cells.at(-1)).toMatch(/\p{Script=Han}/u);
        // The last column is left out because nothing follows it, so it isn't padded. "单位" counts
        // as 4, so "个" needs two spaces behind it to pass.
        headings
          .slice(0, -1)
          .forEach((heading, i) => expect(widthOf(cells[i]!)).toBeGreaterThanOrEqual(widthOf(heading)));
      }
    }
  },
);

/** The first paper of a document: its fields, and its rows by their headings. */
async function paperOf(path: string, billType: string, ids: string) {
  const { data: templates } = await call('/app/sys/getPrintTemplateList', { billType });
  const { data } = await call(`/app/${path}/printPreview`, { templateId: templates[0].id, ids });
  const struct = parsePrintDataRecords(data.dataMapList, data.detailDataMapList, data.sysPrintSetting);
  const blocks = documentPage(struct, 0)!;
  const { caption, rows } = blocks.find(({ type }) => type === 'table')!;
  const headings = caption.trim().split(' ');
  // Blocks without a value are dropped, so an empty field shows up as a missing key. Keys are
  // captions as printed, with their colon.
  return {
    fields: Object.fromEntries(blocks.filter(({ value }) => value).map(block => [block.caption, block.value])),
    rows: rows.map(cells => Object.fromEntries(headings.map((heading, i) => [heading, cells[i]!.trim()]))),
  };
}

test('a sales return names the delivery that its goods come from', async () => {
  const { data: sold } = await call('/app/om/omReturnorder/view', { id: 'omReturnorder1' });
  // The delivery is the fifth field of this paper and the brief sheet keeps three, so the full
  // sheet has to come first in the list of templates.
  const { fields } = await paperOf('om/omReturnorder', '1', 'omReturnorder1');
  // Makes sure that there is a number to look for before the paper is compared with it.
  expect(sold.orderBatch.omOrder.no).toMatch(/^XH/);
  expect(fields).toMatchObject({ '销货单：': sold.orderBatch.omOrder.no });
});

test('goods that were picked by hand are dispatched for the step of their order, also on paper', async () => {
  const { data: technologies } = await call('/app/mes/mesWork/getListForPdmTechnologyTable');
  const { mesWork: known } = await call('/app/mes/mesWork/view', { id: 'mesWork1' });
  const [{ product }] = known.mesWorkDetailList;
  const pdmTechnology = technologies.at(-1);
  // The line has an empty step, as goods picked by hand do; the step must come from the order's
  // own `pdmTechnology`.
  const line = { product: { id: product.id }, pdmTechnology: { id: '', name: '' }, arrangeNum: 5, price: 1 };
  // Id and number are emptied so that this is saved as a new order, and `mesWork1`, which another
  // test prints, stays as it was.
  const order = { ...known, id: '', no: '', pdmTechnology, mesWorkDetailList: [line] };
  const { id } = await call('/app/mes/mesWork/save', { mesWork: JSON.stringify(order) });
  expect((await paperOf('mes/mesWork', 'mesWork', id)).rows).toMatchObject([{ 工序名称: pdmTechnology.name }]);
});

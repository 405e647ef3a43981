// @vitest-environment node
import { beforeAll, expect, test } from 'vitest';
import { documentPage } from '@/utils/bluePrintUtils/documentPage';
import { parsePrintDataRecords } from '@/utils/bluePrintUtils/template';
import { caller, signIn } from './client';
import { createServer } from './server';

const server = createServer({ isStrict: true });
let call: ReturnType<typeof caller>;
beforeAll(async () => {
  call = caller(server, (await signIn(server)).token);
});

/** A Chinese character is as wide as two others. */
const widthOf = (text: string) => text.replace(/\p{Script=Han}/gu, '一一').length;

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
    const { data: templates } = await call('/app/sys/getPrintTemplateList', { billType });
    for (const { id: templateId } of templates) {
      const { data } = await call(`/app/${path}/printPreview`, { templateId, ids });
      const struct = parsePrintDataRecords(data.dataMapList, data.detailDataMapList, data.sysPrintSetting);
      const { caption, rows } = documentPage(struct, 0)!.find(({ type }) => type === 'table')!;
      const headings = caption.trim().split(' ');
      expect(rows.length).toBeGreaterThan(0);
      for (const cells of rows) {
        expect(cells[headings.indexOf('单位')]!.trim()).toMatch(/^\p{L}+$/u);
        expect(cells.at(-1)).toMatch(/\p{Script=Han}/u);
        headings
          .slice(0, -1)
          .forEach((heading, i) => expect(widthOf(cells[i]!)).toBeGreaterThanOrEqual(widthOf(heading)));
      }
    }
  },
);

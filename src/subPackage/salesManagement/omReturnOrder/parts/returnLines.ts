/** The two sections of a sales return: the goods that come back, and the spare parts that came with them. */
import { returnedQuantity, type ReturnedLine, type ReturnForm } from '@/components/TalmUI/lines/returnedLines';
import type { LineSection, LineValues } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { shelfValue, warehouseIdOf } from '@/components/TalmUI/picker/shelfField';
import type { SalesReturnLine } from '@/records/deliveries';
import type { Partly, Told } from '@/records/fields';
import { amountOf, quantityText, sumOf, unitOf } from '@/utils/goods';
import { toFixed } from '@/utils/numbers';

/** A line as the form holds it. */
export interface ReturnLine extends Partly<SalesReturnLine>, ReturnedLine, Told<'mainUnit' | 'shelf'> {}

/**
 * The column, the totals and the saved record all use this, so they cannot differ. With a price of
 * 5, a quantity of 2 and a discount of 90 it gives 9.
 */
export const amount = (line: ReturnLine) => amountOf(line, line.discount);

/** Goods may have lain in a warehouse without a shelf; they come back onto one. */
export const hasShelf = ({ wmsWarehouse }: ReturnLine) => !!warehouseIdOf(wmsWarehouse);

/**
 * `form` is spread first, so the values and totals set here win over any of its own. `own` comes
 * after the amount and before the remarks.
 */
const returnSection = (form: ReturnForm, own: LineValues<ReturnLine>) =>
  ({
    ...form,
    values: {
      omContractNo: '订单号',
      omContractBatchNo: '订单批次号',
      ...shelfValue('wmsWarehouse', '仓位', { required: true, only: 'popup' }),
      shelf: {
        label: '仓库',
        // A warehouse without a shelf gives empty text although it has a name. The value is
        // required, so the card then marks it as missing; showing the name would hide that a shelf
        // has still to be chosen.
        text: line => (hasShelf(line) ? line.wmsWarehouse?.wholeName : ''),
        required: true,
        only: 'card',
      },
      price: { tag: 'number', label: '单价', unit: '元' },
      ...returnedQuantity('销退', '剩余可退数量'),
      discount: { tag: 'number', label: '折扣', popupLabel: '折扣率', unit: '%', max: 100 },
      amount: { label: '金额(元)', text: amount, isAmount: true },
      ...own,
      remarks: { tag: 'textarea', label: '备注', isLongText: true },
    },
    totals: { 总数量: quantityText, '总金额(元)': (lines: ReturnLine[]) => toFixed(sumOf(lines, amount)) },
  }) satisfies Partial<LineSection<ReturnLine>>;

export const goodsSection = (form: ReturnForm): LineSection<ReturnLine> => ({
  title: '主商品信息',
  totalsTitle: '主商品合计信息',
  ...returnSection(form, {}),
});

/**
 * On these lines `product` is the spare part itself; the goods that it belongs to are reached
 * through `omOrderDetail.product`, which `partLine` takes over from the source line.
 */
export const partsSection = (form: ReturnForm): LineSection<ReturnLine> => ({
  title: '辅助商品信息',
  totalsTitle: '辅助商品合计信息',
  ...returnSection(form, {
    'product.spec': { label: '规格', only: 'card', visible: ({ product }) => product?.spec },
    'omOrderDetail.product.no': '品号(主商品)',
    'omOrderDetail.product.mainNo': '货号(主商品)',
    'omOrderDetail.product.name': { label: '品名(主商品)', isLongText: true },
    mainUnit: { label: '单位(主商品)', text: ({ omOrderDetail }) => unitOf(omOrderDetail?.product ?? {}) },
  }),
});

/** The two sections of a purchase return: the goods that go back, and the spare parts that came with them. */
import { returnedQuantity, type ReturnForm } from '@/components/TalmUI/lines/returnedLines';
import type { LineSection, LineValues } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { quantityText, sumOf, unitOf } from '@/utils/goods';
import { toFixed } from '@/utils/numbers';
import { amount, rebate, total } from '../../purchasing';
import type { Line } from './returnSources';

/**
 * Both members are optional because a section may add fields at one end only; spreading an
 * undefined one adds nothing.
 */
interface Own {
  /** Stands first, and behind the sums. */
  first?: LineValues<Line>;
  last?: LineValues<Line>;
}

/**
 * Builds what both sections share. The order of the keys is the order in which the fields are
 * declared, so `first` and `last` are spread in where they should stand. The money fields are
 * worked out from the line by `total`, `rebate` and `amount`. The warehouse appears under two
 * keys, once for the popup and once for the card, since one object can't hold the same key twice.
 */
const returnSection = ({ add }: ReturnForm, { first, last }: Own) =>
  ({
    add,
    values: {
      ...first,
      purchaseNo: '采购单号',
      'warehouse.wholeName': { label: '仓库', only: 'popup' },
      price: { tag: 'number', label: '单价', unit: '元' },
      ...returnedQuantity('退货', '可退货数量'),
      'wmsStock.billNumShow': '库存数量',
      totalAmt: { label: '总金额', text: total, isAmount: true, only: 'popup' },
      discountRate: { tag: 'number', label: '折扣', popupLabel: '折扣率', unit: '%', max: 100 },
      discountAmt: { label: '折扣金额', text: rebate, isAmount: true, only: 'popup' },
      amount: { label: '合计金额(元)', text: amount, isAmount: true },
      ...last,
      shelf: { label: '仓库', text: 'warehouse.wholeName', isLongText: true, only: 'card' },
      remarks: { tag: 'textarea', label: '备注', isLongText: true },
    },
    totals: { 总数量: quantityText, '总金额(元)': (lines: Line[]) => toFixed(sumOf(lines, amount)) },
  }) satisfies Partial<LineSection<Line>>;

export const goodsSection = (form: ReturnForm): LineSection<Line> => ({
  title: '主商品信息',
  totalsTitle: '主商品合计信息',
  ...returnSection(form, {
    last: {
      'wmsPurchaseDetail.displayName': { label: '品名(修订)', visible: line => line.wmsPurchaseDetail, only: 'card' },
    },
  }),
});

/**
 * Gives the id itself, so a line whose receipt line has no product hides the fields that tell of
 * the main goods.
 */
const hasMain = (line: Line) => line.wmsPurchaseInDetail?.product?.id;

/**
 * `partLine` puts `composeNum` on the product and derives the returnable quantity from it: 5 of
 * the main goods with 2 parts each allow 10.
 */
export const partsSection = (form: ReturnForm): LineSection<Line> => ({
  title: '辅助商品',
  totalsTitle: '辅助商品合计信息',
  ...returnSection(form, {
    first: { 'product.composeNum': '组成量' },
    last: {
      'product.spec': { label: '规格', only: 'card' },
      'wmsPurchaseInDetail.product.no': { label: '品号(主商品)', visible: hasMain },
      'wmsPurchaseInDetail.product.mainNo': { label: '货号(主商品)', visible: hasMain },
      'wmsPurchaseInDetail.product.name': { label: '品名(主商品)', visible: hasMain },
      mainUnit: {
        label: '单位(主商品)',
        // The empty object stands in where the receipt line or its product is absent, so `unitOf`
        // still gets a record.
        text: line => unitOf(line.wmsPurchaseInDetail?.product ?? {}),
        visible: hasMain,
      },
    },
  }),
});

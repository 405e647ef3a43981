/** What the form holds of a move, and the record that is saved. */
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName, fillFields, formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { optionsOf } from '@/components/TalmUI/list/tl_searchPage/searchFields';
import type { LineSection, LineSources } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { shelfField } from '@/components/TalmUI/picker/shelfField';
import type { Day } from '@/records/common';
import type { Partly } from '@/records/fields';
import type { Shelf, StockLot } from '@/records/stock';
import type { MovedLine, SavedLine, SavedMove, StockMove } from '@/records/stockDocuments';
import { dateOnly, today } from '@/utils/dates';
import { goodsIn } from '@/utils/goods';
import {
  conditionOf,
  kindText,
  lotValues,
  quantityValues,
  rowLine,
  stockRecord,
  type RowLine,
} from '../../stockRows/rowLines';

/** The form names the shelves as well, and calls the day `date`. */
type MoveHead = StockMove & { date: Day; moveOuttowarehouse: Shelf; moveIntowarehouse: Shelf };

const headFields = () =>
  formFields([
    { name: 'date', label: '调仓日期', tag: 'datetime', type: 2, required: true },
    shelfField('moveOuttowarehouse', '转出仓位', { required: true }),
    shelfField('moveIntowarehouse', '转入仓位', { required: true }),
    { name: 'type', label: '调仓类型', tag: 'picker', array: optionsOf(['同价调仓', '异价调仓']), required: true },
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ] satisfies recordField<MoveHead>[]);

export interface Move {
  id: string;
  head: ReturnType<typeof headFields>;
  lines: RowLine[];
  /** The shelf that the lines lie on; it is known when the field is emptied, too. */
  shelfId: string;
}

const storedLine = ({ wmsStock = {}, num, remarks }: Partly<MovedLine>): RowLine => {
  const { stockNum, scrapNum: numScrap, badNum: numBad } = wmsStock;
  // What is locked can't be moved.
  return rowLine({ ...wmsStock, num: wmsStock.num ?? stockNum, numScrap, numBad }, num, remarks);
};

export function openMove(stored: Partly<StockMove>): Move {
  const lines = stored.wmsMoveStockDetailList ?? [];
  const [from, to] = [lines[0]?.wmsStock?.warehouse, lines[0]?.inPosition];
  const type = String(stored.type || '0');
  const head = fillFields(headFields(), {
    ...stored,
    date: dateOnly(stored.moveDate) || today(),
    moveOuttowarehouse: from && { ...from, rootParent: stored.outWarehouse },
    moveIntowarehouse: to && { ...to, rootParent: stored.inWarehouse },
    type,
  });
  // Waste is moved by documents from elsewhere only; such a one keeps its type.
  if (Number(type) > 1) fieldsByName(head).type.array!.push({ text: kindText({ type }), value: type });
  return { id: stored.id ?? '', head, lines: lines.map(storedLine), shelfId: from?.id ?? '' };
}

/** A scanned row may lie on another shelf of the same warehouse. */
const shelfOf = ({ wmsStock }: RowLine, { shelfId }: Move) => wmsStock.warehouse?.id ?? shelfId;

/** Whether goods would be moved to where they are. */
export function movesNowhere(move: Move) {
  const { valueId } = fieldsByName(move.head)['moveIntowarehouse.wholeName'];
  return move.lines.some(line => shelfOf(line, move) === valueId);
}

const conditionIn = ({ head }: Move) => conditionOf(fieldsByName(head).type.value);

/** How much of a row can be moved: what is good, defective or waste of it, by the type of the move. */
export const movable = (move: Move, row: Partly<StockLot>) => row[conditionIn(move).inLot] ?? 0;

export const moveLines =
  (move: () => Move) =>
  (sources: LineSources, isMore: () => boolean): LineSection<RowLine> => ({
    title: '调仓明细',
    ...sources,
    values: {
      ...lotValues,
      'wmsStock.warehouse.wholeName': {
        label: '仓位',
        isLongText: true,
        visible: line => shelfOf(line, move()) !== move().shelfId,
      },
      movable: { label: '可调仓数量', text: ({ wmsStock }) => movable(move(), wmsStock) },
      price: { label: '单价', text: line => `￥${goodsIn(line).salePrice || '0.00'}` },
      ...quantityValues('调仓数量'),
      remarks: { tag: 'textarea', label: '备注', isLongText: true, visible: line => isMore() || line.remarks },
    },
  });

export function moveRecord(move: Move) {
  const { date: moveDate, type, remarks } = recordOf(move.head);
  const { 'moveOuttowarehouse.wholeName': from, 'moveIntowarehouse.wholeName': to } = fieldsByName(move.head);
  const { inLine } = conditionIn(move);
  return {
    id: move.id,
    moveDate,
    outWarehouse: { id: from.warehouseId ?? '' },
    inWarehouse: { id: to.warehouseId ?? '' },
    type,
    remarks,
    wmsMoveStockDetailList: move.lines.map(line => {
      const { id, product, material } = stockRecord(line);
      const isProduct = !!line.product?.id;
      return {
        moveNum: Number(line.num),
        goodNum: '',
        scrapNum: '',
        badNum: '',
        [inLine]: Number(line.num),
        remarks: line.remarks,
        wmsStock: {
          id,
          product: { ...product, id: isProduct ? line.product!.id : '' },
          material: { ...material, id: isProduct ? '' : (line.material?.id ?? '') },
          type: product.type || material.type,
        },
        inPosition: { id: to.valueId ?? '' },
      } satisfies Partly<SavedLine<MovedLine>>;
    }),
  } satisfies Partly<SavedMove>;
}

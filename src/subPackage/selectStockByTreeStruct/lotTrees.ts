/** The documents whose lines lots are chosen for. */
import { getOmContractDetailTreeData, selectListDataByContract } from '@/api/om';
import { getTreeDataByBatch, selectListDataByPurchaseInBatch } from '@/api/wms';
import { bill } from '@/utils/bill';
import type { Failure, Reply } from '@/utils/calls';
import { goodsIn } from '@/utils/goods';
import { openPickerWith } from '@/utils/pickerPages';
import type { ChosenLot, LeafRules, Lot, LotNode } from './lotTree';

interface Wanted {
  /** Of a document that is stored already. */
  billId: string;
  /** Ids of the lines that lots are chosen for. */
  incDetailIds: string;
  /** The ids of the lots that each line takes already. */
  used: Record<string, string[]>;
}

/** Lots for the lines of orders that are delivered. */
interface OrderLots extends Wanted {
  /** Ids of the orders. */
  incIds: string;
  /** The id of the goods of each line. */
  goods: Record<string, string | undefined>;
}

/** Lots of the spare parts that came with the lines of a receipt. */
interface PartLots extends Wanted {
  /** The received batch. */
  wmsPurchaseInId: string;
  /** Ids of the spare parts. */
  assistProductIds: string;
}

export type LotsWanted = OrderLots | PartLots;

/** Offers lots for the lines of a document, which it shows as a tree. */
export const openLotPicker = (wanted: LotsWanted, answered: (chosen: ChosenLot[] | null) => void) =>
  openPickerWith('/subPackage/selectStockByTreeStruct/selectStockByTreeStructList', wanted, answered);

type Loading<Of> = (ok: Reply<{ data?: Of[] }>, fail: Reply<Failure>) => void;

export interface LotTree extends LeafRules {
  title: string;
  loadTree: Loading<LotNode>;
  loadLots: Loading<Lot>;
}

export function lotTreeOf(wanted: LotsWanted): LotTree {
  const { billId: rollBackBillId, incDetailIds, used } = wanted;

  if ('wmsPurchaseInId' in wanted) {
    const { wmsPurchaseInId, assistProductIds } = wanted;
    return {
      title: '辅助商品库存',
      loadTree: (...answers) => getTreeDataByBatch({ incDetailIds, incIds: wmsPurchaseInId }, ...answers),
      loadLots: (...answers) =>
        selectListDataByPurchaseInBatch(
          { rollBackBillId, rollBackBillType: bill.WMS_PURCHASE_CANCEL, incIds: assistProductIds },
          ...answers,
        ),
      // A leaf is a spare part, below the line of its main product.
      fits: (lot, leaf) => goodsIn(lot).id === leaf.id,
      used: ({ parentId }) => used[parentId!] ?? [],
    };
  }

  const { incIds, goods } = wanted;
  return {
    title: '销货库存',
    loadTree: (...answers) => getOmContractDetailTreeData({ incIds, incDetailIds }, ...answers),
    loadLots: (...answers) =>
      selectListDataByContract(
        { rollBackBillId, rollBackBillType: bill.OM_ORDER, includeIds: incDetailIds },
        ...answers,
      ),
    // A leaf is an order line; some lots are kept for one.
    fits: (lot, { id }) => goodsIn(lot).id === goods[id] && (lot.omContractDetailId || id) === id,
    used: ({ id }) => used[id] ?? [],
  };
}

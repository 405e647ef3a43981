/** The documents whose lines lots are chosen for. */
import { getOmContractDetailTreeData, selectListDataByContract } from '@/api/om';
import { getTreeDataByBatch, selectListDataByPurchaseInBatch } from '@/api/wms';
import type { ListCall } from '@/components/TalmUI/list/paging/usePaging';
import type { Query } from '@/platform/address';
import { bill } from '@/utils/bill';
import { goodsIn } from '@/utils/goods';
import type { LeafRules, Lot, LotNode } from './lotTree';

interface LotTree extends LeafRules {
  title: string;
  loadTree: ListCall<LotNode>;
  loadLots: ListCall<Lot>;
}

const readJson = (text = '{}') => JSON.parse(text);

/** By the `billType` in the page's address. */
export function lotTreeOf(query: Query): LotTree {
  const { billType, incIds, incDetailIds, billId: rollBackBillId } = query;
  /** The ids of the lots that each line of the document takes already. */
  const inUse: Record<string, string[]> = readJson(query.detailUseStockObj);

  if (billType === bill.WMS_PURCHASE_CANCEL) {
    const { wmsPurchaseInId, assistProductIds } = query;
    return {
      title: '辅助商品库存',
      loadTree: (_, ...answers) => getTreeDataByBatch({ incDetailIds, incIds: wmsPurchaseInId }, ...answers),
      loadLots: (_, ...answers) =>
        selectListDataByPurchaseInBatch(
          { rollBackBillType: billType, incIds: assistProductIds, rollBackBillId },
          ...answers,
        ),
      // A leaf is a spare part, below the line of its main product.
      fits: (lot, leaf) => goodsIn(lot).id === leaf.id,
      used: ({ parentId }) => inUse[parentId!] ?? [],
    };
  }

  const goodsIds: Record<string, string> = readJson(query.detailGoodsObj);
  return {
    title: '销货库存',
    loadTree: (_, ...answers) => getOmContractDetailTreeData({ incIds, incDetailIds }, ...answers),
    loadLots: (_, ...answers) =>
      selectListDataByContract({ includeIds: incDetailIds, rollBackBillId, rollBackBillType: billType }, ...answers),
    // A leaf is an order line; some lots are kept for one.
    fits: (lot, { id }) => goodsIn(lot).id === goodsIds[id] && (lot.omContractDetailId || id) === id,
    used: ({ id }) => inUse[id] ?? [],
  };
}

/** Lots for the lines of a document: which of them may serve a line, and who gets those that were chosen. */
import { reactive } from 'vue';
import { FOR_ANYBODY } from '@/records/codes';
import type { Partly } from '@/records/fields';
import type { StockLot } from '@/records/stock';
import { goodsOf } from '@/utils/goods';
import { holdsText } from '@/utils/records';

export type Lot = Partly<StockLot> & { id: string };

/** What the user can look for among the lots that came. */
export interface LotSearch {
  /** Kind of stock, by its code. */
  stockAttr: string;
  no: string;
  name: string;
  /** Name of a warehouse, and its id. */
  warehouse: string;
  warehouseId: string;
  /** "0" positive stock, "1" negative stock, "2" none. */
  checkbox: string[];
}

/** A leaf is what lots are chosen for; the nodes above it are what it belongs to. */
export interface LotNode {
  id: string;
  name: string;
  parentId?: string;
  children?: LotNode[];
}

/** What a kind of document says of its leaves. */
export interface LeafRules {
  /** Whether the lot may serve the leaf. */
  fits: (lot: Lot, leaf: LotNode) => boolean;
  /** Ids of the lots that the document takes for the leaf already. */
  used: (leaf: LotNode) => string[];
}

export interface ChosenLot {
  lot: Lot;
  leaf: LotNode;
}

const leavesOf = (node: LotNode): LotNode[] => (node.children?.length ? node.children.flatMap(leavesOf) : [node]);

/** The lots that may serve a node. */
export function offeredTo(node: LotNode, lots: Lot[], { fits, used }: LeafRules) {
  const leaves = leavesOf(node);
  const taken = new Set(leaves.flatMap(used));
  return lots.filter(lot => !taken.has(lot.id) && leaves.some(leaf => fits(lot, leaf)));
}

/** Kinds of stock, by their codes on the search page. */
const kinds: Record<string, (lot: Lot) => unknown> = {
  0: lot => lot.omContractId,
  1: lot => [FOR_ANYBODY, '通用库存'].includes(lot.isCommon ?? ''),
  2: lot => lot.omReturnorderId,
  3: lot => lot.workOrderId,
};

/** Whether a lot is what the user searches for. */
export function isSought(lot: Lot, { no, name, stockAttr, checkbox = [], warehouseId }: Partial<LotSearch>) {
  const goods = goodsOf(lot);
  const num = Number(lot.num);
  const sign = num > 0 ? '0' : num < 0 ? '1' : '2';
  return (
    holdsText(goods.no, no) &&
    holdsText(goods.name, name) &&
    (!stockAttr || !!kinds[stockAttr]!(lot)) &&
    checkbox.includes(sign) &&
    String(lot.warehouseParent?.id ?? '').includes(warehouseId ?? '')
  );
}

/** The lots that were chosen for each leaf. */
export function lotChoice(fits: LeafRules['fits']) {
  const chosen = reactive(new Map<LotNode, Map<string, Lot>>());
  const lotsAt = (leaf: LotNode) => chosen.get(leaf) ?? new Map<string, Lot>();

  return {
    /** What was chosen below a node; a lot that serves several leaves counts once. */
    at: (node: LotNode): Lot[] => [...new Map(leavesOf(node).flatMap(leaf => [...lotsAt(leaf)])).values()],
    /** A node above several leaves gives the lot to the first that it fits, and takes it from all. */
    set(node: LotNode, lot: Lot, isChosen: boolean) {
      const leaves = leavesOf(node);
      const holders = leaves.filter(leaf => lotsAt(leaf).has(lot.id));
      if (!isChosen) return holders.forEach(leaf => lotsAt(leaf).delete(lot.id));
      const leaf = holders[0] ?? leaves.find(each => fits(lot, each));
      if (leaf) chosen.set(leaf, new Map(lotsAt(leaf)).set(lot.id, lot));
    },
    all: (tree: LotNode[]): ChosenLot[] =>
      tree.flatMap(leavesOf).flatMap(leaf => [...lotsAt(leaf).values()].map(lot => ({ lot, leaf }))),
  };
}

/** Goods leave the shelf while somebody counts them: before a count is saved, its stock is read again. */
import { getStockList } from '@/api/lots';
import type { StockLot } from '@/records/stock';
import { bill } from '@/utils/bill';
import type { Reply } from '@/utils/calls';
import { goodsOf, unitOf } from '@/utils/goods';
import type { Count } from './count';
import type { RowLine } from '../../stockRows/rowLines';

/** Gives what lies on the shelf of the lots that are asked for, as far as the server knows them there. */
function readLots(
  shelfId: string,
  ids: Set<string | undefined>,
  ok: (lots: Map<string, StockLot>) => void,
  fail: Reply,
) {
  const lots = new Map<string, StockLot>();
  const query = { searchWarehouse: shelfId, stockNumTypes: '0,1,2', billType: bill.WMS_ADJUST_STOCK, pageSize: 200 };
  const read = (pageNo: number) =>
    getStockList(
      { ...query, pageNo },
      ({ data, lastPage }) => {
        const rows: StockLot[] = data ?? [];
        for (const row of rows) if (ids.has(row.id)) lots.set(row.id, row);
        if (lastPage || !rows.length || lots.size === ids.size) ok(lots);
        else read(pageNo + 1);
      },
      fail,
    );
  read(1);
}

/**
 * The lines take over what is there now. `changed` gets a question that says from what to what, for who has to tell
 * whether his count is from before or after.
 */
export function rereadStock(
  { lines, shelfId }: Count,
  same: () => void,
  changed: (question: string) => void,
  fail: Reply,
) {
  const compare = (lots: Map<string, StockLot>) => {
    const texts = lines.flatMap((line: RowLine) => {
      const { num: now, lockNum } = lots.get(line.wmsStock.id!) ?? {};
      const before = line.wmsStock.num;
      if (now === undefined || Number(now) === Number(before)) return [];
      line.wmsStock = { ...line.wmsStock, num: now, lockNum };
      const { no, name } = goodsOf(line);
      const order = line.wmsStock.omContractNo ? `(${line.wmsStock.omContractNo})` : '';
      return `[${no}]${name}${order}：库存 ${before} → ${now}${unitOf(line)}，盘点 ${line.num}`;
    });
    if (!texts.length) return same();
    // The question stands first: there may be hundreds.
    changed(`盘点期间库存有变化，请核对盘点数量。确定提交吗？\n${texts.join('\n')}`);
  };
  readLots(shelfId, new Set(lines.map(({ wmsStock }) => wmsStock.id)), compare, fail);
}

/** Codes that are scanned into a mark unit. */
import { watch } from 'vue';
import { scanCodeData } from '@/api/barcodes';
import { askFor } from '@/components/TalmUI/form/documentForm/missingField';
import { useCodes } from '@/components/TalmUI/scan/codes';
import { readCode } from '@/platform/scan';
import type { Partly } from '@/records/fields';
import type { Product } from '@/records/goods';
import { putGoods, refuseOrderGoods, type OrderTerms, type OrderUnit } from './contractLines';

export function useContractCodes(order: () => OrderTerms) {
  /** That of the last scan. */
  let scannedFor: OrderUnit;

  const codes = useCodes(code => {
    // Kept for this code, because `scannedFor` moves on with the next scan while the answer may
    // still be under way.
    const unit = scannedFor;
    return {
      send: (...answered) => scanCodeData({ code, customerId: order().customer.id }, ...answered),
      // A returned text is the reason for refusing the code; without one the goods have been
      // added. The unit is looked up again, as it may be deleted before the answer comes.
      count({ wmsProduct: product }: { wmsProduct?: Partly<Product> }) {
        if (!product?.id) return '没有该商品!!!';
        if (!order().units.includes(unit)) return '唛头单元已删除，没有计入';
        const refusal = refuseOrderGoods(product);
        if (refusal) return refusal;
        putGoods(order(), unit, [{ product }]);
      },
    };
  });

  // What still waits was asked for at the prices of the customer before.
  watch(
    () => order().customer.id,
    (_, before) => before && codes.giveUp('客户已更换，没有计入'),
  );

  return {
    codes,
    async scan(unit: OrderUnit) {
      if (!order().customer.id) return askFor('customer.name');
      const code = await readCode().catch(() => '');
      if (!code) return;
      // Set before `take`, since the callback above reads it, and only once a code was read: a
      // failed scan gives '' and ends earlier.
      scannedFor = unit;
      codes.take(code);
    },
  };
}

/*
 * Builds the sample company and checks what its stock, moves and long lists must offer.
 */
import { expect, test } from 'vitest';
import { sampleCompany } from './company';

test('goods lie on several shelves, and moves lead from one to another in the same warehouse', () => {
  const company = sampleCompany(0);
  const [counted] = company.table('wmsAdjustStock').rows.filter(({ why }) => why === '期初库存');
  const goods = counted!.wmsAdjustStockDetailList.map(
    ({ wmsStock }: any) => (wmsStock.product ?? wmsStock.material).id,
  );
  // A Set drops repeated ids, so being smaller than the list means that some goods were counted on
  // more than one line.
  expect(new Set(goods).size).toBeLessThan(goods.length);

  const moved = company.table('wmsMoveStock').rows.flatMap(({ wmsMoveStockDetailList: lines }) => lines);
  // Without a single move the loop below would check nothing and pass.
  expect(moved).not.toHaveLength(0);
  for (const { wmsStock, inPosition } of moved) {
    expect(inPosition.id).not.toBe(wmsStock.warehouse.id);
    expect(inPosition.rootParent.id).toBe(wmsStock.warehouse.rootParent.id);
  }
});

test.each([60, 250])('the lists can be filled up to %i records', rows => {
  expect(sampleCompany(rows).table('wmsProduct').rows.length).toBeGreaterThanOrEqual(rows);
});

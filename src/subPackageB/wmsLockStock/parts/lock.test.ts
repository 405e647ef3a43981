/*
 * Checks that a lock keeps its stored type and lines from opening to saving, and that amounts are
 * measured against the free or the locked stock, depending on the type.
 */
import { expect, test } from 'vitest';
import { lockLine, lockProblem, lockRecord, openLock } from './lock';

const material = { id: 'm', code: 'YL1', name: '胶粒', unitType: { name: '公斤' } };
const stored = {
  id: '1',
  lockType: '解冻单',
  wmsLockDetailStockList: [{ wmsStock: { material }, lockNum: 3, remarks: '留' }],
};

test('a stored unlock stays one, whatever the address says, and keeps its lines', () => {
  expect(lockRecord(openLock(stored, '0'))).toMatchObject({
    lockType: '1',
    type: '1',
    wmsLockDetailStockList: [{ lockNum: 3, unitType: '公斤', remarks: '留', sort: 1 }],
  });
});

/**
 * Locking is held to `num`, so 5 exceeds 2; unlocking is held to `lockNum`, so 5 passes and 7
 * exceeds 6.
 */
const row = { id: 's', material, num: 2, lockNum: 6 };
test.each([
  ['0', 2, undefined],
  ['0', 5, '冻结明细序号为1的 冻结数量 不能大于 可冻结数量！'],
  ['1', 5, undefined],
  ['1', 7, '解冻明细序号为1的 解冻数量 不能大于 可解冻数量！'],
  ['1', '', '解冻明细序号为1的 解冻数量 必须大于零！'],
] as const)('of 2 free and 6 locked ones, type %s takes "%s"', (type, lockNum, text) => {
  expect(lockProblem({ ...openLock({}, type), lines: [lockLine(row, { lockNum })] })?.text).toBe(text);
});

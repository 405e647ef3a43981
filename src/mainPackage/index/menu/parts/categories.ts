/** The sections of the menus, in their order. */
import type { ShortcutType } from '@/utils/shortcuts';

/**
 * Pairs shortcut types with the captions of their sections; the compiler won't notice when a type
 * of `ShortcutType` has no entry here.
 */
export const categories: { type: ShortcutType; caption: string }[] = [
  { type: 'sales', caption: '销售' },
  { type: 'purchase', caption: '采购' },
  { type: 'produce', caption: '生产' },
  { type: 'warehouse', caption: '库存' },
  { type: 'finance', caption: '财务' },
  { type: 'base', caption: '基础' },
  { type: 'statistics', caption: '统计' },
  { type: 'transportation', caption: '运输' },
];

/*
 * Checks that a computed label is worked out again once its dictionary is kept.
 */
import { expect, test } from 'vitest';
import { computed } from 'vue';
import { getTargetDictTypeName, keepDictionary } from './dictionary';

test('a label that was read before its dictionary came follows it', () => {
  const label = computed(() => getTargetDictTypeName('currency', '1'));
  // This read comes first because a computed is lazy: it caches the empty label and starts
  // tracking the arrival.
  expect(label.value).toBe('');
  keepDictionary('currency', [{ text: '人民币', value: '1' }]);
  expect(label.value).toBe('人民币');
});

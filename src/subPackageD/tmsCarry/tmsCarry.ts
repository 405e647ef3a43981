/** Carry orders of three kinds: what their lists, forms and views share. */
import { getDriver } from '@/api/tms';
import type { fieldOf } from '@/components/TalmUI/form/tl_form/types';
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import { isEnded } from '@/records/codes';
import type { PrintParams } from '@/utils/printing';

/** The kinds by their `despatchType`. */
export const PICK_UP = 107;
export const CONTAINER = 108;
export const DELIVERY = 109;

export const formPage = '/subPackageD/tmsCarry/carryListForm';
export const viewPage = '/subPackageD/tmsCarry/carryListRevise';

/** Lists also tell that an order has ended. */
export const listState = auditTag('auditStatus', ({ endauditStatus }) => isEnded(endauditStatus));
export const state = auditTag('auditStatus');

export const printOf = (kind: number): PrintParams => ({
  printUrl: '/tms/tmsCarry/printPreview',
  printType: 'document',
  billType: String(kind),
});

/** A record that is found by typing alone. */
export const found = (apiFunction: typeof getDriver) => ({
  tag: 'searchAndSelect' as const,
  extParams: { apiFunction, noJumpTo: true } satisfies fieldOf<'searchAndSelect'>['extParams'],
});

/** Chosen records travel by their ids alone. */
export const byIds = (record: Record<string, any>) =>
  Object.fromEntries(
    Object.entries(record).map(([name, value]) => [name, value?.id === undefined ? value : { id: value.id }]),
  );

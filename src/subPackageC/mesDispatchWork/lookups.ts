/** Who and what does the work, found by typing alone. */
import { getHrEmployee, getPdmTechnology, getPdmWorkCenter, getWmsEquipmentTable } from '@/api/mes';

/**
 * Has no `name`: the form that spreads the result into a field adds it.
 */
const lookup = (label: string, apiFunction: typeof getHrEmployee) => ({
  label,
  tag: 'searchAndSelect' as const,
  required: true,
  extParams: { apiFunction, noJumpTo: true },
});

export const technology = lookup('工艺', getPdmTechnology);
/**
 * A function, because the caption is up to the form; the dispatch order passes 车间.
 */
export const workshop = (label: string) => lookup(label, getPdmWorkCenter);
export const worker = lookup('报工工人', getHrEmployee);
export const machine = lookup('报工机器', getWmsEquipmentTable);

/** Sample printers, and the names that the user gave them. */
import { bus } from '@/platform/bus';
import { storage } from '@/platform/storage';

export interface SamplePrinter {
  name: string;
  value: string;
  id?: string;
}

const RENAMED = 'changePrinterNameArr';

const paired: SamplePrinter[] = ['1', '2', '3'].map(value => ({ name: `打印机${value}`, value, id: `00${value}` }));
export const unpaired: SamplePrinter[] = ['4', '5', '6'].map(value => ({ name: `打印机${value}`, value }));

/**
 * Anything but a list in storage counts as no renames.
 */
function renamed(): SamplePrinter[] {
  const list = storage.get(RENAMED);
  return Array.isArray(list) ? list : [];
}

/**
 * Laid over the fixed list by id: a printer without a stored name keeps its own. The results are
 * copies, so `paired` itself doesn't change.
 */
export function pairedPrinters() {
  const names = new Map(renamed().map(({ id, name }) => [id, name]));
  return paired.map(printer => ({ ...printer, name: names.get(printer.id) ?? printer.name }));
}

export function rename(printer: SamplePrinter) {
  const list = renamed();
  const known = list.find(({ id }) => id === printer.id);
  if (known) known.name = printer.name;
  else list.push(printer);
  // Stored before the event goes out, so that a listener who calls `pairedPrinters` finds the new
  // name.
  storage.set(RENAMED, list);
  bus.emit('updatePrinter');
}

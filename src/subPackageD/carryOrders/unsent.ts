/** What a driver tells of his orders, until the server has taken it: also when the phone closes the app meanwhile. */
import { storage } from '@/platform/storage';

const KEY = 'unsentSteps';

/** By order, whichever others are ticked with it. */
export function unsentOf<Told>(step: number) {
  const placeOf = (id: string) => `${step}/${id}`;
  const all = () => storage.get<Record<string, Told>>(KEY) ?? {};
  return {
    find: (ids: string[]) => ids.map(id => all()[placeOf(id)]).filter(told => told !== undefined),
    keep: (ids: string[], told: Told) =>
      storage.set(KEY, { ...all(), ...Object.fromEntries(ids.map(id => [placeOf(id), told])) }),
    drop(ids: string[]) {
      const sent = ids.map(placeOf);
      storage.set(KEY, Object.fromEntries(Object.entries(all()).filter(([place]) => !sent.includes(place))));
    },
  };
}

/** App-wide events. */
type Heard = (data: any) => void;

export interface Bus {
  on(event: string, heard: Heard): () => void;
  off(event: string, heard?: Heard): void;
  emit(event: string, data?: unknown): void;
}

function createBus(): Bus {
  const receivers = new Map<string, Set<Heard>>();
  return {
    on(event, heard) {
      if (!receivers.has(event)) receivers.set(event, new Set());
      receivers.get(event)!.add(heard);
      return () => this.off(event, heard);
    },
    off(event, heard) {
      if (heard) receivers.get(event)?.delete(heard);
      else receivers.delete(event);
    },
    emit(event, data) {
      [...(receivers.get(event) ?? [])].forEach(heard => heard(data));
    },
  };
}

/** Events between pages: `updateList`, the answers of pickers without an opener. */
export const bus = createBus();

/** A bus apart, for what the components of open pages tell each other: `resetDateTimeVal`. */
export const $bus = createBus();

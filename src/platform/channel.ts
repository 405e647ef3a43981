/** What a page and the page that it opened tell each other. */
type ChannelEvent =
  | 'handedToPicker'
  | 'tlFormJumpSelectEvent'
  | 'searchStructureEvent'
  | 'dataTableSearchEvent'
  | 'sortStructureEvent'
  | 'moreSortStr'
  | 'key';

/** The line between a page and the page that it opened; each holds one end. */
export interface ChannelEnd {
  emit(event: ChannelEvent, data?: unknown): void;
  on(event: ChannelEvent, heard: (data: any) => void): void;
}

type Heard = (data: unknown) => void;

class End implements ChannelEnd {
  other?: End;
  private heard = new Map<string, Heard[]>();
  private early = new Map<string, unknown[]>();
  private told: [event: string, data: unknown][] = [];

  emit(event: string, data?: unknown) {
    this.other?.receive(event, data);
  }

  on(event: string, heard: Heard) {
    this.heard.set(event, [...(this.heard.get(event) ?? []), heard]);
    // Not at once: the page that listens is still being made.
    if (this.early.has(event)) queueMicrotask(() => this.deliver(event));
  }

  /** Everything is said once more, to the listeners of a page that is made anew. */
  repeat() {
    const told = this.told;
    this.told = [];
    this.heard.clear();
    this.early.clear();
    told.forEach(([event, data]) => this.receive(event, data));
  }

  /** What is said before the page has loaded waits for its listener. */
  private receive(event: string, data: unknown) {
    this.told.push([event, data]);
    if (this.heard.has(event) && !this.early.has(event)) this.say(event, data);
    else this.early.set(event, [...(this.early.get(event) ?? []), data]);
  }

  private deliver(event: string) {
    const waiting = this.early.get(event) ?? [];
    this.early.delete(event);
    waiting.forEach(data => this.say(event, data));
  }

  private say(event: string, data: unknown) {
    this.heard.get(event)?.forEach(heard => heard(data));
  }
}

export interface Channel {
  /** The end of the page that was opened. */
  opener: ChannelEnd & { repeat(): void };
  opened: ChannelEnd;
  close(): void;
}

export function createChannel(): Channel {
  const [opener, opened] = [new End(), new End()];
  opener.other = opened;
  opened.other = opener;
  return {
    opener,
    opened,
    close() {
      opener.other = opened.other = undefined;
    },
  };
}

/** The line between a page and the page that it opened; each holds one end. */
export interface ChannelEnd {
  emit(event: string, data?: unknown): void;
  on(event: string, heard: (data: any) => void): void;
}

type Heard = (data: unknown) => void;

class End implements ChannelEnd {
  other?: End;
  private heard = new Map<string, Heard[]>();
  private early = new Map<string, unknown[]>();

  emit(event: string, data?: unknown) {
    this.other?.receive(event, data);
  }

  on(event: string, heard: Heard) {
    this.heard.set(event, [...(this.heard.get(event) ?? []), heard]);
    const waiting = this.early.get(event) ?? [];
    this.early.delete(event);
    waiting.forEach(heard);
  }

  /** What is said before the page has loaded waits for its listener. */
  private receive(event: string, data: unknown) {
    const heard = this.heard.get(event);
    if (heard) heard.forEach(f => f(data));
    else this.early.set(event, [...(this.early.get(event) ?? []), data]);
  }
}

export interface Channel {
  opener: ChannelEnd;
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

export interface SendRequest {
  value: Uint8Array;
  /** The most bytes that the connection takes in one write. */
  onceLength: number;
  write: (slice: Uint8Array) => Promise<unknown>;
}

export const LONGEST_SLICE = 180;

/** Writes the bytes slice by slice, each after the one before it succeeded. A failed write ends it and is thrown. */
export async function sendDataToDevice({ value, onceLength, write }: SendRequest) {
  const length = Math.max(1, Math.min(LONGEST_SLICE, onceLength));
  for (let at = 0; at < value.length; at += length) await write(value.slice(at, at + length));
}

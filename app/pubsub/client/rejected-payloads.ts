/** The rejected payloads by kind of topic. Kinds are few, so this can't grow. */
const counts = new Map<string, number>();

/** Counts a payload that a parser has rejected. Null stands for a frame that couldn't be read at all. */
export function countRejectedPayload(topic: string | null): void {
  const kind = topic?.split('.', 1)[0] ?? '';
  counts.set(kind, (counts.get(kind) ?? 0) + 1);
}

/**
 * How many payloads the parsers have rejected, by kind of topic. On a shared topic, each parser also counts
 * the messages meant for the others.
 */
export const rejectedPayloadCounts = (): Readonly<Record<string, number>> => Object.fromEntries(counts);

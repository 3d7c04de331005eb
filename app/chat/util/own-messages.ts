import { ExpiringMap, type ExpiringMapOptions } from './expiring-map';

/** Tracks the nonces of own messages in flight, so that the server's copy isn't added as a new line. */
export class VmxChatMessageTracker extends ExpiringMap {
  // No expiry: a request can hang for minutes before it fails.
  private readonly delivered = new ExpiringMap({ maxEntries: 100, ttlMs: Number.POSITIVE_INFINITY });

  constructor(options: Partial<ExpiringMapOptions> = {}) {
    super({ maxEntries: 100, ttlMs: 30_000, ...options });
  }

  /** Records that the server's copy of the message has arrived. */
  markDelivered(nonce: string): void {
    this.remove(nonce);
    this.delivered.add(nonce);
  }

  isDelivered(nonce: string): boolean {
    return this.delivered.has(nonce);
  }
}

/** Names the emotes of a text as the server's "emotes" tag does; null when there are none. */
export function buildLocalEchoEmotesTag(text: string, emoteIds: ReadonlyMap<string, string>): string | null {
  const ranges = new Map<string, string[]>();
  let start = 0;
  for (const word of text.split(/([ \t\r\n]+)/)) {
    const length = [...word].length;
    const id = emoteIds.get(word);
    if (id) ranges.set(id, [...(ranges.get(id) ?? []), `${start}-${start + length - 1}`]);
    start += length;
  }
  return [...ranges].map(([id, at]) => `${id}:${at.join(',')}`).join('/') || null;
}

/**
 * A viewer's text is a command when it begins with "/" or "." and a word. All others are messages, and so is "/me".
 */
export function isActionOrNormalChat(text: string): boolean {
  const command = /^[/.]([a-z0-9]+)/i.exec(text)?.[1];
  return command === undefined || command.toLowerCase() === 'me';
}

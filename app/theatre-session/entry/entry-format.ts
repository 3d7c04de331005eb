import { clock } from '#app/platform';

const LIFETIME_MS = 30_000;

interface EntryFormat {
  channelLogin: string;
  hasPortraitRendition: boolean;
}

let pending: (EntryFormat & { stashedAt: number }) | null = null;

const pendingFor = (channelLogin: string) =>
  pending?.channelLogin === channelLogin.toLowerCase() ? pending : null;

/** Call right before opening a channel, so that the theatre starts with the right rendition. */
export function setPendingTheatreEntryFormat({ channelLogin, hasPortraitRendition }: EntryFormat): void {
  pending = { channelLogin: channelLogin.toLowerCase(), hasPortraitRendition, stashedAt: clock().now() };
}

export function peekTheatreEntryFormat(channelLogin: string): boolean | undefined {
  const format = pendingFor(channelLogin);
  return format && clock().now() - format.stashedAt <= LIFETIME_MS ? format.hasPortraitRendition : undefined;
}

export function clearTheatreEntryFormat(channelLogin: string): void {
  if (pendingFor(channelLogin)) pending = null;
}

export function __resetTheatreEntryFormat(): void {
  pending = null;
}

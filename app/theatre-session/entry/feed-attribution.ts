import { useCallback, useLayoutEffect, useRef, useState } from 'react';

/** The tapped feed item, as the previous screen describes it for analytics. */
export interface FeedAttribution {
  channelLogin: string;
  itemTrackingId?: string | null;
  /** The category's display name. */
  game?: string | null;
  gameId?: string | null;
}

export interface EntryGame {
  game?: string | null;
  gameId?: string | null;
}

let pending: FeedAttribution | null = null;

const pendingFor = (channelLogin: string) =>
  pending?.channelLogin === channelLogin.toLowerCase() ? pending : null;

/** Call right before opening a channel. The theatre consumes the attribution once. */
export function setPendingFeedAttribution(attribution: FeedAttribution): void {
  pending = { ...attribution, channelLogin: attribution.channelLogin.toLowerCase() };
}

export function consumeFeedAttribution(channelLogin: string): string | undefined {
  const attribution = pendingFor(channelLogin);
  if (attribution) pending = null;
  return attribution?.itemTrackingId ?? undefined;
}

export function peekFeedEntryGame(channelLogin: string): EntryGame | undefined {
  const { game, gameId } = pendingFor(channelLogin) ?? {};
  return game || gameId ? { game, gameId } : undefined;
}

export function __resetFeedTheatreAttribution(): void {
  pending = null;
}

/** Gives the tracking id of the feed's item for as long as the viewer watches the channel that it opened. */
export function useFeedItemTrackingId(channelLogin: string, initialTrackingId?: string) {
  const trackingId = useRef(initialTrackingId);
  const [firstChannel] = useState(channelLogin);
  useLayoutEffect(() => {
    const attributed = consumeFeedAttribution(channelLogin);
    if (attributed || channelLogin !== firstChannel) trackingId.current = attributed;
  }, [channelLogin, firstChannel]);
  return useCallback(() => trackingId.current, []);
}

const NO_GAME: EntryGame = {};

/**
 * The category that the viewer came from. Read during render, because `useFeedItemTrackingId` consumes the
 * record right after.
 */
export function useTheatreEntryGame(
  channelLogin: string,
  game?: string | null,
  gameId?: string | null,
): EntryGame {
  const [entry] = useState(() => ({
    channelLogin,
    game: peekFeedEntryGame(channelLogin) ?? { game, gameId },
  }));
  return channelLogin === entry.channelLogin ? entry.game : NO_GAME;
}

import { useEffect, useRef } from 'react';
import { type PlatformServices, type PlatformSession, usePlatformOrNull, whenIdle } from '#app/platform';
import {
  acquirePreloadSession,
  buildPortierRequestContext,
  CORVALE_FLAG,
  cancelPreload,
  FEED_PLAYER_TYPE,
  isStreamVertical,
  type PlaybackAccessToken,
  preloadSource,
  resolveLiveUrlSync,
  type StreamFormat,
  THEATRE_PLAYER_TYPE,
  videoAccessTokenManager,
} from '#app/player';
import { playerModePreference } from '#app/settings';
import { getStorageValue } from '#app/storage';
import { isTabletDevice } from '#app/telemetry';
import { useFeedAutoplayDisabled } from '../focus';
import type { FeedNode, StreamContent } from '../model';
import { preloadAdsMetadata } from './ads-metadata';

type SessionFacts = Pick<PlatformSession, 'appVersion' | 'languageCode'>;

interface Preloadable {
  login: string;
  token: PlaybackAccessToken;
}

function preloadableOf(content: StreamContent | null | undefined): Preloadable | null {
  const { isEncrypted, broadcaster, playbackAccessToken: token } = content ?? {};
  return !isEncrypted && broadcaster?.login && token ? { login: broadcaster.login, token } : null;
}

/** The URL of a stream's playlist. Null when its token is unusable: a preload never fetches one. */
const playlistOf = (
  { login, token }: Preloadable,
  { appVersion, languageCode }: SessionFacts,
  multiformat = true,
): string | null =>
  resolveLiveUrlSync(login, {
    preFetchedToken: token,
    multiformat,
    playSessionId: acquirePreloadSession(login),
    adsMetadata: preloadAdsMetadata(appVersion),
    request: buildPortierRequestContext({ appVersion, language: languageCode, autoplayed: true }),
    playerType: FEED_PLAYER_TYPE,
  });

// A channel is opening: its preload now belongs to the theatre and must outlive the feed's.
let isOpening = false;

function cancelUnlessOpening(): void {
  if (!isOpening) cancelPreload();
}

/** The theatre requests the portrait rendition only when it has a stage for it. */
const willAskForBothFormats = (stream: StreamFormat, { flags, session }: PlatformServices): boolean =>
  isStreamVertical(stream) &&
  session.isLoggedIn &&
  !isTabletDevice() &&
  flags?.getBoolean(CORVALE_FLAG, false) === true;

/**
 * Preloads the channel's video while its theatre renders. Only a player with the same token finds the
 * preload, so the theatre gets the card's token.
 */
export function warmTheatre(content: StreamContent | null | undefined, platform: PlatformServices): void {
  const stream = preloadableOf(content);
  if (!stream) return;
  const key = { type: 'live', channel: stream.login, playerType: THEATRE_PLAYER_TYPE } as const;
  videoAccessTokenManager.seedToken(key, stream.token);
  // Nobody would see the video, and no player would take it over.
  if (getStorageValue(playerModePreference).live === 'chat-only') return;
  const playlist = playlistOf(stream, platform.session, willAskForBothFormats(content ?? {}, platform));
  if (!playlist) return;
  isOpening = true;
  preloadSource(playlist);
}

interface PreloadConditions {
  freeScrollActive: boolean;
  feedVisible: boolean;
}

function usePreloadable(node: FeedNode | null | undefined, conditions: PreloadConditions) {
  const isOff = useFeedAutoplayDisabled();
  const { appVersion, languageCode } = usePlatformOrNull()?.session ?? {};
  const isEligible = conditions.freeScrollActive && conditions.feedVisible && !isOff;
  const stream = isEligible && node?.__typename === 'FeedStream' ? preloadableOf(node.content) : null;
  return { isEligible, login: stream?.login, token: stream?.token, appVersion, languageCode };
}

/** Preloads the first card's video, once, as soon as the card is known. */
export function useFirstCardPreload(node: FeedNode | null | undefined, conditions: PreloadConditions): void {
  const { login, token, appVersion, languageCode } = usePreloadable(node, conditions);
  const isDone = useRef(false);
  useEffect(() => {
    if (isDone.current || !login || !token || !appVersion) return;
    const playlist = playlistOf({ login, token }, { appVersion, languageCode });
    if (!playlist) return;
    isDone.current = true;
    preloadSource(playlist);
  }, [login, token, appVersion, languageCode]);
}

/** Preloads the card after the active one, once the thread is idle. */
export function useNextCardPreload(node: FeedNode | null | undefined, conditions: PreloadConditions): void {
  const { isEligible, login, token, appVersion, languageCode } = usePreloadable(node, conditions);
  useEffect(() => {
    if (!login || !token) return;
    const playlist = playlistOf({ login, token }, { appVersion, languageCode });
    if (!playlist) return;
    return whenIdle(() => {
      // It would replace the preload that the opening theatre is about to adopt.
      if (!isOpening) preloadSource(playlist);
    });
  }, [login, token, appVersion, languageCode]);
  useEffect(() => {
    if (isEligible) isOpening = false;
    else cancelUnlessOpening();
  }, [isEligible]);
  useEffect(() => {
    // Begins to read it, so that `warmTheatre` has it at once.
    getStorageValue(playerModePreference);
    return cancelUnlessOpening;
  }, []);
}

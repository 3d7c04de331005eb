/*
 * Joins a stream's login and token with app and session details into one memoised object for the
 * player.
 */
import { useMemo } from 'react';
import { usePlatformOrNull } from '#app/platform';
import { buildPortierRequestContext, FEED_PLAYER_TYPE, type LiveContent } from '#app/player';
import { useAuth } from '#app/session';
import type { StreamContent } from '../../model';
import { feedStreamAdsMetadata } from '../../preload';

/** A live stream as the player's content, with the token that came with the feed's page. */
export function useLiveContent(stream: StreamContent, login: string, isTapped: boolean): LiveContent {
  // Without a platform both are undefined, and the content is still built.
  const { appVersion, languageCode } = usePlatformOrNull()?.session ?? {};
  const { getToken: getAuthToken } = useAuth();
  const token = stream.playbackAccessToken;
  // Depends on the token rather than the stream, so a refreshed stream object with the same token
  // and login keeps the content's identity.
  return useMemo(
    () => ({
      type: 'live',
      channelLogin: login,
      accessToken: token ?? undefined,
      getAuthToken,
      adsMetadata: feedStreamAdsMetadata(appVersion),
      portierRequest: buildPortierRequestContext({
        appVersion,
        language: languageCode,
        autoplayed: !isTapped,
      }),
      playerType: FEED_PLAYER_TYPE,
    }),
    [login, token, getAuthToken, appVersion, languageCode, isTapped],
  );
}

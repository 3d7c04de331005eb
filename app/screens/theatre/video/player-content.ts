import { useMemo, useState } from 'react';
import { useKeyedState, usePlatform } from '#app/platform';
import {
  areViewsHeld,
  buildPortierRequestContext,
  getAdvertisingId,
  getLimitAdTracking,
  type PlayerContent,
} from '#app/player';
import { CLIENT_APP, useAuth } from '#app/session';
import { useTheatreSelector } from '#app/theatre-session';
import { useVideoAccessToken, type VideoAccessTokenState } from './access-token';

interface TheatrePlayerContentOptions {
  channelLogin: string;
  raidId: string | undefined;
  /** A counter that reloads the stream: a new number fetches a new token. */
  load: number;
  /** Identifies the player's view, as `usePlayerNumber` tells. */
  player: number;
  /** A counter that fetches a new token for the next load, while the stream plays on. */
  tokenRefreshes: number;
  playerType: string;
  /** Whether the channel may have a stream to play. */
  canBegin: boolean;
}

/** True from a reload until its token arrives. The previous token may grant what has since been revoked. */
function useIsTokenStale(token: VideoAccessTokenState, load: number): boolean {
  const [reload, setReload] = useState<{ load: number; previous?: VideoAccessTokenState }>({ load });
  if (reload.load === load) return token === reload.previous;
  setReload({ load, previous: token });
  return true;
}

/** What the theatre's player plays: the stream, or its archive while the viewer rewinds. */
export function useTheatrePlayerContent(options: TheatrePlayerContentOptions) {
  const { channelLogin, raidId, load, player, playerType, canBegin } = options;
  const { appVersion, languageCode: language } = usePlatform().session;
  const { getToken: getAuthToken } = useAuth();
  const token = useVideoAccessToken(channelLogin, undefined, undefined, load + options.tokenRefreshes);
  const isTokenStale = useIsTokenStale(token, load);
  const vodId = useTheatreSelector((state) => state.dvrContent?.vodId);

  // Once started, the player stays mounted: a new token applies to its next load, and it reports the
  // broadcast's end itself.
  const [hasBegun, setHasBegun] = useKeyedState([channelLogin, load], false);
  // Start even on a refused token: the player finds out the reason itself.
  const begins = canBegin && !isTokenStale && (token.status === 'ready' || token.status === 'error');
  if (begins && !hasBegun) setHasBegun(true);
  // A raid changes the channel, not the player.
  const [hasPlayer, setHasPlayer] = useKeyedState(player, false);
  if (begins && !hasPlayer) setHasPlayer(true);
  const next = useMemo<PlayerContent>(
    () => ({ type: 'live', channelLogin, isTokenPending: true }),
    [channelLogin],
  );
  // While Android keeps changes from views, the next broadcast plays in the same one, too.
  const keepsPlayer = hasPlayer && (areViewsHeld() || (canBegin && token.status === 'loading'));

  const accessToken = token.status === 'ready' ? token.token : undefined;
  const content = useMemo<PlayerContent>(
    () =>
      vodId
        ? { type: 'vod', vodId, getAuthToken, playerType }
        : {
            type: 'live',
            channelLogin,
            accessToken,
            getAuthToken,
            portierRequest: buildPortierRequestContext({ appVersion, language, raidId }),
            adsMetadata: {
              appVersion,
              clientApp: CLIENT_APP,
              limitAdTracking: getLimitAdTracking(),
              advertisingId: getAdvertisingId() || undefined,
            },
            playerType,
          },
    [vodId, channelLogin, accessToken, getAuthToken, appVersion, language, raidId, playerType],
  );
  return {
    content: begins || hasBegun ? content : keepsPlayer ? next : null,
    isOffline: token.status === 'offline',
  };
}

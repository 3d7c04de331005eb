import { useApolloClient } from '@apollo/client/react';
import { useEffect, useLayoutEffect, useRef } from 'react';
import { getErrorMessage, useKeyedState, useLatestRef } from '#app/platform';
import {
  type GetAuthToken,
  type PlaybackAccessToken,
  THEATRE_PLAYER_TYPE,
  type TokenKey,
  videoAccessTokenManager,
} from '#app/player';
import { useAuthOptional } from '#app/session';

export type VideoAccessTokenState =
  | { status: 'idle' | 'loading' }
  | { status: 'ready'; token: PlaybackAccessToken }
  /** The service has no token for the channel, because it isn't live. */
  | { status: 'offline' }
  | { status: 'error'; message: string };

interface Held {
  /** The viewer that the token was issued for. */
  viewer: string | null;
  state: VideoAccessTokenState;
}

const LOADING: VideoAccessTokenState = { status: 'loading' };

export const theatreTokenKey = (channel: string): TokenKey => ({
  type: 'live',
  channel,
  playerType: THEATRE_PLAYER_TYPE,
});

/**
 * The channel's playback token, cached or fetched. A new `refreshKey` or viewer fetches a new one; the old
 * one stays until it arrives.
 */
export function useVideoAccessToken(
  channel: string | null | undefined,
  manager = videoAccessTokenManager,
  getAuthToken?: GetAuthToken,
  refreshKey = 0,
): VideoAccessTokenState {
  const client = useApolloClient();
  const viewer = useAuthOptional()?.token ?? null;
  const latestGetAuthToken = useLatestRef(getAuthToken);
  const hasAuthToken = getAuthToken !== undefined;
  const cached = channel ? manager.getCachedToken(theatreTokenKey(channel)) : undefined;
  const initial: VideoAccessTokenState = cached
    ? { status: 'ready', token: cached }
    : { status: channel ? 'loading' : 'idle' };
  // Ignore another viewer's token, even before the cache has dropped it.
  const [held, setHeld] = useKeyedState<Held>(channel, { viewer, state: initial });

  const seen = useRef({ refreshKey, viewer });
  // Before any effect fetches a token: the requests of one render are shared.
  useLayoutEffect(() => {
    const isStale = seen.current.refreshKey !== refreshKey || seen.current.viewer !== viewer;
    seen.current = { refreshKey, viewer };
    if (channel && isStale) manager.invalidate(theatreTokenKey(channel));
  }, [channel, manager, refreshKey, viewer]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: whether there is a getter counts, not which one
  useEffect(() => {
    if (!channel) return;
    const key = theatreTokenKey(channel);
    const known = manager.getCachedToken(key);
    if (known) {
      // A request that a closed theatre has left may have ended since this render.
      setHeld((before) =>
        before.state.status === 'ready' && before.state.token === known
          ? before
          : { viewer, state: { status: 'ready', token: known } },
      );
      return;
    }
    // Unlike an old token, an old "offline" isn't kept: the same response again must count as a change.
    setHeld((before) => (before.state.status === 'offline' ? { viewer, state: LOADING } : before));
    let isWanted = true;
    const settle = (next: VideoAccessTokenState) => {
      if (isWanted) setHeld({ viewer, state: next });
    };
    manager.fetchToken(client, key, latestGetAuthToken.current).then(
      (token) => settle(token ? { status: 'ready', token } : { status: 'offline' }),
      (error: unknown) => settle({ status: 'error', message: getErrorMessage(error) }),
    );
    return () => {
      isWanted = false;
    };
  }, [channel, client, manager, hasAuthToken, refreshKey, viewer, setHeld]);

  return held.viewer === viewer || !channel ? held.state : LOADING;
}

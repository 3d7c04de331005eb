import type { ApolloClient } from '@apollo/client';
import { graphql, UNBATCHED } from '#app/graphql';
import { type GetAuthToken, getVATPlatform, isUsableToken, type PlaybackAccessToken } from './access-token';
import { LiveUnavailableError } from './live';

export interface TokenKey {
  type: 'live';
  /** The channel's login, spelled as the caller has it. */
  channel: string;
  playerType: string;
}

export const PREFETCH_PLAYBACK_ACCESS_TOKEN_QUERY = graphql(`
  query PrefetchPlaybackAccessToken($login: String!, $playerType: String!, $platform: String!) {
    streamPlaybackAccessToken(
      channelName: $login
      params: { platform: $platform, playerBackend: "mediaplayer", playerType: $playerType }
    ) {
      value
      signature
      expiresAt
      authorization {
        isForbidden
        forbiddenReasonCode
      }
    }
  }
`);

/** The identity that tokens are cached for. */
export const readerIdentity = (isLoggedIn: boolean, userId?: string | null): string =>
  isLoggedIn ? `viewer:${userId ?? ''}` : 'anonymous';

const ANONYMOUS = readerIdentity(false);
const UNNAMED = readerIdentity(true);

const idOf = ({ type, channel, playerType }: TokenKey) => [type, channel.toLowerCase(), playerType].join(':');

export function createVideoAccessTokenManager() {
  // Holds one identity's tokens; they are dropped when the identity changes.
  const tokens = new Map<string, PlaybackAccessToken>();
  // A request leaves once its token is out of date: nobody joins it any more, and its late response isn't cached.
  const requests = new Map<string, Promise<PlaybackAccessToken | null>>();
  let identity = ANONYMOUS;

  async function request(client: ApolloClient, key: TokenKey, getAuthToken?: GetAuthToken) {
    const authToken = await getAuthToken?.();
    const { data } = await client.query({
      query: PREFETCH_PLAYBACK_ACCESS_TOKEN_QUERY,
      variables: { login: key.channel, playerType: key.playerType, platform: getVATPlatform() },
      fetchPolicy: 'no-cache',
      context: {
        ...UNBATCHED,
        // The client would join a request that is out of date.
        queryDeduplication: false,
        ...(authToken && { headers: { Authorization: `OAuth ${authToken}` } }),
      },
    });
    const token = data?.streamPlaybackAccessToken;
    if (!token) return null;
    if (token.authorization?.isForbidden) {
      const reason = token.authorization.forbiddenReasonCode ?? 'unknown';
      throw new LiveUnavailableError({ message: 'Live channel not playable', reason });
    }
    return token;
  }

  return {
    getCachedToken(key: TokenKey): PlaybackAccessToken | undefined {
      const token = tokens.get(idOf(key));
      return isUsableToken(token) ? token : undefined;
    },

    /**
     * Fetches a token; null when the channel is offline. Rejects when the request fails or the channel is forbidden.
     */
    fetchToken(
      client: ApolloClient,
      key: TokenKey,
      getAuthToken?: GetAuthToken,
    ): Promise<PlaybackAccessToken | null> {
      const id = idOf(key);
      const running = requests.get(id);
      if (running) return running;
      const isCurrent = () => requests.get(id) === started;
      const started = request(client, key, getAuthToken)
        .then((token) => {
          if (token && isCurrent()) tokens.set(id, token);
          return token;
        })
        .finally(() => {
          if (isCurrent()) requests.delete(id);
        });
      requests.set(id, started);
      return started;
    },

    /**
     * Caches a token that came with other data, such as a feed card's. A player finds the preloaded playlist
     * only with the same token.
     */
    seedToken(key: TokenKey, token: PlaybackAccessToken | null | undefined): void {
      if (isUsableToken(token)) tokens.set(idOf(key), token);
    },

    /** Makes the next `fetchToken` ask the service, also while an older request is on its way. */
    invalidate(key: TokenKey): void {
      tokens.delete(idOf(key));
      requests.delete(idOf(key));
    },

    /** Drops all tokens but those of this identity. A viewer whom the service has just named keeps theirs. */
    dropTokensNotFor(next: string): void {
      const isSameViewer = next === identity || (identity === UNNAMED && next !== ANONYMOUS);
      identity = next;
      if (isSameViewer) return;
      tokens.clear();
      requests.clear();
    },
  };
}

export type VideoAccessTokenManager = ReturnType<typeof createVideoAccessTokenManager>;

/** The app's shared token cache. */
export const videoAccessTokenManager = createVideoAccessTokenManager();

import { useQuery } from '@apollo/client/react';
import { graphql, UNBATCHED } from '#app/graphql';
import { FEED_PLAYER_TYPE, getVATPlatform, type PlaybackAccessToken } from '#app/player';
import { useIsViewersAnswer, useMayPlayUnasked } from '../content-gates';

// With the token, so that the video doesn't wait for a second request.
const LIVE_PREVIEW_GATE_QUERY = graphql(`
  query LivePreviewGate($login: String!, $platform: String!, $playerType: String!) {
    user(login: $login) {
      id
      adProperties {
        requiredAge
      }
      stream {
        id
        playbackAccessToken(
          params: { platform: $platform, playerBackend: "mediaplayer", playerType: $playerType }
        ) {
          value
          signature
          authorization {
            isForbidden
            forbiddenReasonCode
          }
        }
        ...StreamContentLabels
      }
    }
  }
`);

/**
 * The token of a channel's stream, if that may play as a preview for this viewer. Each preview asks for itself: the lists that show
 * one can be minutes old, and a part of them that failed would pass for "no gate".
 */
export function usePreviewToken(login: string): PlaybackAccessToken | null {
  const { data, error } = useQuery(LIVE_PREVIEW_GATE_QUERY, {
    variables: { login, platform: getVATPlatform(), playerType: FEED_PLAYER_TYPE },
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
    context: UNBATCHED,
  });
  const channel = error ? null : data?.user;
  const isViewersAnswer = useIsViewersAnswer(channel);
  const mayPlay = useMayPlayUnasked({
    channelLogin: login,
    requiredAge: channel?.adProperties?.requiredAge,
    labels: channel?.stream?.contentClassificationLabels,
    policy: channel?.stream?.contentClassificationLabelPolicyProperties,
  });
  const token = channel?.stream?.playbackAccessToken;
  return token && !token.authorization?.isForbidden && isViewersAnswer && mayPlay ? token : null;
}

import { useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import { useIsViewersAnswer, useMayPlayUnasked } from '../content-gates';

const LIVE_PREVIEW_GATE_QUERY = graphql(`
  query LivePreviewGate($login: String!) {
    user(login: $login) {
      id
      adProperties {
        requiredAge
      }
      stream {
        id
        ...StreamContentLabels
      }
    }
  }
`);

/**
 * Whether a channel's stream may play as a preview for this viewer. Each preview asks for itself: the lists that show one can be
 * minutes old, and a part of them that failed would pass for "no gate".
 */
export function useMayPreview(login: string): boolean {
  const { data, error } = useQuery(LIVE_PREVIEW_GATE_QUERY, {
    variables: { login },
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
  });
  const channel = error ? null : data?.user;
  const isViewersAnswer = useIsViewersAnswer(channel);
  const mayPlay = useMayPlayUnasked({
    channelLogin: login,
    requiredAge: channel?.adProperties?.requiredAge,
    labels: channel?.stream?.contentClassificationLabels,
    policy: channel?.stream?.contentClassificationLabelPolicyProperties,
  });
  return Boolean(channel?.stream) && isViewersAnswer && mayPlay === true;
}

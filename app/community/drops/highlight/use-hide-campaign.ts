/*
 * Hides a campaign for the viewer through a mutation and shows the result in the cache before the
 * server answers. The same cache write serves both the early display and the confirmed answer, so
 * the two can't differ.
 */
import type { ApolloCache } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { useSnackbar } from '#app/components';
import { graphql, showInCache } from '#app/graphql';
import { isFailure, saveLatest } from '#app/platform';
import { messages } from './texts';

const SET_DROPS_COMMUNITY_HIGHLIGHT_TO_HIDDEN_MUTATION = graphql(`
  mutation SetDropsCommunityHighlightToHidden($input: SetDropsCommunityHighlightToHiddenInput!) {
    setDropsCommunityHighlightToHidden(input: $input) { isHidden }
  }
`);

/** Returns a function that hides a campaign's card for good. The card leaves at once, and returns on a failure. */
export function useHideCampaign(campaignID: string): () => Promise<void> {
  const client = useApolloClient();
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();

  // Apollo's modify runs the function just for a field that the cached campaign already has. A
  // query must have read hasViewerDismissedHighlight before, or nothing changes.
  function write(cache: ApolloCache): void {
    cache.modify({
      id: cache.identify({ __typename: 'DropsCampaign', id: campaignID }),
      fields: { hasViewerDismissedHighlight: () => true },
    });
  }
  return async () => {
    // The subject contains the campaign's id, which keeps the saves of different campaigns apart.
    const outcome = await saveLatest({
      subject: `hide-campaign/${campaignID}`,
      value: true,
      show: () => showInCache(client, write),
      async send() {
        const { data } = await client.mutate({
          mutation: SET_DROPS_COMMUNITY_HIGHLIGHT_TO_HIDDEN_MUTATION,
          variables: { input: { campaignID } },
          update: (cache, { data }) => data?.setDropsCommunityHighlightToHidden?.isHidden && write(cache),
        });
        // An answer that doesn't confirm isHidden gives null, and the update above has then left
        // the cache as it was.
        return data?.setDropsCommunityHighlightToHidden?.isHidden ? {} : null;
      },
    });
    if (isFailure(outcome))
      addSnackbar({ type: 'error', message: formatMessage(messages.hideFailed), fullWidth: true });
  };
}

import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { useSnackbar } from '#app/components';
import { graphql } from '#app/graphql';
import { messages } from './texts';

const SET_DROPS_COMMUNITY_HIGHLIGHT_TO_HIDDEN_MUTATION = graphql(`
  mutation SetDropsCommunityHighlightToHidden($input: SetDropsCommunityHighlightToHiddenInput!) {
    setDropsCommunityHighlightToHidden(input: $input) { isHidden }
  }
`);

const HIDDEN = {
  setDropsCommunityHighlightToHidden: {
    __typename: 'SetDropsCommunityHighlightToHiddenPayload',
    isHidden: true,
  },
};

/** Returns a function that hides a campaign's card for good. The card leaves at once, and returns on a failure. */
export function useHideCampaign(campaignID: string): () => Promise<void> {
  const client = useApolloClient();
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  return async () => {
    const response = await client
      .mutate({
        mutation: SET_DROPS_COMMUNITY_HIGHLIGHT_TO_HIDDEN_MUTATION,
        variables: { input: { campaignID } },
        optimisticResponse: HIDDEN,
        update(cache, { data }) {
          if (!data?.setDropsCommunityHighlightToHidden?.isHidden) return;
          cache.modify({
            id: cache.identify({ __typename: 'DropsCampaign', id: campaignID }),
            fields: { hasViewerDismissedHighlight: () => true },
          });
        },
      })
      .catch(() => null);
    if (response?.data?.setDropsCommunityHighlightToHidden?.isHidden) return;
    addSnackbar({ type: 'error', message: formatMessage(messages.hideFailed), fullWidth: true });
  };
}

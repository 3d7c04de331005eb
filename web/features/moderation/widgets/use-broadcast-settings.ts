/*
 * Reads a channel's broadcast settings and saves edits to them. The query and the mutation spread
 * the same fragment, so a successful save returns the fields that the page shows. `useAutosave`
 * runs the mutation and gets the query's `refetch` and an error text besides.
 */
import { useMutation, useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import { formatMessage } from '#web/platform';
import { useAutosave } from '../page-states';

// Registered by name alone: both documents below spread it, so the result needs no variable. The
// ids let Apollo's cache match a mutation's answer to the objects it already holds.
graphql(`
  fragment PortalBroadcastSettings on User {
    id
    broadcastSettings {
      id
      language
      costreamingAllowlist {
        id
        login
        displayName
        profileImageURL(width: 70)
      }
    }
  }
`);

const SETTINGS_QUERY = graphql(`
  query PortalBroadcastSettings($channelID: ID!) {
    user(id: $channelID) {
      ...PortalBroadcastSettings
    }
  }
`);

const EDIT_MUTATION = graphql(`
  mutation PortalEditBroadcastSettings($input: EditBroadcastSettingsInput!) {
    editBroadcastSettings(input: $input) {
      channel {
        ...PortalBroadcastSettings
      }
      error {
        code
      }
    }
  }
`);

interface Edit {
  language: string;
  allowCostreamerID: string;
  removeCostreamerID: string;
}

/** A channel's language and allow list. `change` saves an edit; `unsaved` holds what is still on its way. */
export function useBroadcastSettings(channelID: string) {
  const query = useQuery(SETTINGS_QUERY, { variables: { channelID } });
  const [mutate] = useMutation(EDIT_MUTATION);
  const { unsaved, change } = useAutosave<Edit>(
    async (edit) => {
      const { data } = await mutate({ variables: { input: { channelID, ...edit } } });
      // A refusal can arrive as a normal response with an `error` code, so success is judged by
      // the returned channel. A null result counts as a failure, too.
      return Boolean(data?.editBroadcastSettings?.channel);
    },
    query.refetch,
    formatMessage('The change could not be saved.', { _: 'BroadcastWidget' }),
  );
  return { query, settings: query.data?.user?.broadcastSettings, unsaved, change };
}

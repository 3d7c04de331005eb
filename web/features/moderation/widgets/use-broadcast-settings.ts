import { useMutation, useQuery } from '@apollo/client/react';
import { useRef, useState } from 'react';
import { graphql } from '#app/graphql';
import { noop } from '#app/platform';
import { formatMessage } from '#web/platform';
import { showFailure } from '../page-states';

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
  language?: string;
  allowCostreamerID?: string;
  removeCostreamerID?: string;
}

/** A channel's language and allow list. `save` sends the edits one after the other, and reports its own failure. */
export function useBroadcastSettings(channelID: string) {
  const query = useQuery(SETTINGS_QUERY, { variables: { channelID } });
  const [mutate] = useMutation(EDIT_MUTATION);
  const lastSave = useRef(Promise.resolve());
  const [unsaved, setUnsaved] = useState(0);

  async function send(edit: Edit): Promise<void> {
    const result = await mutate({ variables: { input: { channelID, ...edit } } }).catch(() => null);
    if (result?.data?.editBroadcastSettings?.channel) return;
    showFailure(formatMessage('The change could not be saved.', { _: 'BroadcastWidget' }));
    // The change may have been made although its response was lost.
    await query.refetch().catch(noop);
  }

  function save(edit: Edit): Promise<void> {
    setUnsaved((count) => count + 1);
    lastSave.current = lastSave.current
      .then(() => send(edit))
      .finally(() => setUnsaved((count) => count - 1));
    return lastSave.current;
  }

  return { query, settings: query.data?.user?.broadcastSettings, save, isSaving: unsaved > 0 };
}

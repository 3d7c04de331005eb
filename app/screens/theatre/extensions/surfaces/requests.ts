import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { useSnackbar } from '#app/components';
import { isFollowing } from '#app/follow';
import { useFollowChannelAction, useFollowTracker } from '#app/follow/button';
import { graphql } from '#app/graphql';
import { isFailure, noop, saveLatest } from '#app/platform';
import type { IdentityChange } from '../bridge';
import { authTokenOf } from '../installed';
import { messages } from './messages';

const EXTENSION_FOLLOW_TARGET_QUERY = graphql(`
  query ExtensionFollowTarget($login: String!) {
    user(login: $login) {
      id
      displayName
      stream { id }
      self { follower { followedAt } }
    }
  }
`);

const SET_EXTENSION_IDENTITY_LINK_MUTATION = graphql(`
  mutation SetExtensionIdentityLink($input: SetExtensionIdentityLinkInput!) {
    setExtensionIdentityLink(input: $input) {
      installedExtension {
        id
        token { jwt }
        tovanToken { jwt }
      }
    }
  }
`);

/** Returns a function that follows a channel by its login, and resolves with whether the viewer follows it. */
export function useFollowByLogin(): (login: string) => Promise<boolean> {
  const client = useApolloClient();
  const follow = useFollowChannelAction();
  const track = useFollowTracker();
  const { addSnackbar } = useSnackbar();
  const { formatMessage } = useIntl();
  return async (login) => {
    const target = await client
      .query({ query: EXTENSION_FOLLOW_TARGET_QUERY, variables: { login }, fetchPolicy: 'no-cache' })
      .then(({ data }) => data?.user, noop);
    if (!target) {
      addSnackbar({ type: 'error', message: formatMessage(messages.followFailed) });
      return false;
    }
    // Following again would reset the viewer's notification level.
    if (isFollowing(target)) return true;
    const facts = {
      channelId: target.id,
      channelLogin: login,
      isLive: Boolean(target.stream),
      source: 'extension',
    };
    track('follow_attempt', facts);
    const { status } = await follow({
      channelId: target.id,
      channelDisplayName: target.displayName,
    });
    if (status === 'followed') track('follow', facts);
    return status === 'followed';
  };
}

/** Returns a function that shares the viewer's identity with an extension, or stops. Null after a failure. */
export function useSetIdentityLink() {
  const client = useApolloClient();
  const { addSnackbar } = useSnackbar();
  const { formatMessage } = useIntl();
  return async (installationID: string, isLinked: boolean): Promise<IdentityChange | null> => {
    const outcome = await saveLatest({
      subject: `extension-identity/${installationID}`,
      value: isLinked,
      async send() {
        const { data } = await client.mutate({
          mutation: SET_EXTENSION_IDENTITY_LINK_MUTATION,
          variables: { input: { installationID, isLinked } },
        });
        const entry = data?.setExtensionIdentityLink?.installedExtension;
        return entry ? { entry, error: null } : null;
      },
    });
    if (outcome.status === 'done' && outcome.payload)
      return { isLinked, token: authTokenOf(outcome.payload.entry) };
    if (isFailure(outcome)) addSnackbar({ type: 'error', message: formatMessage(messages.linkFailed) });
    return null;
  };
}

import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { defineMessages, formatDuration } from '#app/components';
import { graphql } from '#app/graphql';
import { ofCode } from '#app/moderation/operations';
import { clock, formatDisplayName, isFailure, saveLatest, toPhoneTime } from '#app/platform';
import { normalizeLogin } from '../grammar';
import { noSuchUser, resolveChatUser } from './user-lookup';

export const SEARCH_DISPLAYNAME_QUERY = graphql(`
  query Shoutout_SearchDisplayname($query: String!) {
    searchUsers(userQuery: $query, first: 1) {
      edges {
        node {
          id
          displayName
          login
        }
      }
    }
  }
`);

export const CREATE_SHOUTOUT_MUTATION = graphql(`
  mutation Shoutout_CreateShoutout($input: CreateShoutoutInput!) {
    createShoutout(input: $input) {
      error
      cooldownEndsAt
    }
  }
`);

const messages = defineMessages({
  coolingDown: {
    id: 'ShoutoutCommand.coolingDown',
    defaultMessage: 'You can give the next shoutout in {duration}.',
  },
  forbidden: {
    id: 'ShoutoutCommand.forbidden',
    defaultMessage: "You don''t have permission to give shoutouts in this channel.",
  },
  running: {
    id: 'ShoutoutCommand.running',
    defaultMessage: 'Another shoutout is still running. Try again in a moment.',
  },
  tooMany: {
    id: 'ShoutoutCommand.tooMany',
    defaultMessage: 'This channel has given too many shoutouts. Try again later.',
  },
  invalidTarget: { id: 'ShoutoutCommand.invalidTarget', defaultMessage: "{name} can''t receive a shoutout." },
  ownChannel: {
    id: 'ShoutoutCommand.ownChannel',
    defaultMessage: "A channel can''t give itself a shoutout.",
  },
  offline: {
    id: 'ShoutoutCommand.offline',
    defaultMessage: 'You can only give shoutouts during live streams.',
  },
  failed: { id: 'ShoutoutCommand.failed', defaultMessage: 'Unable to give a shoutout. Please try again.' },
});

const REFUSALS = {
  PERMISSION_DENIED: messages.forbidden,
  ALREADY_SHOUTING_OUT: messages.running,
  MAX_SHOUTOUTS_REACHED: messages.tooMany,
  INVALID_TARGET_CHANNEL: messages.invalidTarget,
  CANNOT_SHOUTOUT_BROADCASTER: messages.ownChannel,
  OFFLINE_BROADCASTER: messages.offline,
};

export function useShoutoutCommand({ channelID }: { channelID?: string }) {
  const intl = useIntl();
  const { formatMessage } = intl;
  const client = useApolloClient();

  /** Null if nobody has that name, undefined if the search fails. */
  async function searchUser(query: string) {
    const result = await client
      .query({ query: SEARCH_DISPLAYNAME_QUERY, variables: { query } })
      .catch(() => null);
    if (!result) return undefined;
    const found = result.data?.searchUsers?.edges?.[0]?.node;
    // The search also returns similar names, and a typo must not promote a stranger.
    return found && [found.login, found.displayName?.toLowerCase()].includes(query) ? found : null;
  }

  /** Takes a login or a display name. A success has no notice: chat shows the shoutout itself. */
  async function handleShoutout(typed: string): Promise<string | null> {
    const query = normalizeLogin(typed);
    if (!query) return formatMessage(noSuchUser);
    // The search's first result can be a popular channel whose name only begins like that.
    const target = (await resolveChatUser(client, query)) ?? (await searchUser(query));
    if (!channelID || target === undefined) return formatMessage(messages.failed);
    if (!target) return formatMessage(noSuchUser);

    const variables = { input: { channelID, targetUserID: target.id } };
    const outcome = await saveLatest({
      subject: `shoutout/${channelID}`,
      value: target.id,
      async send() {
        const { data } = await client.mutate({ mutation: CREATE_SHOUTOUT_MUTATION, variables });
        return data?.createShoutout;
      },
      unchangedCode: 'ALREADY_SHOUTING_OUT',
    });
    if (!isFailure(outcome)) return null;
    if (outcome.status === 'unknown') return formatMessage(messages.failed);
    const { payload } = outcome;
    const name = formatDisplayName(target.login, target.displayName);
    const endsAtMs = toPhoneTime(Date.parse(payload.cooldownEndsAt ?? ''));
    const secondsLeft = Math.ceil((endsAtMs - clock().now()) / 1000);
    return secondsLeft > 0
      ? formatMessage(messages.coolingDown, { duration: formatDuration(intl, secondsLeft) })
      : formatMessage(ofCode(REFUSALS, payload.error) ?? messages.failed, { name });
  }
  return { handleShoutout };
}

/*
 * Starts and stops co-streaming for the open channel. Starting resolves the typed login to a
 * channel id, while stopping asks the service which co-stream the channel is in, as that command
 * names nobody. Both then save through `saveLatest` under the same subject and word the outcome
 * with the same refusals. Checks that need no mutation, such as a channel naming itself, are
 * answered before one is sent.
 */
import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { graphql } from '#app/graphql';
import { ofCode } from '#app/moderation/operations';
import { isFailure, saveLatest } from '#app/platform';
import { noSuchUser } from './user-lookup';

export const CHAT_COMMAND_COSTREAM_RESOLVE_CHANNEL_QUERY = graphql(`
  query ChatCommand_CostreamResolveChannel($login: String!) {
    user(login: $login) {
      id
    }
  }
`);

/**
 * `role` is that of the channel asked about, and `organizer` is whoever runs the co-stream; they
 * can be the same channel.
 */
export const CHAT_COMMAND_ACTIVE_COSTREAM_QUERY = graphql(`
  query ChatCommand_ActiveCostream($channelLogin: String!) {
    user(login: $channelLogin) {
      id
      activeCostreamDetails {
        role
        organizer {
          id
          login
        }
      }
    }
  }
`);

export const CHAT_COMMAND_START_COSTREAMING_MUTATION = graphql(`
  mutation ChatCommand_StartCostreaming($costreamerID: ID!, $organizerID: ID!) {
    startCostreaming(input: { costreamerID: $costreamerID, organizerID: $organizerID }) {
      costreamerStatus
      error
    }
  }
`);

export const CHAT_COMMAND_STOP_COSTREAMING_MUTATION = graphql(`
  mutation ChatCommand_StopCostreaming($costreamerID: ID!, $organizerID: ID!) {
    stopCostreaming(input: { costreamerID: $costreamerID, organizerID: $organizerID }) {
      costreamerStatus
      error
    }
  }
`);

/**
 * An apostrophe is doubled in ICU message syntax, where a single one can start quoted text:
 * "can''t" is shown as "can't".
 */
const messages = defineMessages({
  started: { id: 'CostreamCommand.started', defaultMessage: 'This channel is now co-streaming {login}.' },
  stopped: {
    id: 'CostreamCommand.stopped',
    defaultMessage: 'This channel is no longer co-streaming {login}.',
  },
  ownChannel: { id: 'CostreamCommand.ownChannel', defaultMessage: "A channel can''t co-stream itself." },
  isOrganizer: {
    id: 'CostreamCommand.isOrganizer',
    defaultMessage: 'This channel organizes the co-stream, which ends with its stream.',
  },
  notCostreaming: {
    id: 'CostreamCommand.notCostreaming',
    defaultMessage: 'This channel is not co-streaming.',
  },
  alreadyCostreaming: {
    id: 'CostreamCommand.alreadyCostreaming',
    defaultMessage: 'This channel is already in a co-stream.',
  },
  notOrganizing: {
    id: 'CostreamCommand.notOrganizing',
    defaultMessage: '{login} is not organizing a co-stream right now.',
  },
  offline: {
    id: 'CostreamCommand.offline',
    defaultMessage: 'You can only co-stream while this channel is live.',
  },
  forbidden: {
    id: 'CostreamCommand.forbidden',
    defaultMessage: "You don''t have permission to manage co-streams for this channel.",
  },
  failed: {
    id: 'CostreamCommand.failed',
    defaultMessage: 'Unable to update the co-stream. Please try again.',
  },
});

const REFUSALS = {
  PERMISSION_DENIED: messages.forbidden,
  ALREADY_COSTREAMING: messages.alreadyCostreaming,
  NOT_COSTREAMING: messages.notCostreaming,
  NOT_AN_ORGANIZER: messages.notOrganizing,
  COSTREAMER_OFFLINE: messages.offline,
};

/**
 * Accepts an undefined code too, for a failure that came without one; it gets the general message.
 */
const refusalOf = (code: string | undefined) => ofCode(REFUSALS, code) ?? messages.failed;

/** Joins the open channel to another channel's co-stream, or takes it out again. */
export function useCostreamCommands({
  channelID,
  channelLogin,
}: {
  /**
   * Without it there is no channel to act for, and both handlers answer with `failed`.
   */
  channelID?: string;
  channelLogin: string;
}) {
  const { formatMessage } = useIntl();
  const client = useApolloClient();

  async function handleCostream(login: string): Promise<string | null> {
    // The `catch` turns a failed query into null, so that the handler still resolves with a
    // notice.
    const result = await client
      .query({ query: CHAT_COMMAND_COSTREAM_RESOLVE_CHANNEL_QUERY, variables: { login } })
      .catch(() => null);
    // A null result means that the query failed. One that was answered without a user is a wrong
    // name, which the next check reports.
    if (!channelID || !result) return formatMessage(messages.failed);
    const organizerID = result.data?.user?.id;
    if (!organizerID) return formatMessage(noSuchUser);
    // Compares ids, since `channelLogin` may be written in another case than the typed name.
    if (organizerID === channelID) return formatMessage(messages.ownChannel);
    const variables = { costreamerID: channelID, organizerID };
    // Shares its subject with `handleCostreamEnd`, so a start and a stop are two values of one
    // setting: the organizer's id, or null for no co-stream. With separate subjects, neither could
    // replace the other.
    const outcome = await saveLatest({
      subject: `costream/${channelID}`,
      value: organizerID,
      async send() {
        const { data } = await client.mutate({
          mutation: CHAT_COMMAND_START_COSTREAMING_MUTATION,
          variables,
        });
        return data?.startCostreaming;
      },
      unchangedCode: 'ALREADY_COSTREAMING',
    });
    // A replaced request leaves the talking to the later one, and a declined one has nothing to
    // report.
    if (outcome.status === 'replaced' || outcome.status === 'declined') return null;
    // `login` is passed whichever message is picked; those without the placeholder ignore it.
    return formatMessage(isFailure(outcome) ? refusalOf(outcome.code) : messages.started, { login });
  }

  async function handleCostreamEnd(): Promise<string | null> {
    // Bypasses the cache, because a co-stream can start or end elsewhere, and a stale organizer
    // would end up in the mutation.
    const result = await client
      .query({
        query: CHAT_COMMAND_ACTIVE_COSTREAM_QUERY,
        variables: { channelLogin },
        fetchPolicy: 'network-only',
      })
      .catch(() => null);
    if (!channelID || !result) return formatMessage(messages.failed);
    // The empty object covers a missing user as well as a channel without a co-stream; both leave
    // `organizer` undefined and read as not co-streaming.
    const { role, organizer } = result.data?.user?.activeCostreamDetails ?? {};
    if (!organizer) return formatMessage(messages.notCostreaming);
    // An organizer can't leave its own co-stream, so this returns before the mutation, which would
    // otherwise name the channel as both costreamer and organizer.
    if (role === 'ORGANIZER') return formatMessage(messages.isOrganizer);
    const variables = { costreamerID: channelID, organizerID: organizer.id };
    const outcome = await saveLatest({
      subject: `costream/${channelID}`,
      value: null,
      async send() {
        const { data } = await client.mutate({ mutation: CHAT_COMMAND_STOP_COSTREAMING_MUTATION, variables });
        return data?.stopCostreaming;
      },
      unchangedCode: 'NOT_COSTREAMING',
    });
    if (outcome.status === 'replaced' || outcome.status === 'declined') return null;
    const notice = isFailure(outcome) ? refusalOf(outcome.code) : messages.stopped;
    // Takes the login from the query, as the viewer typed none.
    return formatMessage(notice, { login: organizer.login });
  }

  return { handleCostream, handleCostreamEnd };
}

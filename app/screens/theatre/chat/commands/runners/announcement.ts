/*
 * Posts an announcement to the open channel and words the result. `handleAnnounce` turns away an
 * empty message or a missing channel before any request, then sends the mutation through
 * `outcomeOfRequest`. Each outcome status leads to its own return value, and a refusal is worded
 * by its code.
 */
import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { graphql } from '#app/graphql';
import { ofCode } from '#app/moderation/operations';
import { outcomeOfRequest } from '#app/platform';

export const SEND_ANNOUNCEMENT_MUTATION = graphql(`
  mutation ChatCommand_SendAnnouncementMessage($input: SendAnnouncementMessageInput!) {
    sendAnnouncementMessage(input: $input) {
      error
    }
  }
`);

const messages = defineMessages({
  empty: { id: 'AnnounceCommand.empty', defaultMessage: 'Cannot send an empty announcement.' },
  unauthorized: {
    id: 'AnnounceCommand.unauthorized',
    defaultMessage: 'You cannot make an announcement in this channel.',
  },
  notAllowed: {
    id: 'AnnounceCommand.notAllowed',
    defaultMessage: 'This message cannot be sent as an announcement in this channel.',
  },
  rateLimited: {
    id: 'AnnounceCommand.rateLimited',
    defaultMessage: 'Too many announcements for this channel.',
  },
  failed: { id: 'AnnounceCommand.failed', defaultMessage: 'Something went wrong. Please try again later.' },
  notConfirmed: {
    id: 'AnnounceCommand.notConfirmed',
    defaultMessage:
      'Your announcement may have been posted, but we got no confirmation. Look for it in chat before you post it again.',
  },
});

/**
 * Keyed by the service's error codes. A code that isn't listed gets the `failed` message.
 */
const REFUSALS = {
  UNAUTHORIZED: messages.unauthorized,
  FAILED_MESSAGE_ENFORCEMENTS: messages.notAllowed,
  RATE_LIMITED: messages.rateLimited,
};

export function useAnnouncementCommand({ channelID }: { channelID?: string }) {
  const { formatMessage } = useIntl();
  const client = useApolloClient();
  async function handleAnnounce(color: string, message: string): Promise<string | null> {
    // Trims only for this check: a message of spaces is refused, but any other is sent with its
    // spaces as typed.
    if (!message.trim()) return formatMessage(messages.empty);
    if (!channelID) return formatMessage(messages.failed);
    const variables = { input: { channelID, message, color } };
    const outcome = await outcomeOfRequest(async () => {
      const { data } = await client.mutate({ mutation: SEND_ANNOUNCEMENT_MUTATION, variables });
      return data?.sendAnnouncementMessage;
    });
    if (outcome.status === 'done') return null;
    // Null is returned only for a posted announcement. The empty string has no text to show
    // either, but lets the caller tell the two apart.
    if (outcome.status === 'declined') return '';
    // Must stay apart from `failed`, which invites another try: the announcement may already be in
    // chat, and a retry would post it twice.
    if (outcome.status === 'unknown') return formatMessage(messages.notConfirmed);
    return formatMessage(ofCode(REFUSALS, outcome.code) ?? messages.failed);
  }
  return { handleAnnounce };
}

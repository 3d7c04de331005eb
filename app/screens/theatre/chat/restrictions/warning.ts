import type { ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useCallback } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { graphql } from '#app/graphql';
import { isFailure, saveLatest, usePlatformOrNull } from '#app/platform';
import type { ActiveStrike } from './gate';

export const ACKNOWLEDGE_CHAT_WARNING_MUTATION = graphql(`
  mutation AcknowledgeChatWarning($input: AcknowledgeChatWarningInput!) {
    acknowledgeChatWarning(input: $input) {
      error {
        code
      }
    }
  }
`);

export const ACTIVE_BAN_PREVENTING_WARN_ACKNOWLEDGEMENT = 'ACTIVE_BAN_PREVENTING_WARN_ACKNOWLEDGEMENT';

export const chatRestrictionToastMessages = defineMessages({
  acknowledgeBlockedByBan: {
    id: 'ChatRestriction.acknowledgeBlockedByBan',
    defaultMessage: 'Warning cannot be acknowledged while a ban or timeout is active.',
  },
  acknowledgeFailed: {
    id: 'ChatRestriction.acknowledgeFailed',
    defaultMessage: 'Internal error. Please try again later',
  },
  strikeStatusLoadFailed: {
    id: 'ChatRestriction.strikeStatusLoadFailed',
    defaultMessage: 'Unable to load Chat. Please try again later.',
  },
});

const acknowledge = (client: ApolloClient, channelID: string) =>
  saveLatest({
    subject: `chat-warning/${channelID}`,
    value: 'acknowledged',
    async send() {
      const { data } = await client.mutate({
        mutation: ACKNOWLEDGE_CHAT_WARNING_MUTATION,
        variables: { input: { channelID } },
      });
      return data?.acknowledgeChatWarning;
    },
  });

/** Acknowledges a moderator's warning, which blocks chatting until then. */
export function useAcknowledgeWarning(
  channelID: string | null | undefined,
  onAcknowledged: (channelID: string) => void,
) {
  const client = useApolloClient();
  const { addSnackbar } = useSnackbar();
  const { formatMessage } = useIntl();
  const errorReporter = usePlatformOrNull()?.errorReporter;
  return useCallback(
    async (strike: Pick<ActiveStrike, 'type'> & Partial<Pick<ActiveStrike, 'channelID'>>) => {
      const warnedIn = strike.channelID || channelID;
      if (strike.type !== 'warning' || !warnedIn) return;
      const outcome = await acknowledge(client, warnedIn);
      if (outcome.status === 'done') onAcknowledged(warnedIn);
      if (!isFailure(outcome)) return;
      const isBanned = outcome.code === ACTIVE_BAN_PREVENTING_WARN_ACKNOWLEDGEMENT;
      const text = isBanned ? 'acknowledgeBlockedByBan' : 'acknowledgeFailed';
      addSnackbar({
        message: formatMessage(chatRestrictionToastMessages[text]),
        type: 'error',
        fullWidth: true,
        duration: SNACKBAR_DURATION.long,
      });
      const [error, details] =
        outcome.status === 'refused'
          ? [new Error(`acknowledgeChatWarning rejected: ${outcome.code}`), { code: outcome.code }]
          : [outcome.error ?? new Error('acknowledgeChatWarning: no payload'), { kind: 'transport' }];
      errorReporter?.report(error, {
        level: 'warning',
        tags: { vx_error_type: 'chat', vx_category: 'chat-warning-ack' },
        extra: { ...details, channelID: warnedIn },
      });
    },
    [client, channelID, onAcknowledged, addSnackbar, formatMessage, errorReporter],
  );
}

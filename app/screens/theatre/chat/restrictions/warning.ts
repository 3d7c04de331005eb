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
      const fail = (text: keyof typeof chatRestrictionToastMessages, error: unknown, extra: object) => {
        const message = formatMessage(chatRestrictionToastMessages[text]);
        addSnackbar({ message, type: 'error', fullWidth: true, duration: SNACKBAR_DURATION.long });
        const tags = { vx_error_type: 'chat', vx_category: 'chat-warning-ack' };
        errorReporter?.report(error, { level: 'warning', tags, extra: { ...extra, channelID: warnedIn } });
      };
      const outcome = await acknowledge(client, warnedIn);
      if (outcome.status === 'done') onAcknowledged(warnedIn);
      if (!isFailure(outcome)) return;
      const { code } = outcome;
      const isBanned = code === ACTIVE_BAN_PREVENTING_WARN_ACKNOWLEDGEMENT;
      const error = (outcome.status === 'unknown' && outcome.error) || new Error(`Not acknowledged: ${code}`);
      fail(isBanned ? 'acknowledgeBlockedByBan' : 'acknowledgeFailed', error, { code });
    },
    [client, channelID, onAcknowledged, addSnackbar, formatMessage, errorReporter],
  );
}

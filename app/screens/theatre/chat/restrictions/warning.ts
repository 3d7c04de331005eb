import type { ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useCallback } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { graphql } from '#app/graphql';
import { usePlatformOrNull } from '#app/platform';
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

const NO_PAYLOAD = 'NO_PAYLOAD';

/** The service's code for a refusal; null when the warning is acknowledged. */
async function acknowledge(client: ApolloClient, channelID: string): Promise<string | null> {
  const { data } = await client.mutate({
    mutation: ACKNOWLEDGE_CHAT_WARNING_MUTATION,
    variables: { input: { channelID } },
  });
  const payload = data?.acknowledgeChatWarning;
  return payload ? (payload.error?.code ?? null) : NO_PAYLOAD;
}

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
      try {
        const code = await acknowledge(client, warnedIn);
        if (code === null) return onAcknowledged(warnedIn);
        const isBanned = code === ACTIVE_BAN_PREVENTING_WARN_ACKNOWLEDGEMENT;
        const rejected = new Error(`acknowledgeChatWarning rejected: ${code}`);
        fail(isBanned ? 'acknowledgeBlockedByBan' : 'acknowledgeFailed', rejected, { code });
      } catch (error) {
        fail('acknowledgeFailed', error, { kind: 'transport' });
      }
    },
    [client, channelID, onAcknowledged, addSnackbar, formatMessage, errorReporter],
  );
}

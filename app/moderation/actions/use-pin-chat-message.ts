/*
 * Pins a chat message for a limited time and tells the viewer how it went. The returned function
 * saves the pin, then sorts the outcome: request errors, refusals, superseded attempts, a response
 * without a pin, and success. Only a success goes on to refresh the pinned chat and send the
 * analytics event, and neither can undo the pin.
 */
import { useApolloClient } from '@apollo/client/react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import { isLocalEchoId } from '#app/chat';
import { defineMessages, SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { isFailure, saveLatest, useTrack } from '#app/platform';
import { GET_PINNED_CHAT_QUERY } from '#app/pubsub';
import { useReportErrorToSentryAndKavel } from '#app/telemetry';
import { PIN_CHAT_MESSAGE_MUTATION, pinnedChatErrorFromCode } from './pin-operations';

/**
 * Twenty minutes.
 */
const PIN_SECONDS = 1200;

/**
 * Apart from `pinned`, `notRefreshed` and `deleted`, the keys are results of
 * `pinnedChatErrorFromCode` and have to match them. A doubled apostrophe is ICU syntax for a
 * single one.
 */
const messages = defineMessages({
  pinned: { id: '1aMe0N', defaultMessage: 'Message pinned' },
  notRefreshed: {
    id: '6Rd10Q',
    defaultMessage: 'Message pinned, but chat could not refresh. Reopen the channel to see it.',
  },
  forbidden: { id: 'j39Cp2', defaultMessage: "You don''t have permission to pin messages in this channel." },
  rate_limited: { id: 'o9+ZRu', defaultMessage: "You''re pinning messages too quickly. Try again later." },
  deleted: {
    id: 'PinMessage.deleted',
    defaultMessage: "This message has been deleted, so it can''t be pinned.",
  },
  internal: { id: 'MUinii', defaultMessage: 'Unable to pin this message. Try again.' },
});

/** Returns the function that pins a message and reports the outcome in a snackbar; none without the right. */
export function usePinChatMessage({ channelID, canPin }: { channelID: string | undefined; canPin: boolean }) {
  const client = useApolloClient();
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const reportError = useReportErrorToSentryAndKavel();
  const track = useTrack();
  // Comes after the hooks, which React needs to run in the same order on each render, whatever the
  // rights are.
  if (!canPin || !channelID) return undefined;

  const tell = (message: MessageDescriptor, type: 'success' | 'error') =>
    void addSnackbar({
      message: formatMessage(message),
      type,
      fullWidth: true,
      duration: SNACKBAR_DURATION.long,
    });
  // Takes the cause in a second call, so that the result can serve as a `catch` handler.
  const reportFailure = (what: string, message: MessageDescriptor) => (cause: unknown) => {
    reportError(new Error(what, { cause }), { level: 'error', componentName: 'ChatArea' });
    tell(message, 'error');
  };

  return async (messageID: string, senderUserID?: string): Promise<void> => {
    if (!messageID || isLocalEchoId(messageID)) return;
    const input = { channelID, messageID, durationSeconds: PIN_SECONDS, type: 'MOD' } as const;
    // The subject is the channel, not the message: pinning a second message supersedes a pin of
    // the first that is still being saved.
    const outcome = await saveLatest({
      subject: `pinned-message/${channelID}`,
      value: messageID,
      async send() {
        const { data } = await client.mutate({ mutation: PIN_CHAT_MESSAGE_MUTATION, variables: { input } });
        return data?.pinChatMessage;
      },
    });
    // Request errors go to telemetry as well; the refusals below get a snackbar only.
    if (outcome.status === 'unknown' && outcome.error)
      return reportFailure('Pin chat message request failed', messages.internal)(outcome.error);
    if (isFailure(outcome)) {
      const isGone = outcome.code === 'MESSAGE_NOT_FOUND';
      return tell(messages[isGone ? 'deleted' : pinnedChatErrorFromCode(outcome.code)], 'error');
    }
    // What is left besides "done" isn't a failure, such as a pin replaced by a later one, so
    // nothing is said.
    if (outcome.status !== 'done') return;
    const pin = outcome.payload?.pinnedChatMessage;
    if (!pin?.id) return tell(messages.internal, 'error');

    tell(messages.pinned, 'success');
    // The cache still has the state before the pin, hence "network-only". The pin stands even if
    // this fails, so the failure has its own text.
    client
      .query({ query: GET_PINNED_CHAT_QUERY, variables: { channelID }, fetchPolicy: 'network-only' })
      .catch(reportFailure('Pinned chat refresh failed', messages.notRefreshed));
    // The event needs the sender's id; without one, only the event is skipped.
    if (!senderUserID) return;
    track('pinned_chat_client_pin_message', {
      channel_id: channelID,
      msg_id: messageID,
      msg_sender_id: senderUserID,
      pin_source: 'inline',
      pin_id: pin.id,
    });
  };
}

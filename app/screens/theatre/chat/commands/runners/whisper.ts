import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { graphql } from '#app/graphql';
import { payloadOf } from '#app/moderation/operations';
import { newUUIDv4 } from '#app/platform';
import { noSuchUser, resolveChatUserId } from './user-lookup';

export const CHAT_COMMAND_SEND_WHISPER_MUTATION = graphql(`
  mutation ChatCommand_SendWhisper($input: SendWhisperInput!) {
    sendWhisper(input: $input) {
      message {
        id
        nonce
      }
      error {
        code
      }
    }
  }
`);

const messages = defineMessages({
  toSelf: { id: 'WhisperCommand.toSelf', defaultMessage: 'You cannot whisper to yourself.' },
  failed: { id: 'WhisperCommand.failed', defaultMessage: 'Unable to send Whisper at this moment.' },
});

export function useWhisperCommand({
  currentUserID,
  userLogin,
}: {
  currentUserID?: string;
  userLogin?: string;
}) {
  const { formatMessage } = useIntl();
  const client = useApolloClient();
  async function handleWhisper(recipientLogin: string, message: string): Promise<string | null> {
    if (recipientLogin === userLogin?.toLowerCase()) return formatMessage(messages.toSelf);
    if (!currentUserID) return formatMessage(messages.failed);
    const recipientUserID = await resolveChatUserId(client, recipientLogin);
    if (!recipientUserID) return formatMessage(noSuchUser);
    const input = { message, nonce: newUUIDv4(), recipientUserID };
    const request = client.mutate({ mutation: CHAT_COMMAND_SEND_WHISPER_MUTATION, variables: { input } });
    const payload = await payloadOf(request, 'sendWhisper');
    return payload && !payload.error ? null : formatMessage(messages.failed);
  }
  return { handleWhisper };
}

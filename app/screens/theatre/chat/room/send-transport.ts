import type { ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useEffect } from 'react';
import { CHALLENGE_ABORTED_DROP_REASON, type ChatStore, type SendChatMessageTransport } from '#app/chat';
import { graphql } from '#app/graphql';
import { CHALLENGE_TYPE_CHALLENGE_GATES, readOperationChallenge, textOf } from '#app/graphql/challenges';
import { useIsSuperseded } from '#app/platform';

export const SEND_CHAT_MESSAGE_MUTATION = graphql(`
  mutation SendChatMessage($input: SendChatMessageInput!) {
    sendChatMessage(input: $input) {
      dropReason
      message {
        id
      }
    }
  }
`);

export const createSendTransport =
  (client: ApolloClient, channelID: string): SendChatMessageTransport =>
  async ({ message, nonce, replyParentMessageID }) => {
    const answer = await client.mutate({
      mutation: SEND_CHAT_MESSAGE_MUTATION,
      variables: { input: { channelID, message, nonce, replyParentMessageID } },
      errorPolicy: 'all',
      // A response that isn't cached also arrives after a log-out. Otherwise a sent text would count as failed.
      fetchPolicy: 'no-cache',
    });
    const challenge = readOperationChallenge(answer);
    if (challenge?.type === CHALLENGE_TYPE_CHALLENGE_GATES) {
      const challengeAbortedKind = textOf(challenge.challenge.kind);
      return { dropReason: CHALLENGE_ABORTED_DROP_REASON, challengeAbortedKind };
    }
    if (answer.error) throw answer.error;
    const sent = answer.data?.sendChatMessage;
    if (!sent) throw new Error('SendChatMessage returned no payload');
    return { dropReason: sent.dropReason, messageId: sent.message?.id };
  };

/** Lets the store send over GraphQL for as long as the viewer may write in a channel whose id is known. */
export function useInjectSendChatMessage({
  chatStore,
  channelID,
  canSend,
}: {
  chatStore: ChatStore;
  channelID: string | null | undefined;
  canSend: boolean;
}): void {
  const client = useApolloClient();
  // When a second panel of this chat unmounts, the first one has to install its transport again.
  const isSuperseded = useIsSuperseded(chatStore.getState().setSendChatMessage);
  useEffect(() => {
    if (!canSend || !channelID || isSuperseded) return;
    const transport = createSendTransport(client, channelID);
    chatStore.getState().setSendChatMessage(transport);
    return () => chatStore.getState().setSendChatMessage(null, transport);
  }, [chatStore, client, channelID, canSend, isSuperseded]);
}

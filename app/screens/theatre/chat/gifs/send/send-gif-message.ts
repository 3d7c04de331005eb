import { CombinedGraphQLErrors } from '@apollo/client/errors';
import { useApolloClient } from '@apollo/client/react';
import { useCallback } from 'react';
import { type DocumentType, graphql, OPERATION_TIMING_CONTEXT_KEY } from '#app/graphql';
import { scheduleResponseLimit } from '#app/platform';
import type { GifItem } from '../search';

export const SEND_GIF_TIMEOUT_MS = 15_000;

const SEND_GIF_MESSAGE_MUTATION = graphql(`
  mutation SendGifMessage($input: SendGifMessageInput!) {
    sendGifMessage(input: $input) {
      error
      secondsUntilCanSend
      message {
        id
      }
    }
  }
`);

type SendGifOutcome =
  | { kind: 'sent'; messageID: string | null }
  | { kind: 'cooldown'; secondsUntilCanSend: number }
  | { kind: 'temporarily-unavailable' | 'dropped' | 'failed' | 'timeout' };

/** How far an attempt got. */
type SendGifStage = 'tapped' | 'dispatched' | 'responded' | 'timed_out';

export interface SendGifResult {
  outcome: SendGifOutcome;
  stage: SendGifStage;
}

type Payload = DocumentType<typeof SEND_GIF_MESSAGE_MUTATION>['sendGifMessage'];

export function classifySendGifOutcome(payload: Payload | undefined): SendGifOutcome {
  if (!payload) return { kind: 'failed' };
  const { error, secondsUntilCanSend, message } = payload;
  if (secondsUntilCanSend && secondsUntilCanSend > 0) return { kind: 'cooldown', secondsUntilCanSend };
  if (!error) return { kind: 'sent', messageID: message?.id ?? null };
  return { kind: error === 'TEMPORARILY_UNAVAILABLE' ? 'temporarily-unavailable' : 'dropped' };
}

/** Posts a GIF to a channel's chat. `sendGif` never rejects. */
export function useSendGifMessage(channelID: string | undefined) {
  const client = useApolloClient();
  const sendGif = useCallback(
    async (gif: GifItem, searchText: string): Promise<SendGifResult> => {
      let stage: SendGifStage = 'tapped';
      if (!channelID || !gif.originalUrl) return { outcome: { kind: 'failed' }, stage };
      const input = {
        channelID,
        gifID: gif.id,
        gifURL: gif.originalUrl,
        searchTerm: searchText.trim() || null,
      };
      const request = new AbortController();
      const cancelLimit = scheduleResponseLimit(SEND_GIF_TIMEOUT_MS, () => request.abort());
      const timedOut = new Promise<null>((resolve) =>
        request.signal.addEventListener('abort', () => resolve(null)),
      );
      const onDispatch = () => {
        stage = 'dispatched';
      };
      try {
        const mutation = client.mutate({
          mutation: SEND_GIF_MESSAGE_MUTATION,
          variables: { input },
          errorPolicy: 'all',
          context: {
            fetchOptions: { signal: request.signal },
            [OPERATION_TIMING_CONTEXT_KEY]: { onDispatch },
          },
        });
        onDispatch();
        const response = await Promise.race([mutation, timedOut]);
        if (!response || request.signal.aborted) return { outcome: { kind: 'timeout' }, stage: 'timed_out' };
        if (!response.error)
          return { outcome: classifySendGifOutcome(response.data?.sendGifMessage), stage: 'responded' };
        // With this error policy, a transport failure also resolves.
        return {
          outcome: { kind: 'failed' },
          stage: CombinedGraphQLErrors.is(response.error) ? 'responded' : stage,
        };
      } catch {
        return { outcome: { kind: 'failed' }, stage };
      } finally {
        cancelLimit();
      }
    },
    [client, channelID],
  );
  return { sendGif };
}

/*
 * Wraps the delete mutation in a memoized callback that tracks a deletion once the service has
 * confirmed it, and returns the mutation's state beside it.
 */
import { useMutation } from '@apollo/client/react';
import { useCallback } from 'react';
import {
  ModerationTrackingAction,
  type ModerationTrackingPage,
  type ModerationTrackingSource,
  trackModerationAction,
} from '../tracking';
import { DELETE_MESSAGE_MUTATION } from './operations';

/** Deletes a chatter's message. A refusal resolves too, untracked: check `responseCode` in the result. */
export function useDeleteChatMessage(
  channelID: string,
  targetUserID: string,
  source: ModerationTrackingSource,
  page: ModerationTrackingPage | undefined,
) {
  const [mutate, state] = useMutation(DELETE_MESSAGE_MUTATION);
  const deleteMessage = useCallback(
    async (messageID: string) => {
      // A failed request rejects here and reaches the caller, which can then send it again.
      // Nothing has been tracked at that point.
      const { data } = await mutate({ variables: { input: { channelID, messageID } } });
      if (data?.deleteChatMessage?.responseCode === 'SUCCESS') {
        const actionType = ModerationTrackingAction.DeleteMessage;
        trackModerationAction({ actionType, channelID, targetUserID, source, page, messageID });
      }
      return data;
    },
    [mutate, channelID, targetUserID, source, page],
  );
  // `as const` makes this a tuple, so each element keeps its own type when a caller destructures
  // it.
  return [deleteMessage, state] as const;
}

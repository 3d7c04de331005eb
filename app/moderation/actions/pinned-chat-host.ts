/*
 * Builds the value that the pinned message's card gets from the chat around it. The viewer's
 * rights and the moderation actions are worked out separately, and `moderation` is present only
 * when both allow it. An action sends its mutation through `saveLatest`, resolves with an error
 * key, and records a failure in state. That state flows back into the value as `mutationError` and
 * `failedPinID`, so the card can tell which pin the error belongs to.
 */
import { useApolloClient, useQuery } from '@apollo/client/react';
import { useMemo, useState } from 'react';
import type { ChatEvent } from '#app/chat';
import type { BadgeRegistry } from '#app/chat-lines';
import { PINNED_CHAT_SETTINGS_QUERY } from '#app/graphql/pinned-chat';
import { isFailure, type RefusablePayload, saveLatest, type ViewerId } from '#app/platform';
import {
  type PinnedChatError,
  pinnedChatErrorFromCode,
  UNPIN_CHAT_MESSAGE_MUTATION,
  UPDATE_PINNED_CHAT_MESSAGE_MUTATION,
} from './pin-operations';

interface PinRightsInput {
  channelID: string | undefined;
  currentUserID: ViewerId;
  isCurrentUserModerator: boolean;
  isLoggedIn: boolean;
}

/** Whether the viewer can moderate pins: the owner always can, a moderator unless the channel has turned that off. */
export function useCanModeratePins(input: PinRightsInput): boolean {
  const { channelID, isCurrentUserModerator } = input;
  const { data } = useQuery(PINNED_CHAT_SETTINGS_QUERY, {
    variables: { channelID: channelID ?? '' },
    skip: !channelID || !input.isLoggedIn || !isCurrentUserModerator,
  });
  // Without the check on `channelID`, a missing channel and a missing viewer id would compare
  // equal and make the viewer an owner.
  const isOwner = Boolean(channelID) && input.currentUserID === channelID;
  // Only an explicit false turns moderators away. While the setting is loading, or when it can't
  // be read, they keep the right.
  return (
    isOwner || (isCurrentUserModerator && data?.channel?.pinnedChatSettings?.isModAccessEnabled !== false)
  );
}

type PinPayload = RefusablePayload | null | undefined;

/**
 * One shared object, so clearing when nothing has failed sets the same state again and React has
 * nothing to update.
 */
const NO_FAILURE = { mutationError: '' } as const;

/** The actions on a standing pin. Each resolves with its error key, which also stays until `clearError`. */
function usePinnedChatModeration(channelID: string | undefined) {
  const client = useApolloClient();
  // An error can come after its pin has gone, and says nothing of the next one.
  const [failure, setFailure] = useState<{ failedPinID?: string; mutationError: PinnedChatError }>(
    NO_FAILURE,
  );
  // Depends on the client alone, so the actions keep their identity when a failure is set or
  // cleared.
  const actions = useMemo(() => {
    async function run(
      pinID: string,
      value: string | number,
      send: () => Promise<PinPayload>,
    ): Promise<PinnedChatError> {
      // An empty id counts as success, and nothing is sent.
      if (!pinID) return '';
      // Unpinning, deleting and changing the duration share the pin's subject, and `value` tells
      // them apart.
      const outcome = await saveLatest({ subject: `pin/${pinID}`, value, send });
      // A change that a later one has replaced isn't a failure either, so it also resolves with
      // ''.
      if (!isFailure(outcome)) return '';
      const error = pinnedChatErrorFromCode(outcome.code);
      // Only the latest failure is kept: one on another pin takes its place.
      setFailure({ failedPinID: pinID, mutationError: error });
      return error;
    }
    // Both use the same mutation. The reason is also the saved value, so a deletion after an unpin
    // counts as a different change.
    const takeDown = (reason: 'UNPIN' | 'DELETE') => (id: string) =>
      run(id, reason, async () => {
        const variables = { input: { id, reason } };
        const { data } = await client.mutate({ mutation: UNPIN_CHAT_MESSAGE_MUTATION, variables });
        return data?.unpinChatMessage;
      });
    // With 60 the input is the id and `durationSeconds: 60`; with no duration the field is left
    // out, and the text stands in as the value. A duration of 0 would still be sent.
    const updateDuration = (id: string, durationSeconds?: number) =>
      run(id, durationSeconds ?? 'until the stream ends', async () => {
        const variables = { input: { id, ...(durationSeconds !== undefined && { durationSeconds }) } };
        const { data } = await client.mutate({ mutation: UPDATE_PINNED_CHAT_MESSAGE_MUTATION, variables });
        return data?.updatePinnedChatMessage;
      });
    return {
      unpin: takeDown('UNPIN'),
      delete: takeDown('DELETE'),
      updateDuration,
      clearError: () => setFailure(NO_FAILURE),
    };
  }, [client]);
  // Null without a channel, which keeps `moderation` out of the host value.
  return useMemo(() => (channelID ? { ...actions, ...failure } : null), [channelID, actions, failure]);
}

export interface PinnedChatHostInput extends PinRightsInput {
  channelLogin: string;
  badgeRegistry?: BadgeRegistry;
  currentUserLogin?: string;
  currentUserDisplayName?: string;
  onOpenViewerCard(login: string, userId: string): void;
  /** Opens the message's reply thread; absent outside the chat panel, which holds the threads. */
  onOpenReplyThread?(message: ChatEvent): void;
}

/** What the pinned message's card needs of the chat around it. */
export function usePinnedChatHostValue(input: PinnedChatHostInput) {
  const { channelLogin, badgeRegistry, isCurrentUserModerator, onOpenViewerCard, onOpenReplyThread } = input;
  const { currentUserID, currentUserLogin, currentUserDisplayName } = input;
  const canModerate = useCanModeratePins(input);
  const actions = usePinnedChatModeration(input.channelID);
  // Memoized, so the value changes only with one of its parts. Optional parts that are missing or
  // empty are left out as keys, not set to undefined.
  return useMemo(
    () => ({
      onOpenViewerCard,
      onOpenReplyThread,
      isCurrentUserModerator,
      ...(badgeRegistry && { badgeRegistry }),
      ...(currentUserLogin && { currentUserLogin }),
      ...(currentUserDisplayName && { currentUserDisplayName }),
      ...(currentUserID && { currentUserID }),
      ...(canModerate &&
        actions && {
          moderation: {
            canModerate,
            canDelete: true,
            onUnpin: actions.unpin,
            onDelete: actions.delete,
            onUnpinAfter: actions.updateDuration,
            channelLogin,
            mutationError: actions.mutationError,
            failedPinID: actions.failedPinID,
            clearError: actions.clearError,
          },
        }),
    }),
    [
      onOpenViewerCard,
      onOpenReplyThread,
      isCurrentUserModerator,
      badgeRegistry,
      currentUserLogin,
      currentUserDisplayName,
      currentUserID,
      canModerate,
      actions,
      channelLogin,
    ],
  );
}

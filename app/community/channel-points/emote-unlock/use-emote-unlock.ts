import { useApolloClient } from '@apollo/client/react';
import { useCallback, useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { clock, noop, rememberViewer, useKeyedState } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { type RewardOption, rewardChanged } from '../model';
import {
  buildUnlockChosenEmoteInput,
  EMOTE_UNLOCK_MUTATION_OPTIONS,
  isAlreadyCommitted,
  rewardSpendProps,
  UNLOCK_CHOSEN_SUBSCRIBER_EMOTE_MUTATION,
  UNLOCK_MODIFIED_SUBSCRIBER_EMOTE_MUTATION,
  usePointsEvents,
  usePointsSpend,
} from '../spending';
import { getUnlockEmoteErrorMessage, type RewardErrorText } from '../texts';
import type { EmoteUnlockOption, ModifiedEmoteOption } from './options';

interface UnlockFlow {
  /** Whether the sheet is open. False while it closes. */
  isOpen: boolean;
  openedAt: number;
  /** The reward as the viewer last saw it. */
  reward: RewardOption;
  /** The selection's transaction id, which also names this opening of the sheet. */
  selectionId: string;
  /** The emote that the selection's id was first sent for; null once that id is booked. */
  selectionIdOwner?: string | null;
  picked?: { option: EmoteUnlockOption; modifications?: ModifiedEmoteOption[] };
  error?: RewardErrorText;
  unlockedEmote?: EmoteUnlockOption;
}

export const isModifiedUnlock = (reward: RewardOption): boolean =>
  reward.automaticType === 'CHOSEN_MODIFIED_SUB_EMOTE_UNLOCK';

interface EmoteUnlockInputs {
  viewId: string;
  /** The channel's current rewards. */
  rewards: readonly RewardOption[];
  /** Called with an error whose sheet has closed in the meantime, also by unmounting. */
  onUnseenError(message: string): void;
}

/** The flow of a chosen or modified emote unlock, for `EmoteUnlockSheet`. */
export function useEmoteUnlock({ viewId, rewards, onUnseenError }: EmoteUnlockInputs) {
  const client = useApolloClient();
  const intl = useIntl();
  const { id: channelID, viewer } = useChannel();
  const { trackSpend } = usePointsEvents(viewId);
  const { spend, isSpending } = usePointsSpend({ scope: `emote-unlock/${channelID}` });
  const [flow, setFlow] = useKeyedState<UnlockFlow | null>([viewer.id, channelID], null);
  const current = rewards.find(({ id }) => id === flow?.reward.id);
  const requirementsChanged = Boolean(flow && current && rewardChanged(flow.reward, current));
  const openSelectionId = flow?.isOpen ? flow.selectionId : null;
  /** The selection whose sheet is open. Null once it has closed or, after a rotation, unmounted. */
  const visibleSelectionId = useRef<string | null>(null);
  useEffect(() => {
    visibleSelectionId.current = openSelectionId;
    return () => {
      visibleSelectionId.current = null;
    };
  }, [openSelectionId]);

  /** Changes this opening only, so that a late response leaves a later one alone. */
  const change = (changes: Partial<UnlockFlow>) =>
    setFlow((open) => (open && open.selectionId === flow?.selectionId ? { ...open, ...changes } : open));

  async function send(reward: RewardOption, input: ReturnType<typeof buildUnlockChosenEmoteInput>) {
    const options = { ...EMOTE_UNLOCK_MUTATION_OPTIONS, variables: { input } };
    if (isModifiedUnlock(reward)) {
      const { data } = await client.mutate({
        ...options,
        mutation: UNLOCK_MODIFIED_SUBSCRIBER_EMOTE_MUTATION,
      });
      return data?.unlockChosenModifiedSubscriberEmote;
    }
    const { data } = await client.mutate({ ...options, mutation: UNLOCK_CHOSEN_SUBSCRIBER_EMOTE_MUTATION });
    return data?.unlockChosenSubscriberEmote;
  }

  async function confirm(): Promise<void> {
    if (!channelID || !flow?.picked) return;
    const { openedAt, reward, selectionId, picked } = flow;
    const emoteID = picked.option.id;
    // An id belongs to one emote: under another emote's id, "already committed" would pass for a success.
    const { selectionIdOwner = emoteID } = flow;
    const isSameViewer = rememberViewer();
    const outcome = await spend({
      key: emoteID,
      openedAt,
      transactionId: selectionIdOwner === emoteID ? selectionId : undefined,
      countsAsDone: isAlreadyCommitted,
      send: (transactionID) =>
        send(reward, buildUnlockChosenEmoteInput({ channelID, cost: reward.cost, emoteID, transactionID })),
    });
    if (outcome.status === 'busy') return;
    if (outcome.status === 'done') {
      trackSpend(rewardSpendProps(reward, outcome.transactionId));
      return change({ selectionIdOwner: null, unlockedEmote: picked.option });
    }
    if (outcome.status === 'unknown') client.refetchQueries({ include: ['ChatEmoteSets'] }).catch(noop);
    const code = outcome.status === 'refused' ? outcome.code : undefined;
    const error = getUnlockEmoteErrorMessage(intl, code);
    change({ selectionIdOwner, error });
    const isUnseen = visibleSelectionId.current !== selectionId;
    if (isUnseen && isSameViewer()) onUnseenError(error.message);
  }

  const open = useCallback(
    (reward: RewardOption, selectionId: string) =>
      setFlow({ isOpen: true, openedAt: clock().now(), reward, selectionId }),
    [setFlow],
  );
  return {
    flow,
    submitting: isSpending,
    requirementsChanged,
    open,
    confirm,
    pick(option: EmoteUnlockOption, modifications = flow?.picked?.modifications): void {
      if (!isSpending) change({ picked: { option, modifications }, error: undefined });
    },
    /** Clears the error, and accepts the reward's current price. */
    tryAgain: () => change({ error: undefined, ...(current && { reward: current }) }),
    back: () => change({ picked: undefined, error: undefined, unlockedEmote: undefined }),
    close: () => change({ isOpen: false }),
  };
}

export type EmoteUnlock = ReturnType<typeof useEmoteUnlock>;

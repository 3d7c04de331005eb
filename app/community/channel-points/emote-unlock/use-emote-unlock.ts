import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { useUnseenNotice } from '#app/components';
import { rereadQueries } from '#app/graphql';
import { channelState, useChannel, useChannelState, useSetChannelState } from '#app/theatre-session';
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
import { emoteUnlockedText } from './success-body';

interface UnlockFlow {
  /** Whether the sheet is open. False while it closes. */
  isOpen: boolean;
  /** The showing of the tray that the flow began in, for analytics. */
  viewId: string;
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

const unlockFlow = channelState<UnlockFlow | null>(null);

/** Returns the function that opens the sheet of a chosen or modified emote. */
export function useOpenEmoteUnlock() {
  const setFlow = useSetChannelState(unlockFlow);
  return (
    reward: RewardOption,
    { transactionId, viewId }: Pick<UnlockFlow, 'viewId'> & { transactionId: string },
  ) => setFlow({ viewId, isOpen: true, reward, selectionId: transactionId });
}

export const isModifiedUnlock = (reward: RewardOption): boolean =>
  reward.automaticType === 'CHOSEN_MODIFIED_SUB_EMOTE_UNLOCK';

/** The flow of a chosen or modified emote unlock, for `EmoteUnlockSheet`. `rewards` are the channel's current ones. */
export function useEmoteUnlock(rewards: readonly RewardOption[]) {
  const client = useApolloClient();
  const intl = useIntl();
  const { id: channelID } = useChannel();
  const [flow, setFlow] = useChannelState(unlockFlow);
  const { trackSpend } = usePointsEvents(flow?.viewId);
  const { spend, isSpending } = usePointsSpend({ scope: `emote-unlock/${channelID}` });
  const current = rewards.find(({ id }) => id === flow?.reward.id);
  const requirementsChanged = Boolean(flow && current && rewardChanged(flow.reward, current));
  const watchOutcome = useUnseenNotice(flow);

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
    // A sheet still takes keys while it slides away.
    if (!channelID || !flow?.isOpen || !flow.picked) return;
    const { reward, selectionId, picked } = flow;
    const emoteID = picked.option.id;
    // An id belongs to one emote: under another emote's id, "already committed" would pass for a success.
    const { selectionIdOwner = emoteID } = flow;
    const tellUnseen = watchOutcome((open) => open?.isOpen === true && open.selectionId === selectionId);
    const outcome = await spend({
      key: emoteID,
      transactionId: selectionIdOwner === emoteID ? selectionId : undefined,
      countsAsDone: isAlreadyCommitted,
      send: (transactionID) =>
        send(reward, buildUnlockChosenEmoteInput({ channelID, cost: reward.cost, emoteID, transactionID })),
    });
    if (outcome.status === 'busy' || outcome.status === 'declined') return;
    if (outcome.status === 'done') {
      trackSpend(rewardSpendProps(reward, outcome.transactionId));
      tellUnseen('success', emoteUnlockedText(intl, picked.option.token, isModifiedUnlock(reward)));
      return change({ selectionIdOwner: null, unlockedEmote: picked.option });
    }
    if (outcome.status === 'unknown') rereadQueries(client, ['ChatEmoteSets']);
    const code = outcome.status === 'refused' ? outcome.code : undefined;
    const error = getUnlockEmoteErrorMessage(intl, code);
    tellUnseen('error', error.message);
    change({ selectionIdOwner, error });
  }

  return {
    flow,
    submitting: isSpending,
    requirementsChanged,
    confirm,
    pick(option: EmoteUnlockOption, modifications = flow?.picked?.modifications): void {
      // Only the checkout waits: the request can be that of an earlier opening.
      if (!isSpending || !flow?.picked) change({ picked: { option, modifications }, error: undefined });
    },
    /** Clears the error, and accepts the reward's current price. */
    tryAgain: () => change({ error: undefined, ...(current && { reward: current }) }),
    back: () => change({ picked: undefined, error: undefined, unlockedEmote: undefined }),
    close: () => change({ isOpen: false }),
  };
}

export type EmoteUnlock = ReturnType<typeof useEmoteUnlock>;

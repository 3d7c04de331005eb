import { useState } from 'react';
import { useIntl } from 'react-intl';
import { useSnackbar } from '#app/components';
import { rememberViewer, useMountedRef } from '#app/platform';
import { channelState, useChannelState } from '#app/theatre-session';
import { isAffordable, isPowerUp, type RewardOption, rewardChanged } from '../model';
import { getInsufficientZibsMessage } from '../texts';
import { zibsCostOf } from './reward-kinds';
import { useRedeem } from './use-redeem';

interface InputRewardOptions {
  /** The reward as it was selected. */
  selected: RewardOption;
  /** The reward as it is now; missing once the broadcaster has removed it. */
  liveReward: RewardOption | undefined;
  zibsBalance: number | null;
  viewId: string;
  /** When the viewer opened the composer. A rotation mounts it anew, and what it sends then is still a retry. */
  openedAt: number;
}

/** The version of a composer's reward that the viewer has accepted since it opened. */
const acceptedReward = channelState<{ openedAt: number; reward: RewardOption } | null>(null);

/** The redemption of a reward that takes the viewer's text. It lives in the composer, which outlasts the tray. */
export function useInputReward(options: InputRewardOptions) {
  const { selected, liveReward, zibsBalance, viewId, openedAt } = options;
  const intl = useIntl();
  const { addSnackbar } = useSnackbar();
  const { redeem } = useRedeem(viewId);
  const [accepted, setAccepted] = useChannelState(acceptedReward);
  const reward = accepted?.openedAt === openedAt ? accepted.reward : selected;
  const [warning, setWarning] = useState<string | null>(null);
  const requirementsChanged = liveReward !== undefined && rewardChanged(reward, liveReward);
  const isMounted = useMountedRef();

  /** Resolves with whether the composer is finished: the reward was redeemed, or the service refused a power-up. */
  async function submitInputReward(text: string): Promise<boolean> {
    if (requirementsChanged) return false;
    if (isPowerUp(reward) && !isAffordable(zibsBalance, zibsCostOf(reward))) {
      setWarning(getInsufficientZibsMessage(intl));
      return false;
    }
    if (text.trim() === '') return false;
    setWarning(null);
    const isSameViewer = rememberViewer();
    const result = await redeem(reward, { text, openedAt });
    if (result.status !== 'failed') return result.status === 'done';
    const { message } = result.error;
    // A warning shows in the composer. If that has closed, a snackbar shows the failure instead.
    if (!isPowerUp(reward) && isMounted.current) {
      setWarning(message);
      return false;
    }
    if (isSameViewer() && result.code !== 'DUPLICATE_TRANSACTION') {
      addSnackbar({ message, type: 'error', fullWidth: true });
    }
    return isPowerUp(reward) && result.hasResponse;
  }

  function acceptChange(): void {
    setAccepted({ openedAt, reward: liveReward ?? reward });
    setWarning(null);
  }
  return { reward, warning, requirementsChanged, acceptChange, submitInputReward };
}

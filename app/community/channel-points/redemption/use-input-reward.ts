import { useIntl } from 'react-intl';
import { beginOutcomeNotice } from '#app/components';
import { useKeyedState, useMountedRef } from '#app/platform';
import { channelState, useChannel, useChannelState } from '#app/theatre-session';
import { isAffordable, isPowerUp, type RewardOption, rewardChanged } from '../model';
import { getInsufficientZibsMessage, getLateFailureMessage } from '../texts';
import type { RewardObstacle } from './availability';
import { zibsCostOf } from './reward-kinds';
import { useRedeem } from './use-redeem';

interface InputRewardOptions {
  /** The reward as it was selected. */
  selected: RewardOption;
  /** The reward as it is now; missing once the broadcaster has removed it. */
  liveReward: RewardOption | undefined;
  zibsBalance: number | null;
  /** What the composer names as the reason why the reward can't be redeemed now. */
  obstacle: RewardObstacle | null;
  viewId: string;
  /** When the viewer opened the composer. A rotation mounts it again, and what it sends then is still a retry. */
  openedAt: number;
}

/** The version of a composer's reward that the viewer has accepted since it opened. */
const acceptedReward = channelState<{ openedAt: number; reward: RewardOption } | null>(null);

/** The redemption of a reward that takes the viewer's text. It lives in the composer, which outlasts the tray. */
export function useInputReward(options: InputRewardOptions) {
  const { selected, liveReward, zibsBalance, obstacle, viewId, openedAt } = options;
  const intl = useIntl();
  const { displayName: channel } = useChannel();
  const { redeem } = useRedeem(viewId);
  const [accepted, setAccepted] = useChannelState(acceptedReward);
  const reward = accepted?.openedAt === openedAt ? accepted.reward : selected;
  const canAfford = !isPowerUp(reward) || isAffordable(zibsBalance, zibsCostOf(reward));
  // A warning about too few Zibs ends once the viewer has bought enough, and any other with the obstacle that caused it.
  const [warning, setWarning] = useKeyedState<string | null>([canAfford, obstacle === null], null);
  const requirementsChanged = liveReward !== undefined && rewardChanged(reward, liveReward);
  const isMounted = useMountedRef();

  /** Resolves with whether the reward was redeemed. A power-up that the service refuses closes its composer. */
  async function submitInputReward(text: string): Promise<boolean | 'refused'> {
    // One that is out of stock is sent: the stock may have gone to an earlier try, whose response was lost.
    if (requirementsChanged || (obstacle && !obstacle.kind)) return false;
    if (!canAfford) {
      setWarning(getInsufficientZibsMessage(intl));
      return false;
    }
    if (text.trim() === '') return false;
    setWarning(null);
    const tell = beginOutcomeNotice();
    const result = await redeem(reward, { typed: { text, openedAt } });
    if (result.status !== 'failed') return result.status === 'done';
    // A warning shows in the composer. If that has closed, perhaps for another channel's, a snackbar says what has failed.
    const message = isMounted.current
      ? result.error.message
      : getLateFailureMessage(intl, result.error, { reward: reward.title, channel });
    if (!isPowerUp(reward) && isMounted.current) {
      setWarning(message);
      return false;
    }
    if (result.code !== 'DUPLICATE_TRANSACTION') tell({ message, type: 'error', fullWidth: true });
    return isPowerUp(reward) && result.hasResponse && 'refused';
  }

  function acceptChange(): void {
    setAccepted({ openedAt, reward: liveReward ?? reward });
    setWarning(null);
  }
  return { reward, warning: obstacle ? null : warning, requirementsChanged, acceptChange, submitInputReward };
}

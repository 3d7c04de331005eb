import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import { clock, getErrorMessage, noop, usePlatformOrNull } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import type { RewardOption } from '../model';
import { rewardSpendProps, usePointsEvents, usePointsSpend } from '../spending';
import type { RewardErrorText } from '../texts';
import { acknowledgeCustomPowerUpsDisclaimer } from './power-up-disclaimer';
import { requestFor } from './requests';
import { isPowerUp, isRandomEmoteUnlock, zibsCostOf } from './reward-kinds';

const messages = defineMessages({
  alreadyBooked: {
    id: 'Redeem.alreadyBooked',
    defaultMessage: 'Your earlier try went through, so you weren’t charged again.',
  },
});

export interface WonEmote {
  emoteID: string;
  token: string;
}

type RedeemResult =
  | { status: 'done'; emote: WonEmote | null }
  | { status: 'failed'; error: RewardErrorText; code: string | undefined; hasResponse: boolean }
  | { status: 'not-sent' };

/** Redeems a channel's rewards, one at a time, and reports that to analytics. */
export function useRedeem(viewId: string) {
  const client = useApolloClient();
  const intl = useIntl();
  const { addSnackbar } = useSnackbar();
  const analytics = usePlatformOrNull()?.analytics;
  const { id: channelID } = useChannel();
  const { trackSpend } = usePointsEvents(viewId);
  const { spend, isSpending } = usePointsSpend({ scope: `rewards/${channelID}` });

  async function redeem(
    reward: RewardOption,
    { text = '', ...selection }: { text?: string; transactionId?: string; openedAt: number },
  ): Promise<RedeemResult> {
    if (!channelID) return { status: 'not-sent' };
    const { errorTextOf, ...request } = requestFor({ client, channelID, reward, text });
    const sentAt = clock().now();
    const outcome = await spend({ ...request, ...selection, key: reward.id });
    if (outcome.status === 'busy') return { status: 'not-sent' };

    const powerUp = isPowerUp(reward) && {
      zibs_cost: zibsCostOf(reward),
      channel_id: channelID,
      latency_ms: clock().now() - sentAt,
      reward_id: reward.id,
      transaction_id: outcome.transactionId,
    };
    if (outcome.status === 'done') {
      if (powerUp) {
        analytics?.track('power_ups_client_redemption_success', powerUp);
        acknowledgeCustomPowerUpsDisclaimer();
      } else trackSpend(rewardSpendProps(reward, outcome.transactionId));
      const { emote, error } = outcome.payload;
      // The viewer may have meant a second purchase, and must learn that none was made.
      if (error)
        addSnackbar({ message: intl.formatMessage(messages.alreadyBooked), type: 'info', fullWidth: true });
      return { status: 'done', emote: emote?.token ? { emoteID: emote.id, token: emote.token } : null };
    }

    // The emote may be unlocked although the response was lost.
    if (outcome.status === 'unknown' && isRandomEmoteUnlock(reward))
      client.refetchQueries({ include: ['ChatEmoteSets'] }).catch(noop);
    const code = outcome.status === 'refused' ? outcome.code : undefined;
    const thrown = 'error' in outcome ? getErrorMessage(outcome.error) : null;
    if (powerUp) {
      analytics?.track('power_ups_client_redemption_error', {
        ...powerUp,
        error_description: thrown ?? code ?? 'MESSAGE_EMPTY',
        is_server_error: thrown === null,
        new_transaction_id: '',
      });
    }
    return { status: 'failed', error: errorTextOf(intl, code), code, hasResponse: thrown === null };
  }
  return { redeem, isRedeeming: isSpending };
}

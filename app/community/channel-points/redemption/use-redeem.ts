import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { rereadQueries } from '#app/graphql';
import { clock, getErrorMessage, useTrack, useViewerId } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { isPowerUp, type RewardOption } from '../model';
import { rewardSpendProps, type TypedText, usePointsEvents, usePointsSpend } from '../spending';
import type { RewardErrorText } from '../texts';
import { acknowledgeCustomPowerUpsDisclaimer } from './power-up-disclaimer';
import { requestFor } from './requests';
import { isRandomEmoteUnlock, zibsCostOf } from './reward-kinds';

export interface WonEmote {
  emoteID: string;
  token: string;
}

type RedeemResult =
  /** `wasBooked`: by an earlier try, as `usePointsSpend` has told the viewer. */
  | { status: 'done'; emote: WonEmote | null; wasBooked: boolean }
  | { status: 'failed'; error: RewardErrorText; code: string | undefined; hasResponse: boolean }
  /** Nothing was redeemed, and there is nothing to say. */
  | { status: 'not-redeemed' };

/** Redeems a channel's rewards, one at a time, and reports that to analytics. */
export function useRedeem(viewId: string) {
  const client = useApolloClient();
  const intl = useIntl();
  const track = useTrack();
  const { id: channelID } = useChannel();
  const viewerId = useViewerId();
  const { trackSpend } = usePointsEvents(viewId);
  const { spend, isSpending } = usePointsSpend({ scope: `rewards/${channelID}` });

  async function redeem(
    reward: RewardOption,
    { typed, transactionId }: { typed?: TypedText; transactionId?: string },
  ): Promise<RedeemResult> {
    if (!channelID) return { status: 'not-redeemed' };
    const { errorTextOf, ...request } = requestFor({ client, channelID, reward, text: typed?.text ?? '' });
    const sentAt = clock().now();
    const outcome = await spend({ ...request, typed, transactionId, key: reward.id });
    if (outcome.status === 'busy' || outcome.status === 'declined') return { status: 'not-redeemed' };

    const powerUp = isPowerUp(reward) && {
      zibs_cost: zibsCostOf(reward),
      channel_id: channelID,
      latency_ms: clock().now() - sentAt,
      reward_id: reward.id,
      transaction_id: outcome.transactionId,
    };
    if (outcome.status === 'done') {
      if (powerUp) {
        track('power_ups_client_redemption_success', powerUp);
        acknowledgeCustomPowerUpsDisclaimer(viewerId);
      } else trackSpend(rewardSpendProps(reward, outcome.transactionId));
      const { emote, error } = outcome.payload;
      const wonEmote = emote?.token ? { emoteID: emote.id, token: emote.token } : null;
      return { status: 'done', emote: wonEmote, wasBooked: Boolean(error) };
    }

    // The emote may be unlocked although the response was lost.
    if (outcome.status === 'unknown' && isRandomEmoteUnlock(reward)) rereadQueries(client, ['ChatEmoteSets']);
    const code = outcome.status === 'refused' ? outcome.code : undefined;
    const thrown = 'error' in outcome ? getErrorMessage(outcome.error) : null;
    if (powerUp) {
      track('power_ups_client_redemption_error', {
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

import { useMemo } from 'react';
import { useTrack } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import type { RewardOption } from '../model';

/** The properties that every points event needs. Each kind of reward adds its own. */
type RewardProps = { reward_id: string; reward_type: string } & Record<
  string,
  string | number | boolean | null
>;

export function getRewardTrackingType({ kind, pricingType }: Partial<RewardOption>): string {
  if (kind === 'automatic') return pricingType === 'ZIBS' ? 'default_power_ups' : 'automatic';
  return pricingType === 'ZIBS' ? 'custom_power_ups' : 'custom';
}

/** Names a tile's reward in an event. */
export const rewardEventProps = (reward: RewardOption) => ({
  reward_id: reward.id,
  reward_type: getRewardTrackingType(reward),
  reward_type_detail: null,
});

/** What `trackSpend` takes for a tile's reward. */
export const rewardSpendProps = (reward: RewardOption, transactionId: string) => ({
  ...rewardEventProps(reward),
  points_spent: reward.cost,
  transaction_uuid: transactionId,
});

/** The events that rewards, goals and predictions share. Each adds the channel and the tray's view id. */
export function usePointsEvents(viewId?: string) {
  const track = useTrack();
  const { id, login } = useChannel();
  return useMemo(() => {
    const view = { ...(login && { channel_login: login }), view_uuid: viewId ?? '' };
    return {
      trackImpression(props: RewardProps & { position: number }): void {
        track('channel_points_client_reward_impression', {
          channel_id: id ?? '',
          ...view,
          ...props,
        });
      },
      trackSelect(props: RewardProps): void {
        track('channel_points_client_select_reward', {
          ...(id && { channel_id: id }),
          ...view,
          ...props,
        });
      },
      trackSpend(props: RewardProps & { points_spent: number; transaction_uuid: string }): void {
        track('channel_points_client_spend_points', {
          channel_id: id ?? '',
          channel_login: login,
          ...(viewId && { view_uuid: viewId }),
          ...props,
        });
      },
    };
  }, [track, id, login, viewId]);
}

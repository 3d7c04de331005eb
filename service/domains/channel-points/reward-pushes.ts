/*
 * Turns rewards and images into the snake_case form of the push messages and publishes rewards on
 * their channel's topic.
 */
import { rewardSettings } from '#app/pubsub/topics';
import type { ServiceContext } from '../../part';
import type { WorldUser } from '../../world';
import type { CustomReward } from './catalogue';
import { isInStock } from './state';

/**
 * Stored image paths have no origin, so '/images/reward/drop.svg' gets the service's own in front,
 * read at the time of the call.
 */
export function wireImage(service: ServiceContext, image: { url: string }) {
  const url = service.origin() + image.url;
  return { url_1x: url, url_2x: url, url_4x: url };
}

export function publishReward(
  service: ServiceContext,
  channel: WorldUser,
  reward: CustomReward,
  action: 'created' | 'updated' = 'updated',
): void {
  // Call this after changing the reward, since the stock is worked out at this moment. Sold out
  // and used up are not sent separately; both reach clients only as is_in_stock false.
  const wire = {
    id: reward.id,
    title: reward.title,
    prompt: reward.prompt,
    cost: reward.cost,
    pricing_type: reward.pricingType,
    zibs_cost: reward.zibsCost,
    background_color: reward.backgroundColor,
    default_image: wireImage(service, reward.defaultImage),
    is_enabled: reward.isEnabled,
    is_in_stock: isInStock(service.world, reward),
    is_paused: reward.isPaused,
    is_sub_only: reward.isSubOnly,
    is_user_input_required: reward.isUserInputRequired,
    cooldown_expires_at: reward.cooldownExpiresAt,
  };
  // The message type and the key under `data` go together: 'custom-reward-created' carries
  // new_reward, 'custom-reward-updated' carries updated_reward.
  service.publish(rewardSettings(channel.id), {
    type: `custom-reward-${action}`,
    data: action === 'created' ? { new_reward: wire } : { updated_reward: wire },
  });
}

import { usePubsubTopic } from '../client';
import { mysteryGiftPurchase } from '../topics';

export interface GiftSubEvent {
  uuid: string;
  gifterUserID: string;
  gifterDisplayName: string;
  gifterLogin: string;
  giftCount: number;
  tier: string;
  isAnonymous: boolean;
  giftToLiveFollowers: boolean;
}

export interface GiftSubServiceProps {
  channelId: string;
  onGiftSub(gift: GiftSubEvent): void;
}

export function GiftSubService({ channelId, onGiftSub }: GiftSubServiceProps) {
  usePubsubTopic(mysteryGiftPurchase(channelId), (purchase) =>
    onGiftSub({
      uuid: purchase.uuid,
      gifterUserID: purchase.user_id,
      gifterDisplayName: purchase.display_name,
      gifterLogin: purchase.user_name,
      giftCount: purchase.count,
      tier: purchase.tier,
      isAnonymous: purchase.is_anonymous ?? false,
      giftToLiveFollowers: purchase.gift_to_live_followers ?? false,
    }),
  );
  return null;
}

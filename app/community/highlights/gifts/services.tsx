import { type GiftSubEvent, GiftSubService, giftSubKey } from '#app/pubsub';
import { useViewIds } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import {
  CommunityHighlightEventType,
  lasting,
  pushHighlight,
  useHighlightDispatch,
  useIsZelvaneInProgress,
} from '../store';
import {
  bannerDurationSeconds,
  type CommunityGiftPayload,
  communityGiftDurationSeconds,
  MIN_COMMUNITY_GIFTS,
  type MysteryGiftPayload,
  mysteryGiftHighlightVariant,
} from './model';

export function MysterySubGiftHighlightService({ channelId }: HighlightServiceProps) {
  const dispatch = useHighlightDispatch();
  const nextViewId = useViewIds();
  const isZelvaneInProgress = useIsZelvaneInProgress();
  function onGiftSub({ giftCount, ...gift }: GiftSubEvent) {
    const type = mysteryGiftHighlightVariant();
    if (isZelvaneInProgress || type !== CommunityHighlightEventType.MysterySubGift) return;
    const payload: MysteryGiftPayload = { ...gift, mysteryGiftCount: giftCount };
    const lifetime = lasting(bannerDurationSeconds(giftCount));
    dispatch(
      pushHighlight(
        { type, payload },
        giftSubKey(gift.uuid),
        nextViewId('mystery-sub-gift-view'),
        false,
        lifetime,
      ),
    );
  }
  return <GiftSubService channelId={channelId} onGiftSub={onGiftSub} />;
}

export function CommunityGiftHighlightService({ channelId }: HighlightServiceProps) {
  const dispatch = useHighlightDispatch();
  const nextViewId = useViewIds();
  function onGiftSub({ giftCount, giftToLiveFollowers: _audience, ...gift }: GiftSubEvent) {
    const type = mysteryGiftHighlightVariant();
    if (type !== CommunityHighlightEventType.CommunityGift || giftCount < MIN_COMMUNITY_GIFTS) return;
    const payload: CommunityGiftPayload = { ...gift, mysteryGiftCount: giftCount };
    const lifetime = lasting(communityGiftDurationSeconds(giftCount));
    dispatch(
      pushHighlight(
        { type, payload },
        giftSubKey(gift.uuid),
        nextViewId('community-gift-view'),
        false,
        lifetime,
      ),
    );
  }
  return <GiftSubService channelId={channelId} onGiftSub={onGiftSub} />;
}

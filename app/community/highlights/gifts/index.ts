import { lazyComponent } from '#app/components';
import { type HighlightKind, type HighlightRegistration, highlightRegistrationLabels } from '../registry';
import { CommunityHighlightEventType, lifetimeCountdown } from '../store';
import type { CommunityGiftPayload, MysteryGiftPayload } from './model';
import { GiftHighlightService } from './service';

export type { CommunityGiftPayload } from './model';
export { communityGiftCard, massGiftEntry } from './service';

const mysterySubGiftHighlightRegistration: HighlightRegistration<MysteryGiftPayload> = {
  type: CommunityHighlightEventType.MysterySubGift,
  label: highlightRegistrationLabels.mysterySubGift,
  renderer: lazyComponent(async () => (await import('./mystery-banner')).MysterySubGiftHighlightRenderer),
  compactCountdown: lifetimeCountdown,
};

const communityGiftHighlightRegistration: HighlightRegistration<CommunityGiftPayload> = {
  type: CommunityHighlightEventType.CommunityGift,
  label: highlightRegistrationLabels.communityGift,
  renderer: lazyComponent(async () => (await import('./card')).CommunityGiftHighlightRenderer),
  compactCountdown: lifetimeCountdown,
};

/** The earlier look of a gift. `communityGiftKind` has the service of both. */
export const mysterySubGiftKind: HighlightKind = { registration: mysterySubGiftHighlightRegistration };

export const communityGiftKind: HighlightKind = {
  registration: communityGiftHighlightRegistration,
  Service: GiftHighlightService,
};

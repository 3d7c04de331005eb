import { lazyComponent } from '#app/components';
import { type HighlightKind, type HighlightRegistration, highlightRegistrationLabels } from '../registry';
import { CommunityHighlightEventType, lifetimeCountdown } from '../store';
import type { CommunityGiftPayload, MysteryGiftPayload } from './model';
import { CommunityGiftHighlightService, MysterySubGiftHighlightService } from './services';

export { type CommunityGiftPayload, communityGiftDurationSeconds } from './model';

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

export const mysterySubGiftKind: HighlightKind = {
  registration: mysterySubGiftHighlightRegistration,
  Service: MysterySubGiftHighlightService,
};

export const communityGiftKind: HighlightKind = {
  registration: communityGiftHighlightRegistration,
  Service: CommunityGiftHighlightService,
};

import { lazyComponent } from '#app/components';
import type { CommunityBoostEvent } from '#app/pubsub';
import { type HighlightKind, type HighlightRegistration, highlightRegistrationLabels } from '../registry';
import { CommunityHighlightEventType, lifetimeCountdown } from '../store';
import { CommunityBoostHighlightService } from './service';

const communityBoostHighlightRegistration: HighlightRegistration<CommunityBoostEvent> = {
  type: CommunityHighlightEventType.CommunityBoost,
  label: highlightRegistrationLabels.communityBoost,
  renderer: lazyComponent(async () => (await import('./card')).CommunityBoostHighlightRenderer),
  compactCountdown: lifetimeCountdown,
};

export const communityBoostKind: HighlightKind = {
  registration: communityBoostHighlightRegistration,
  Service: CommunityBoostHighlightService,
};

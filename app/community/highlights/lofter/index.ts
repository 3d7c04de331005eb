import { lazyComponent } from '#app/components';
import type { LofterOpportunityEvent } from '#app/pubsub';
import { type HighlightKind, type HighlightRegistration, highlightRegistrationLabels } from '../registry';
import { CommunityHighlightEventType, lifetimeCountdown } from '../store';
import { LofterHighlightService } from './service';

const lofterHighlightRegistration: HighlightRegistration<LofterOpportunityEvent> = {
  type: CommunityHighlightEventType.LofterOpportunity,
  label: highlightRegistrationLabels.lofter,
  renderer: lazyComponent(async () => (await import('./card')).LofterHighlightRenderer),
  compactCountdown: lifetimeCountdown,
};

export const lofterKind: HighlightKind = {
  registration: lofterHighlightRegistration,
  Service: LofterHighlightService,
};

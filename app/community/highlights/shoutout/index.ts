import { lazyComponent } from '#app/components';
import type { ShoutoutEvent } from '#app/pubsub';
import { type HighlightKind, type HighlightRegistration, highlightRegistrationLabels } from '../registry';
import { CommunityHighlightEventType, lifetimeCountdown } from '../store';
import { ShoutoutHighlightService } from './service';

export { shoutoutCard, shoutoutEntry } from './service';

const shoutoutHighlightRegistration: HighlightRegistration<ShoutoutEvent> = {
  type: CommunityHighlightEventType.Shoutout,
  label: highlightRegistrationLabels.shoutout,
  renderer: lazyComponent(async () => (await import('./card')).ShoutoutHighlightRenderer),
  compactCountdown: lifetimeCountdown,
};

export const shoutoutKind: HighlightKind = {
  registration: shoutoutHighlightRegistration,
  Service: ShoutoutHighlightService,
};

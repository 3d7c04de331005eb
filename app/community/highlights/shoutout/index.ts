import { lazyComponent } from '#app/components';
import { type HighlightKind, type HighlightRegistration, highlightRegistrationLabels } from '../registry';
import { CommunityHighlightEventType, lifetimeCountdown } from '../store';
import type { ShoutoutHighlightPayload } from './payload';
import { ShoutoutHighlightService } from './service';

export { SHOUTOUT_DURATION_SECONDS } from './admission';

const shoutoutHighlightRegistration: HighlightRegistration<ShoutoutHighlightPayload> = {
  type: CommunityHighlightEventType.Shoutout,
  label: highlightRegistrationLabels.shoutout,
  renderer: lazyComponent(async () => (await import('./card')).ShoutoutHighlightRenderer),
  compactCountdown: lifetimeCountdown,
};

export const shoutoutKind: HighlightKind = {
  registration: shoutoutHighlightRegistration,
  Service: ShoutoutHighlightService,
};

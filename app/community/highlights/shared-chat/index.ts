import { lazyComponent } from '#app/components';
import type { SharedChatSessionEvent } from '#app/pubsub';
import { type HighlightKind, type HighlightRegistration, highlightRegistrationLabels } from '../registry';
import { CommunityHighlightEventType, lifetimeCountdown } from '../store';
import { SharedChatHighlightService } from './service';

export { sharedChatCard, sharedChatEntry } from './service';

const sharedChatHighlightRegistration: HighlightRegistration<SharedChatSessionEvent> = {
  type: CommunityHighlightEventType.SharedChat,
  label: highlightRegistrationLabels.sharedChat,
  renderer: lazyComponent(async () => (await import('./card')).SharedChatHighlightRenderer),
  compactCountdown: lifetimeCountdown,
};

export const sharedChatKind: HighlightKind = {
  registration: sharedChatHighlightRegistration,
  Service: SharedChatHighlightService,
  startsWithChat: true,
};

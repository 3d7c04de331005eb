import { lazyComponent } from '#app/components';
import { type HighlightKind, type HighlightRegistration, highlightRegistrationLabels } from '../registry';
import { CommunityHighlightEventType } from '../store';
import { type PinnedChatHighlightPayload, pinCountdown } from './model';
import { PinnedChatHighlightService } from './service';

const pinnedChatHighlightRegistration: HighlightRegistration<PinnedChatHighlightPayload> = {
  type: CommunityHighlightEventType.PinnedChat,
  label: highlightRegistrationLabels.pinnedChat,
  renderer: lazyComponent(async () => (await import('./bar')).PinnedChatHighlightRenderer),
  ownsChrome: true,
  compactCountdown: ({ event }) => pinCountdown(event.payload),
};

export const pinnedChatKind: HighlightKind = {
  registration: pinnedChatHighlightRegistration,
  Service: PinnedChatHighlightService,
  startsWithChat: true,
};

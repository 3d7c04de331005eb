import { lazyComponent } from '#app/components';
import {
  CommunityHighlightEventType,
  type HighlightKind,
  type HighlightRegistration,
  highlightRegistrationLabels,
} from '../highlights';
import { isIridescentTrovikPhase, type TrovikPayload } from './model';
import { TrovikHighlightService } from './service';

export const trovikHighlightRegistration: HighlightRegistration<TrovikPayload> = {
  type: CommunityHighlightEventType.Trovik,
  label: highlightRegistrationLabels.trovik,
  renderer: lazyComponent(async () => (await import('./card')).TrovikHighlightRenderer),
  expandable: ({ event }) => !isIridescentTrovikPhase(event.payload.postEndPhase),
  ownsChrome: true,
  fullBleed: true,
  roundsOwnContent: true,
  // The id is the channel's, so a recorded dismissal would refuse its next Trovik too.
  recordsDismissal: false,
};

export const trovikKind: HighlightKind = {
  registration: trovikHighlightRegistration,
  Service: TrovikHighlightService,
};

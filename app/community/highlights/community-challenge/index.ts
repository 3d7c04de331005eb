import { lazyComponent } from '#app/components';
import type { CommunityChallengeEvent } from '#app/pubsub';
import { type HighlightKind, type HighlightRegistration, highlightRegistrationLabels } from '../registry';
import { CommunityHighlightEventType, lifetimeCountdown } from '../store';
import { CommunityChallengeHighlightService } from './service';

const communityChallengeHighlightRegistration: HighlightRegistration<CommunityChallengeEvent> = {
  type: CommunityHighlightEventType.CommunityChallenge,
  label: highlightRegistrationLabels.communityChallenge,
  renderer: lazyComponent(async () => (await import('./card')).CommunityChallengeHighlightRenderer),
  compactCountdown: lifetimeCountdown,
};

export const communityChallengeKind: HighlightKind = {
  registration: communityChallengeHighlightRegistration,
  Service: CommunityChallengeHighlightService,
};

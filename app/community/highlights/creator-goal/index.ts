import { lazyComponent } from '#app/components';
import { type HighlightKind, type HighlightRegistration, highlightRegistrationLabels } from '../registry';
import { CommunityHighlightEventType } from '../store';
import { type CreatorGoalHighlightPayload, CreatorGoalHighlightService } from './service';

export { creatorGoalEntry, creatorGoalNewsText } from './service';

const creatorGoalHighlightRegistration: HighlightRegistration<CreatorGoalHighlightPayload> = {
  type: CommunityHighlightEventType.CreatorGoal,
  label: highlightRegistrationLabels.creatorGoal,
  renderer: lazyComponent(async () => (await import('./card')).CreatorGoalHighlightRenderer),
  fullBleed: true,
  roundsOwnContent: true,
};

export const creatorGoalKind: HighlightKind = {
  registration: creatorGoalHighlightRegistration,
  Service: CreatorGoalHighlightService,
};

import { lazyComponent } from '#app/components';
import { getPredictionEndMs, getPredictionProgress } from '#app/pubsub';
import type { PredictionPayload } from '../../predictions';
import { type HighlightKind, type HighlightRegistration, highlightRegistrationLabels } from '../registry';
import { CommunityHighlightEventType, lifetimeCountdown } from '../store';
import { predictionLineText } from './ended-text';
import { CommunityPredictionHighlightService } from './service';

export { predictionEndedText } from './ended-text';
export {
  ENTRY_RESULT_SECONDS,
  openPredictionCountdown,
  predictionCard,
  predictionEntry,
} from './tracker';

const communityPredictionHighlightRegistration: HighlightRegistration<PredictionPayload> = {
  type: CommunityHighlightEventType.CommunityPrediction,
  label: highlightRegistrationLabels.communityPrediction,
  renderer: lazyComponent(async () => (await import('./card')).CommunityPredictionHighlightRenderer),
  fullBleed: true,
  roundsOwnContent: true,
  ownsChrome: true,
  compactText: ({ event }, intl) => predictionLineText(intl, event.payload),
  compactCountdown(highlight) {
    const ending = lifetimeCountdown(highlight);
    if (ending) return ending;
    const { payload } = highlight.event;
    const progress = getPredictionProgress(payload.status, payload);
    const endTimeMs = getPredictionEndMs(payload.status, payload);
    if (!progress || endTimeMs === null) return null;
    return { duration: progress.durationSeconds, durationRemaining: progress.remainingSeconds, endTimeMs };
  },
};

export const communityPredictionKind: HighlightKind = {
  registration: communityPredictionHighlightRegistration,
  Service: CommunityPredictionHighlightService,
  startsWithChat: true,
};

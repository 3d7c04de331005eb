import { HOST_EVENTS } from '#app/host';
import { addHostSwitches, answerWithEvent, playHostModule } from './registry';

declare global {
  interface VexoraHost {
    /** The events that the app has handed to the survey service, oldest first. */
    surveyEvents: string[];
  }
}

/** The store's review prompt, which always reports that it showed, and the survey service. */
export function playPrompts(): void {
  const surveyEvents: string[] = [];
  playHostModule('VexoraRNStoreReview', {
    requestReview: () => answerWithEvent(HOST_EVENTS.storeReviewOutcome, { outcome: 'impression' }),
  });
  playHostModule('VexoraRNSprig', { trackEventForSurvey: (event: string) => void surveyEvents.push(event) });
  addHostSwitches({ surveyEvents });
}

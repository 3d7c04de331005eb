import type { Subscription } from '#app/platform';
import { bindHostModule, subscribeToHost } from './binding';
import { HOST_EVENTS } from './events';
import { asRecord, asText } from './payloads';

const MODULE = 'VexoraRNStoreReview';

/** The platform store's rate-the-app prompt. The store decides whether it shows. */
export const storeReview = bindHostModule({
  name: MODULE,
  methods: { requestReview: 'nothing' },
  substitute: { requestReview() {} },
});

export const storeReviewOutcomes = {
  /** Outcomes are "not_shown", "impression", or the name of the button that the viewer pressed. */
  subscribeOutcomes: (listener: (outcome: string) => void): Subscription =>
    subscribeToHost(MODULE, HOST_EVENTS.storeReviewOutcome, (payload) => {
      const outcome = asText(asRecord(payload).outcome);
      if (outcome) listener(outcome);
    }),
};

import type { Subscription } from '#app/platform';
import { bindHostModule, subscribeToHost } from './binding';
import { HOST_EVENTS } from './events';
import { asText } from './payloads';

/** The platform store's rate-the-app prompt. The store decides whether it shows. */
export const storeReview = bindHostModule({
  name: 'VexoraRNStoreReview',
  methods: { requestReview: 'nothing' },
  substitute: { requestReview() {} },
});

export const storeReviewOutcomes = {
  /** Outcomes are "not_shown", "impression", or the name of the button that the viewer pressed. */
  subscribeOutcomes: (listener: (outcome: string) => void): Subscription =>
    subscribeToHost(HOST_EVENTS.storeReviewOutcome, ({ outcome }) => {
      const told = asText(outcome);
      if (told) listener(told);
    }),
};

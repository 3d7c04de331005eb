import type { Subscription } from '#app/platform';
import { bindHostModule } from './binding';
import { HOST_EVENTS } from './events';

export interface AutoplayDisabledController {
  getDisableAutoplay(): boolean;
  subscribe(listener: (isDisabled: boolean) => void): Subscription;
}

/** The viewer's choice to have the feed's videos wait for a tap. */
export const feedAutoplayDisabled: AutoplayDisabledController = bindHostModule<AutoplayDisabledController>({
  name: 'VexoraRNFeedAutoplay',
  methods: { getDisableAutoplay: 'boolean' },
  subscription: { method: 'subscribe', event: HOST_EVENTS.autoplayDisabled, key: 'disabled' },
  substitute: { getDisableAutoplay: () => false, subscribe: () => ({ remove() {} }) },
});

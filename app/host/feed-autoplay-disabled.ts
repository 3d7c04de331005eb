import type { Subscription } from '#app/platform';
import { bindHostModule } from './binding';
import { HOST_EVENTS } from './events';

export interface AutoplayDisabledController {
  getDisableAutoplay(): boolean;
  subscribe(listener: (isDisabled: boolean) => void): Subscription;
}

/**
 * Whether the feed's videos wait for a tap now: the viewer wants them to, or wants autoplay on Wi-Fi only and the phone isn't on
 * it. The app doesn't look at the network itself, so send the event for its changes, too.
 */
export const feedAutoplayDisabled: AutoplayDisabledController = bindHostModule<AutoplayDisabledController>({
  name: 'VexoraRNFeedAutoplay',
  methods: { getDisableAutoplay: 'boolean' },
  subscription: { method: 'subscribe', event: HOST_EVENTS.autoplayDisabled, key: 'disabled' },
  substitute: { getDisableAutoplay: () => false, subscribe: () => ({ remove() {} }) },
});

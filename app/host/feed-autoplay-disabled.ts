import type { Subscription } from '#app/platform';
import { bindHostModule } from './binding';

export interface AutoplayDisabledController {
  getDisableAutoplay(): boolean;
  subscribe(listener: (isDisabled: boolean) => void): Subscription;
}

/** The viewer's own choice, as the host keeps it. */
export const feedAutoplayDisabled: AutoplayDisabledController = bindHostModule<AutoplayDisabledController>({
  name: 'VexoraRNFeedAutoplay',
  methods: { getDisableAutoplay: 'boolean' },
  subscription: { method: 'subscribe', event: 'VexoraRNFeedAutoplay:disabled', key: 'disabled' },
  substitute: { getDisableAutoplay: () => false, subscribe: () => ({ remove() {} }) },
});

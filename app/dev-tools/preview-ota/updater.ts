import { bindHostModule } from '#app/host';
import { noop, type Subscription } from '#app/platform';
import { OtaError } from './errors';

export interface BundleUpdate {
  bundleId: string;
  fileUrl: string;
  fileHash: string;
  status: 'UPDATE';
}

interface OtaUpdaterModule {
  getFingerprintHash(): string | null;
  getActiveBundleId(): string | null;
  /** Reports the download's progress, from 0 to 1. */
  subscribeProgress(listener: (progress: number) => void): Subscription;
  /** Downloads and verifies a bundle. Resolves true once it is staged for the next launch. */
  updateBundle(update: BundleUpdate): Promise<boolean>;
}

/** The host's over-the-air bundle updater. */
export const otaUpdater = bindHostModule<OtaUpdaterModule>({
  name: 'VexoraRNOtaUpdater',
  methods: {
    getFingerprintHash: 'string',
    getActiveBundleId: 'string',
    updateBundle: 'promise',
  },
  subscription: { method: 'subscribeProgress', event: 'VexoraRNOtaUpdater:progress', key: 'progress' },
  substitute: {
    getFingerprintHash: () => null,
    getActiveBundleId: () => null,
    subscribeProgress: () => ({ remove: noop }),
    updateBundle: () => Promise.reject(new OtaError('UPDATER_UNAVAILABLE')),
  },
});

export type OtaUpdater = typeof otaUpdater;

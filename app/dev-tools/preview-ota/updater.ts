import { bindHostModule, HOST_EVENTS } from '#app/host';
import { noop, type Subscription } from '#app/platform';
import { OtaError } from './errors';

export interface BundleUpdate {
  bundleId: string;
  fileUrl: string;
  fileHash: string;
  status: 'UPDATE';
}

interface OtaUpdaterModule {
  /** Names the native side that a bundle must fit. */
  getFingerprintHash(): string | null;
  getActiveBundleId(): string | null;
  /** Reports the download's progress, from 0 to 1. */
  subscribeProgress(listener: (progress: number) => void): Subscription;
  /** Downloads a bundle and checks it against `fileHash`. Resolves to true once it is staged for the next launch. */
  updateBundle(update: BundleUpdate): Promise<boolean>;
}

/** Installs other bundles, for staff builds. */
export const otaUpdater = bindHostModule<OtaUpdaterModule>({
  name: 'VexoraRNOtaUpdater',
  methods: {
    getFingerprintHash: 'string',
    getActiveBundleId: 'string',
    updateBundle: 'promise',
  },
  subscription: { method: 'subscribeProgress', event: HOST_EVENTS.otaProgress, key: 'progress' },
  substitute: {
    getFingerprintHash: () => null,
    getActiveBundleId: () => null,
    subscribeProgress: () => ({ remove: noop }),
    updateBundle: () => Promise.reject(new OtaError('UPDATER_UNAVAILABLE')),
  },
});

export type OtaUpdater = typeof otaUpdater;

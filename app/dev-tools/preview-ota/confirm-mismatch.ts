import { alerts } from '#app/platform';
import type { FingerprintMismatch } from './contract';

/** Asks through a system alert, which outlives the panel: the install holds its claim until it gets an answer. */
export const confirmFingerprintMismatch = (mismatch: FingerprintMismatch): Promise<boolean> =>
  new Promise((resolve) =>
    alerts().show({
      title: 'Install bundle with a different fingerprint?',
      message: `Installed: ${mismatch.installedFingerprint ?? 'Unavailable'}\nBundle: ${mismatch.bundleFingerprint}`,
      dismissible: false,
      buttons: [
        { text: 'Cancel', style: 'cancel', onPress: () => resolve(false) },
        { text: 'Install Once', onPress: () => resolve(true) },
      ],
    }),
  );

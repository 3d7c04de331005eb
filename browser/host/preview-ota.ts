import { HOST_EVENTS } from '#app/host';
import { emitHostEvent, playHostModule } from './registry';

const FINGERPRINT = 'fp-7c1e94';
const ACTIVE_RELEASE = 'main-411';
const PROGRESS_STEPS = 20;
const PROGRESS_STEP_MS = 100;

async function fetchPreviewJson(url: string): Promise<unknown> {
  const response = await fetch(url);
  if (response.ok) return response.json();
  const code = response.status === 401 ? 'PREVIEW_OTA_AUTHENTICATION_FAILED' : 'PREVIEW_OTA_FAILED';
  throw Object.assign(new Error(`The preview service answered ${response.status}`), { code });
}

/** Plays a download of two seconds, and refuses a release whose id begins with "corrupt". Stages nothing. */
async function updateBundle({ bundleId }: { bundleId: string }): Promise<boolean> {
  for (let step = 1; step <= PROGRESS_STEPS; step++) {
    await new Promise((resolve) => setTimeout(resolve, PROGRESS_STEP_MS));
    emitHostEvent(HOST_EVENTS.otaProgress, { progress: step / PROGRESS_STEPS });
  }
  return !bundleId.startsWith('corrupt');
}

export function playPreviewOta(): void {
  playHostModule('VexoraRNPreviewOtaModule', { fetchPreviewJson });
  playHostModule('VexoraRNOtaUpdater', {
    getFingerprintHash: () => FINGERPRINT,
    getActiveBundleId: () => ACTIVE_RELEASE,
    updateBundle,
  });
}

import type { EppoConfig } from '#app/flags/portable';
import { startExperiments } from '#web/platform';

declare global {
  interface Window {
    /** The experiment configuration, as the serving layer wrote it into the document. */
    __eppoConfig?: EppoConfig | null;
  }
}

startExperiments(window.__eppoConfig);

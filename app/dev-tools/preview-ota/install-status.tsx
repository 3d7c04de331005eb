/*
 * Turns the install session into one status line, with a progress bar while the bundle is being
 * installed. The two tables are full Records, so a new stage or failure doesn't compile until it
 * has a text.
 */
import { ProgressBar } from '#app/components';
import { StatusLine } from '../controls';
import type { PreviewFailure } from './errors';
import { type InstallStage, usePreviewOtaSessionSelector } from './session-store';

const STAGE_TEXTS: Record<InstallStage, string> = {
  idle: '',
  fetching: 'Fetching the release…',
  confirming: 'Waiting for your answer…',
  installing: 'Installing…',
  installed: 'Installed. Restart the app to run it.',
  failed: 'The install failed.',
  cancelled: 'The install was cancelled.',
};

const FAILURE_TEXTS: Record<PreviewFailure, string> = {
  authentication: 'The preview service refused the login.',
  unavailable: 'This build can’t install the release.',
  install: 'The updater didn’t stage the bundle.',
  'invalid-response': 'The release couldn’t be read.',
};

/** The stage of the running install, or the outcome of the last one. */
export function InstallStatus() {
  const { stage, progress, failure, attemptedReleaseId } = usePreviewOtaSessionSelector((session) => session);
  // Null and empty parts are dropped before the join. With release r7 and a refused login the line
  // reads "r7: The install failed. The preview service refused the login."
  const parts = [
    attemptedReleaseId && `${attemptedReleaseId}:`,
    STAGE_TEXTS[stage],
    failure && FAILURE_TEXTS[failure],
  ];
  // The store keeps progress as a fraction and the bar gets hundredths of the whole, so 0.13
  // becomes 13.
  return (
    <StatusLine text={parts.filter(Boolean).join(' ')} testID="preview-ota-status">
      {stage === 'installing' && (
        <ProgressBar
          value={progress * 100}
          accessibilityLabel="Install progress"
          testID="preview-ota-progress"
        />
      )}
    </StatusLine>
  );
}

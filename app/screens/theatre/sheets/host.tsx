import { memo } from 'react';
import { lazyComponent } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { useChannel } from '#app/theatre-session';
import { SheetsCrashReset } from './crash-reset';
import { lazySheet } from './lazy-sheet';

const PlaybackSettings = lazySheet(
  (state) => state.settingsOpen,
  async () => (await import('../settings/sheet')).PlaybackSettingsSheet,
);
export const CaptionSettings = lazySheet(
  (state) => state.captionSettingsOpen,
  async () => (await import('../captions/editor')).CaptionSettingsSheet,
);
export const AgeVerification = lazyComponent(
  async () => (await import('../gates/verification')).AgeVerificationFlow,
);

/** Every sheet of the live theatre. Each selects its own flag; a crash in one leaves video and chat running. */
export const TheatreSheets = memo(function TheatreSheets({
  ageVerificationPresenting = false,
}: {
  ageVerificationPresenting?: boolean;
}) {
  const { id, login } = useChannel();
  return (
    <ErrorBoundary
      name="TheatreSheets"
      resetKeys={[login]}
      renderFallback={(retry) => <SheetsCrashReset onNextOpen={retry} />}
    >
      <PlaybackSettings />
      <CaptionSettings />
      {ageVerificationPresenting && <AgeVerification key={login} channelId={id} channelLogin={login} />}
    </ErrorBoundary>
  );
});

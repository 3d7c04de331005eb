import { useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { lazyComponent, SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { useUsageLimitGateActive } from '../safety';
import { messages } from './messages';
import { useChallengeQueue } from './queue';

const ChallengeOverlay = lazyComponent(async () => (await import('./overlay')).ChallengeOverlay);

function AbortWithSnackbar({ message, onDone }: { message: string; onDone(): void }) {
  const { addSnackbar } = useSnackbar();
  const hasShown = useRef(false);
  useEffect(() => {
    if (hasShown.current) return;
    hasShown.current = true;
    addSnackbar({ message, type: 'error', duration: SNACKBAR_DURATION.longest });
    onDone();
  });
  return null;
}

/**
 * Shows the service's challenges over any screen, one at a time in the order of their arrival. Every surface has a
 * host; the top one takes the challenges, as the viewer can't see the others.
 */
export function ChallengeGatesHost({ isTopSurface }: { isTopSurface: boolean }) {
  const { formatMessage } = useIntl();
  const head = useChallengeQueue(isTopSurface);
  // Nothing may open above the usage limit's takeover.
  const isTimeUp = useUsageLimitGateActive();
  if (!head || isTimeUp) return null;

  const { key, presentation, finish } = head;
  if (presentation.kind === 'outright-deny') {
    const message = formatMessage(messages.outrightDeny);
    return <AbortWithSnackbar key={key} message={message} onDone={() => finish('dismissed')} />;
  }
  const giveUp = (
    <AbortWithSnackbar message={formatMessage(messages.reauthUnsupported)} onDone={() => finish('failure')} />
  );
  return (
    <ErrorBoundary key={key} name="ChallengeOverlay" fallback={giveUp}>
      <ChallengeOverlay presentation={presentation} onOutcome={finish} />
    </ErrorBoundary>
  );
}

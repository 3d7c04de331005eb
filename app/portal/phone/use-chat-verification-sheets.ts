import { useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { type AnalyticsClient, clock, noop, useMountedRef } from '#app/platform';
import { useScreenName } from '#app/telemetry';
import { makeVerificationTracker, type TrackedChannel } from './tracking';

const RETRY_MS = 1500;

const messages = defineMessages({
  reload: {
    id: 'Verification.reload',
    defaultMessage: "You're verified! Reload the channel to start chatting.",
  },
});

interface ChatVerificationInput extends Omit<TrackedChannel, 'screenName'> {
  /** Refetches the account's restrictions. Must reject when it fails. */
  refetchAccountReasons(): Promise<unknown>;
  track: AnalyticsClient['track'] | undefined;
}

/** What a chat hands to the verification sheets. */
export function useChatVerificationSheets({
  refetchAccountReasons,
  track,
  ...channel
}: ChatVerificationInput) {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const screenName = useScreenName();
  const isMounted = useMountedRef();
  const cancelRetry = useRef(noop);
  useEffect(() => () => cancelRetry.current(), []);

  function adviseReload(): void {
    if (!isMounted.current) return;
    addSnackbar({
      message: formatMessage(messages.reload),
      type: 'info',
      fullWidth: true,
      duration: SNACKBAR_DURATION.long,
    });
  }

  function retryOnce(): void {
    if (!isMounted.current) return;
    cancelRetry.current();
    const timer = clock().setTimeout(() => void refetchAccountReasons().catch(adviseReload), RETRY_MS);
    cancelRetry.current = () => clock().clearTimeout(timer);
  }

  return {
    /** Reads the account's restrictions again, so that chat opens. */
    handleVerified: () => void refetchAccountReasons().catch(retryOnce),
    trackInteraction: makeVerificationTracker(track, { ...channel, screenName }),
  };
}

import { type MessageDescriptor, useIntl } from 'react-intl';
import { Button, loadFailureMessages } from '#app/components';
import { useChannel, useChannelRecord, useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';
import { useIsOnAir } from '../layout';
import { useLiveTheatre } from '../state';
import { messages } from './messages';
import { NoticeCover, type NoticeCoverProps } from './notice-cover';
import { CorvaleOfflineOverlay } from './offline-overlay';

interface Notice {
  message: MessageDescriptor;
  /** Whether a retry may succeed. */
  canRetry?: boolean;
}

const NOTICES: Readonly<Record<string, Notice>> = {
  network: { message: messages.network, canRetry: true },
  unauthorized: { message: messages.refused, canRetry: true },
  geo_blocked: { message: messages.elsewhere },
};
const OFFLINE: Notice = { message: messages.offline };
const FAILED: Notice = { message: messages.failed, canRetry: true };

/** Why there is nothing to play or pause: the broadcast is over, or the viewer can't watch it. */
export function usePlaybackStop(): 'offline' | 'error' | null {
  const { isLive } = useChannel();
  const { isLoading } = useLiveTheatre('channel');
  const channel = useChannelRecord();
  const errorReason = useTheatreSelector((state) => state.effectivePlayerErrorReason);
  const { isSubOnlyPreviewExpired } = useLiveTheatre('viewer');
  const isOnAir = useIsOnAir(isLive);
  // While the channel loads, its data can be that of an earlier visit, which doesn't tell whether it is live now.
  if (channel !== null && !isLoading && !isOnAir) return 'offline';
  // The channel decides what is offline: a live one whose stream is missing has failed, and can be retried.
  const hasFailed = errorReason !== null && !(isLoading && errorReason === 'offline');
  return hasFailed || isSubOnlyPreviewExpired ? 'error' : null;
}

/**
 * Explains over the video why it isn't playing, and offers an action. Renders nothing while it plays or a
 * gate is shown. Touches outside its buttons pass through.
 */
export function PlaybackNotice({ below }: Pick<NoticeCoverProps, 'below'>) {
  const { displayName } = useChannel();
  const { activeGate } = useLiveTheatre('gates');
  const { restart } = useLiveTheatre('playback');
  const { leaveTheatre } = useLiveTheatre('actions');
  const reason = useTheatreSelector((state) => state.effectivePlayerErrorReason);
  const hasPlayed = useTheatreSelector((state) => state.videoLoadingContext.hasPlayed);
  const store = useTheatreStoreApi();
  const isRewound = useTheatreSelector((state) => state.dvrContent !== null);
  const stop = usePlaybackStop();
  const { formatMessage } = useIntl();
  if (activeGate || !stop) return null;
  const isOffline = stop === 'offline';
  if (isOffline && hasPlayed) return <CorvaleOfflineOverlay onReturnHome={leaveTheatre} />;

  const notice = Object.hasOwn(NOTICES, reason ?? '') ? NOTICES[reason ?? ''] : FAILED;
  const { message, canRetry } = isOffline ? OFFLINE : (notice ?? FAILED);
  return (
    <NoticeCover
      message={formatMessage(message, { channel: displayName })}
      below={below}
      testID="playback-notice"
    >
      {canRetry && (
        <Button onPress={restart} testID="playback-notice-retry">
          {formatMessage(loadFailureMessages.retry)}
        </Button>
      )}
      <Button
        variant={canRetry ? 'secondary' : 'primary'}
        // A rewound viewer came from the live stream, which may well play while its archive fails.
        onPress={isRewound ? () => store.getState().setDvrContent(null) : leaveTheatre}
        testID="playback-notice-go-back"
      >
        {formatMessage(isOffline ? messages.returnHome : messages.goBack)}
      </Button>
    </NoticeCover>
  );
}

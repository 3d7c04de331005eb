import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, useIsOnlyWatching, useSnackbar } from '#app/components';
import { hostNavigation as appHostNavigation } from '#app/host';
import { useIsSeen, useLatestRef } from '#app/platform';
import { type TheatreState, useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';

const messages = defineMessages({
  wentOffline: {
    id: 'J+KVjX',
    defaultMessage: "{channelDisplayName} went offline. You're watching the past broadcast.",
  },
});

interface DvrStreamEndHandoffOptions {
  channelDisplayName: string;
  /** Whether the stream has ended; null while that is unknown. */
  streamEnded: boolean | null;
  /** Whether the viewer may not see the video now, or doesn't want to. The host takes over once that has changed. */
  isBlocked?: boolean;
  hostNavigation?: Pick<typeof appHostNavigation, 'openVodForEndedStream'>;
}

/** The host's video screen plays at once, and with sound, so whoever has paused or muted the stream stays until they change that. */
const isReady = (state: TheatreState) =>
  state.dvrStreamEndHandoff === 'pending' &&
  state.dvrContent !== null &&
  state.theatreFullScreen &&
  state.isPlaying &&
  !state.isMuted &&
  (state.playbackDuration > 0 || state.dvrContent.offsetSeconds >= 0);

/** Hands a rewinding viewer over to the host's video screen when the stream ends, or says that the archive plays on. */
export function useDvrStreamEndHandoff(options: DvrStreamEndHandoffOptions): void {
  const { streamEnded, isBlocked = false } = options;
  const store = useTheatreStoreApi();
  const latest = useLatestRef({ ...options, intl: useIntl(), snackbar: useSnackbar() });

  useEffect(() => {
    if (streamEnded === true) store.getState().armDvrStreamEndHandoff();
    if (streamEnded === false) store.getState().resetDvrStreamEndHandoff();
  }, [store, streamEnded]);

  // The host's screen replaces the theatre, and with it an open page, such as the clip editor. In the background, the archive's
  // sound goes on.
  const isSeen = useIsSeen();
  // Nor may it replace chat and sheets under somebody who is saying goodbye, or giving a subscription. What is chosen in a sheet,
  // such as a reply, opens once that has closed.
  const isOnlyWatching = useIsOnlyWatching();
  const ready = useTheatreSelector(isReady) && !isBlocked && isSeen && isOnlyWatching;
  useEffect(() => {
    const theatre = store.getState();
    if (!ready || !isReady(theatre) || !theatre.dvrContent) return;
    theatre.completeDvrStreamEndHandoff();
    const { channelDisplayName, hostNavigation = appHostNavigation, intl, snackbar } = latest.current;
    const { vodId, offsetSeconds } = theatre.dvrContent;
    const offset = Math.max(0, theatre.playbackDuration > 0 ? theatre.playbackPosition : offsetSeconds);
    if (hostNavigation.openVodForEndedStream(vodId, offset, channelDisplayName)) return;
    const message = intl.formatMessage(messages.wentOffline, { channelDisplayName });
    snackbar.addSnackbar({ type: 'info', message, fullWidth: true });
  }, [ready, store, latest]);
}

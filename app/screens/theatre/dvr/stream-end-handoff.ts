import { useEffect, useMemo, useRef } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import { hostNavigation as appHostNavigation } from '#app/host';
import { useLatestRef } from '#app/platform';
import { usePubsubTopic, videoPlayback } from '#app/pubsub';
import { type TheatreState, useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';

const messages = defineMessages({
  wentOffline: {
    id: 'J+KVjX',
    defaultMessage: "{channelDisplayName} went offline. You're watching the past broadcast.",
  },
});

interface DvrStreamEndHandoffOptions {
  channelId: string | undefined;
  channelDisplayName: string;
  /** The current broadcast. Another id means a new broadcast, even if its push message was missed. */
  streamId: string | undefined;
  hostNavigation?: Pick<typeof appHostNavigation, 'openVodForEndedStream'>;
}

const isReady = ({ dvrStreamEndHandoff, dvrContent, theatreFullScreen, playbackDuration }: TheatreState) =>
  dvrStreamEndHandoff === 'pending' &&
  dvrContent !== null &&
  theatreFullScreen &&
  (playbackDuration > 0 || dvrContent.offsetSeconds >= 0);

/** Hands a rewinding viewer over to the host's video screen when the stream ends, or says that the archive plays on. */
export function useDvrStreamEndHandoff(options: DvrStreamEndHandoffOptions): void {
  const { channelId, streamId } = options;
  const store = useTheatreStoreApi();
  const latest = useLatestRef({ ...options, intl: useIntl(), snackbar: useSnackbar() });

  usePubsubTopic(
    useMemo(() => videoPlayback(channelId), [channelId]),
    ({ type }) => {
      if (type === 'stream-down') store.getState().armDvrStreamEndHandoff();
      if (type === 'stream-up') store.getState().resetDvrStreamEndHandoff();
    },
  );
  const lastStreamId = useRef(streamId);
  useEffect(() => {
    if (!streamId) return;
    if (lastStreamId.current && lastStreamId.current !== streamId)
      store.getState().resetDvrStreamEndHandoff();
    lastStreamId.current = streamId;
  }, [store, streamId]);

  const ready = useTheatreSelector(isReady);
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

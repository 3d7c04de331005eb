import { useCallback, useEffect, useRef } from 'react';
import { useLatestRef } from '#app/platform';
import { useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';
import { useRecheckOnReturn } from '../video';
import type { TheatreChannelState } from './use-theatre-channel';

/**
 * Asks for the channel again when a broadcast may have begun: the service says so, or the viewer comes back to
 * the app. A broadcast that follows another one plays from its own start.
 */
export function useLiveRecheck(channel: TheatreChannelState, restartPlayback: () => void): void {
  const store = useTheatreStoreApi();
  const { channelId, streamEnded } = channel;
  const latest = useLatestRef({ ...channel, restartPlayback });
  const endedStreamId = useRef<string | undefined>(undefined);
  useEffect(() => {
    if (streamEnded.ended) endedStreamId.current = latest.current.streamId;
  }, [streamEnded, latest]);

  const recheck = useCallback(async () => {
    const asked = latest.current;
    if (!asked.channelId) return;
    const answer = await asked.refetch().catch(() => null);
    const found = answer?.data?.channel;
    const now = latest.current;
    if (!found?.stream || found.id !== asked.channelId || now.channelId !== asked.channelId) return;
    // The service may go on naming for a while what it has told us is over.
    if (now.streamEnded.ended && found.stream.id === endedStreamId.current) return;
    now.streamEnded.markLive();
    const isPlaying = store.getState().playbackState === 'playing';
    if (!isPlaying && asked.streamId && found.stream.id !== asked.streamId) now.restartPlayback();
  }, [latest, store]);

  useEffect(() => {
    if (channelId && streamEnded.ended === false) void recheck();
  }, [channelId, streamEnded.ended, recheck]);
  const isRewound = useTheatreSelector((state) => state.dvrContent !== null);
  useRecheckOnReturn({ isRewound, recheck });
}

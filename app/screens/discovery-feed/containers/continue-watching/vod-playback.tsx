import { type RefObject, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  FEED_PLAYER_TYPE,
  type PlaybackState,
  type PlayerAPI,
  type PlayerContent,
  useKeepAwakeWhilePlaying,
} from '#app/player';
import { useMayPlayUnasked } from '#app/screens/shared/content-gates';
import { useAuth } from '#app/session';
import { feedMuted } from '#app/settings';
import { useStorage } from '#app/storage';
import { fsStyles, usePauseWhileObstructed } from '../../card-kit';
import { FeedMuteButton, FeedPlayOverlay, StreamLoadingSpinner } from '../../cards';
import { CardPlayer, vodMedia } from '../../cards/playback';
import { useWatchLimitSeconds, WatchTimer } from '../../cards/watch-timer';
import { type FeedContainerContext, useFeedServices } from '../../context';
import type { VideoContent } from '../../model';
import { useVodResumeSeek } from './resume-seek';

interface VodPlaybackProps {
  video: VideoContent;
  container: FeedContainerContext;
  playhead: RefObject<number>;
  isTapped: boolean;
  onCountingChange(isCounting: boolean): void;
  onTimedOut(): void;
}

/** The active card's video. Hidden and silent until it has reached the playhead, so its beginning never shows. */
export function VodPlayback({
  video,
  container: { edge, index },
  playhead,
  isTapped,
  onCountingChange,
  onTimedOut,
}: VodPlaybackProps) {
  const watchLimit = useWatchLimitSeconds();
  const { waits } = useFeedServices();
  const { getToken: getAuthToken } = useAuth();
  const { value: isMuted } = useStorage(feedMuted);
  const [state, setState] = useState<PlaybackState>('loading');
  const player = useRef<PlayerAPI | null>(null);
  const { isObstructed, isPausedByPhone } = usePauseWhileObstructed(player, state);
  const { isResumed, callbacks } = useVodResumeSeek({
    playhead,
    lengthSeconds: video.lengthSeconds ?? 0,
    onVideoPlaying: (atMs) => waits.onVideoPlaying(edge.id, atMs),
  });

  // As for a live preview: without sound, nobody may be watching.
  useKeepAwakeWhilePlaying(state === 'playing' && !isMuted);

  const content = useMemo<PlayerContent>(
    () => ({ type: 'vod', vodId: video.id, getAuthToken, playerType: FEED_PLAYER_TYPE }),
    [video.id, getAuthToken],
  );
  const media = useMemo(() => vodMedia(video), [video]);
  const isClosed = useMayPlayUnasked(media.gate) === false;
  const behaviors = useMemo(
    () => ({ muted: isMuted || !isResumed, autoplay: !isObstructed }),
    [isMuted, isResumed, isObstructed],
  );

  return (
    <>
      <View pointerEvents="none" style={[StyleSheet.absoluteFill, !isResumed && !isClosed && styles.hidden]}>
        <CardPlayer
          view={{ media, index, isTapped }}
          content={content}
          behaviors={behaviors}
          onInit={(api) => {
            player.current = api;
            callbacks.onInit(api);
            if (isTapped) waits.onTapToPlay(edge.id);
          }}
          onPlaybackStateChanged={(next) => {
            setState(next);
            callbacks.onPlaybackStateChanged(next);
          }}
          onPlaybackError={({ willRetry }) => willRetry || setState('idle')}
          onProgress={callbacks.onProgress}
          testID="continue-watching-player"
        />
      </View>
      <StreamLoadingSpinner loading={state !== 'idle' && (state === 'buffering' || !isResumed)} />
      {isPausedByPhone && isResumed && <FeedPlayOverlay onPlay={() => player.current?.play()} />}
      {watchLimit && (
        <WatchTimer
          playing={isResumed && state === 'playing'}
          allowanceSec={watchLimit}
          onCountingChange={onCountingChange}
          onTimedOut={onTimedOut}
        />
      )}
      <View style={fsStyles.actionButtonRow} pointerEvents="box-none">
        <FeedMuteButton />
      </View>
    </>
  );
}

const styles = StyleSheet.create({ hidden: { opacity: 0 } });

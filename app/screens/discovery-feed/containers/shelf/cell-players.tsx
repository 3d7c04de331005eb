import { useMemo, useState } from 'react';
import { clock } from '#app/platform';
import type { PlaybackState, PlayerAPI, PlayerContent } from '#app/player';
import {
  CardPlayer,
  type CardView,
  type ClipEnd,
  clipMedia,
  pickClipSourceUrl,
  streamMedia,
  useLiveContent,
} from '../../cards/playback';
import { createWatchTimeCounter, FROZEN_THRESHOLD_MS } from '../../clips/watch';
import { useFeedServices } from '../../context';
import type { ClipAsset, ClipContent, StreamContent } from '../../model';

/** Previews are silent: the focus moves by itself, and a cell has no mute button. */
const PREVIEW = { muted: true, autoplay: true, resizeMode: 'cover' } as const;

export interface CellPlayerProps extends Pick<CardView, 'index' | 'attribution'> {
  rowId: string;
}

export function StreamCellPlayer({ stream, rowId, ...view }: CellPlayerProps & { stream: StreamContent }) {
  const { broadcaster } = stream;
  return (
    <CardPlayer
      view={{ ...view, media: streamMedia(stream, broadcaster), isTapped: false }}
      waitingRowId={rowId}
      content={useLiveContent(stream, broadcaster?.login ?? '', false)}
      behaviors={PREVIEW}
      testID="feed-shelf-player"
    />
  );
}

/** The player's callbacks that loop a clip, and count how much of it was watched. */
function createClipLoop() {
  const counter = createWatchTimeCounter({
    now: () => clock().now(),
    frozenThresholdMs: FROZEN_THRESHOLD_MS,
  });
  counter.setOnScreen(true);
  let player: PlayerAPI | undefined;
  let loopIndex = 0;
  return {
    callbacks: {
      onInit(api: PlayerAPI): void {
        player = api;
      },
      onProgress: ({ position }: { position: number }) => counter.updatePosition(position),
      onPlaybackStateChanged(state: PlaybackState): void {
        counter.setPlaying(state === 'playing');
        if (state !== 'ended') return;
        loopIndex++;
        player?.seek(0);
        player?.play();
      },
    },
    end(): Omit<ClipEnd, 'teardownReason'> {
      const { secondsWatched, playerPosition = 0 } = counter.endPlayThrough();
      return { secondsWatched, playerPosition, loopIndex };
    },
  };
}

/** A clip's cell player. It loops, because a cell that is the only whole one keeps the focus. */
export function ClipCellPlayer({
  clip,
  asset,
  rowId,
  ...view
}: CellPlayerProps & { clip: ClipContent; asset: ClipAsset | null | undefined }) {
  const content = useMemo<PlayerContent | null>(() => {
    const url = pickClipSourceUrl(asset, clip.playbackAccessToken);
    return url ? { type: 'url', url } : null;
  }, [asset, clip]);
  const [loop] = useState(createClipLoop);
  const { getTeardownReason } = useFeedServices();
  if (!content) return null;
  return (
    <CardPlayer
      {...loop.callbacks}
      view={{
        ...view,
        media: clipMedia(clip, asset),
        isTapped: false,
        getClipEnd: () => ({ ...loop.end(), teardownReason: getTeardownReason() }),
      }}
      waitingRowId={rowId}
      content={content}
      behaviors={PREVIEW}
      testID="feed-shelf-player"
    />
  );
}

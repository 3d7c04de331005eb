import { useCallback, useMemo, useRef } from 'react';
import type { PlaybackState, PlayerAPI, PlayerContent } from '#app/player';
import {
  CardPlayer,
  type CardView,
  clipMedia,
  pickClipSourceUrl,
  streamMedia,
  useLiveContent,
} from '../../cards/playback';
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

/** Loops, because a cell that is the only whole one keeps the focus. */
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
  const player = useRef<PlayerAPI | null>(null);
  const loop = useCallback((state: PlaybackState) => {
    if (state !== 'ended') return;
    player.current?.seek(0);
    player.current?.play();
  }, []);
  if (!content) return null;
  return (
    <CardPlayer
      view={{ ...view, media: clipMedia(clip, asset), isTapped: false }}
      waitingRowId={rowId}
      content={content}
      behaviors={PREVIEW}
      onInit={(api) => {
        player.current = api;
      }}
      onPlaybackStateChanged={loop}
      testID="feed-shelf-player"
    />
  );
}

import { parseAtMs } from '../../model';

type Maybe<T> = T | null | undefined;

export interface RecapChannel {
  id: string;
  login?: Maybe<string>;
  displayName?: Maybe<string>;
  profileImageURL?: Maybe<string>;
}

interface RecapClip {
  title?: Maybe<string>;
  assets?: Maybe<
    readonly { creationState?: Maybe<string>; thumbnailURL?: Maybe<string>; aspectRatio?: Maybe<number> }[]
  >;
}

/** The fields of a recap that a shelf's query must select. */
export interface Recap {
  id: string;
  title?: Maybe<string>;
  streamStartAt?: Maybe<string>;
  streamEndAt?: Maybe<string>;
  postedAt?: Maybe<string>;
  channel?: Maybe<RecapChannel>;
  clips?: Maybe<readonly { clip?: Maybe<RecapClip> }[]>;
}

export interface DrawableClip {
  clip: RecapClip;
  thumbnailUrl: string;
  /** The position in the recap, counting entries that can't be shown. */
  index: number;
}

/** The clips that have a finished thumbnail: the portrait one if there is one, or simply the first. */
export function drawableClips(recap: Recap, pick: 'portrait' | 'first' = 'portrait'): DrawableClip[] {
  return (recap.clips ?? []).flatMap(({ clip }, index) => {
    const assets = (clip?.assets ?? []).filter(
      ({ creationState, thumbnailURL }) =>
        creationState !== 'CREATING' && creationState !== 'FAILED' && thumbnailURL,
    );
    const portrait =
      pick === 'portrait' ? assets.find(({ aspectRatio }) => (aspectRatio ?? 1) < 1) : undefined;
    const thumbnailUrl = (portrait ?? assets[0])?.thumbnailURL;
    return clip && thumbnailUrl ? { clip, thumbnailUrl, index } : [];
  });
}

/** `drawableClips`, rotated to begin at a position of the recap. */
export function drawableClipsFrom(recap: Recap, start: number): DrawableClip[] {
  const clips = drawableClips(recap);
  const first = clips.findIndex(({ index }) => index >= start);
  return first > 0 ? [...clips.slice(first), ...clips.slice(0, first)] : clips;
}

export const recapTitle = (recap: Recap, { clip }: DrawableClip): string => recap.title ?? clip.title ?? '';

export const recapAtMs = ({ streamEndAt, streamStartAt, postedAt }: Recap): number | null =>
  parseAtMs(streamEndAt) ?? parseAtMs(streamStartAt) ?? parseAtMs(postedAt);

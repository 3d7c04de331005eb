import {
  type ClipAsset,
  isCreating,
  isLandscapeAsset,
  isPortraitAsset,
  portraitRenditionURL,
  resolveClipSourceURL,
  type ServiceClip,
} from './assets';

export interface RenderedClip {
  slug: string;
  title: string;
  durationSeconds: number;
  thumbnailURL: string | null;
  aspectRatio: number | null;
  curatorName: string | null;
  sourceURL: string;
}

export type ClipRenderPollResult =
  { kind: 'pending' } | { kind: 'failed' } | { kind: 'done'; data: RenderedClip };

const PENDING = { kind: 'pending' } as const;

const hasEnded = (asset: ClipAsset | undefined) => asset?.creationState != null && !isCreating(asset);

/** Whether a clip's rendering is pending, failed or done. `baselineURL` is its portrait video's URL before the edit. */
export function evaluatePoll(
  clip: ServiceClip | null | undefined,
  baselineURL: string | null,
): ClipRenderPollResult {
  if (!clip?.assets) return PENDING;
  const landscape = clip.assets.find(isLandscapeAsset);
  const portrait = clip.assets.find(isPortraitAsset);

  const awaited = !landscape
    ? [portrait]
    : portrait?.creationState == null
      ? [landscape]
      : [landscape, portrait];
  if (!awaited.every(hasEnded)) return PENDING;
  if (awaited.some((asset) => asset?.creationState === 'FAILED')) return { kind: 'failed' };

  if (!portrait || portraitRenditionURL(clip) === baselineURL) return PENDING;
  const sourceURL = resolveClipSourceURL([portrait], clip.playbackAccessToken);
  if (!sourceURL) return PENDING;
  const data = {
    slug: clip.slug ?? '',
    title: clip.title ?? '',
    durationSeconds: clip.durationSeconds ?? 0,
    thumbnailURL: portrait.thumbnailURL ?? null,
    aspectRatio: portrait.aspectRatio ?? null,
    curatorName: portrait.curator?.displayName ?? null,
    sourceURL,
  };
  return { kind: 'done', data };
}

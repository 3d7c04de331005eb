import {
  type ClipRendition,
  type PlaybackAccessToken,
  selectClipRendition,
  signClipRenditionUrl,
} from '#app/player';

export interface ClipAsset {
  aspectRatio?: number | null;
  creationState?: string | null;
  thumbnailURL?: string | null;
  curator?: { displayName?: string | null } | null;
  videoQualities?: readonly ClipRendition[] | null;
}

/** A clip as the service sends it. */
export interface ServiceClip {
  id?: string | null;
  slug?: string | null;
  title?: string | null;
  durationSeconds?: number | null;
  assets?: readonly ClipAsset[] | null;
  playbackAccessToken?: PlaybackAccessToken | null;
}

export const isPortraitAsset = ({ aspectRatio }: ClipAsset): boolean =>
  aspectRatio != null && aspectRatio < 1;
export const isLandscapeAsset = ({ aspectRatio }: ClipAsset): boolean =>
  aspectRatio != null && aspectRatio >= 1;
export const isCreating = ({ creationState }: ClipAsset): boolean => creationState === 'CREATING';

/** The portrait asset. Another one stands in only when no portrait asset can still come. */
export const chooseAsset = (assets: ServiceClip['assets']): ClipAsset | undefined =>
  assets?.find(isPortraitAsset) ?? (assets?.some(isCreating) ? undefined : assets?.[0]);

export const resolveClipSourceURL = (
  assets: ServiceClip['assets'],
  token: ServiceClip['playbackAccessToken'],
): string | null => signClipRenditionUrl(selectClipRendition(chooseAsset(assets)), token) ?? null;

/** The unsigned URL of the portrait video, which changes with every rendering. */
export const portraitRenditionURL = ({ assets }: ServiceClip): string | null =>
  selectClipRendition(assets?.find(isPortraitAsset))?.sourceURL ?? null;

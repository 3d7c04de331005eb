import type { ClipContent } from './items-query';

export type ClipAsset = NonNullable<ClipContent['assets']>[number];

const isReady = ({ creationState, videoQualities }: ClipAsset): boolean =>
  creationState !== 'CREATING' && creationState !== 'FAILED' && !!videoQualities?.length;

/** Whether the service still makes the clip's files, as it does after the clip itself. */
export const isClipBeingMade = (assets: readonly ClipAsset[] | null | undefined): boolean =>
  assets?.some(({ creationState }) => creationState === 'CREATING') === true && !assets.some(isReady);

/** The clip asset to show: the one for this orientation, else whichever exists. */
export function getDisplayedAsset(
  assets: readonly ClipAsset[] | null | undefined,
  preference: 'portrait' | 'landscape',
): ClipAsset | undefined {
  const ready = (assets ?? []).filter(isReady);
  const fits = ({ aspectRatio }: ClipAsset) =>
    aspectRatio != null && aspectRatio < 1 === (preference === 'portrait');
  return ready.find(fits) ?? ready[0];
}

export const isPortraitAsset = (asset: { aspectRatio?: number | null } | undefined): boolean =>
  (asset?.aspectRatio ?? 1) < 1;

/** Whether the viewer can choose between a portrait and a landscape asset. */
export const hasMultipleAssetTypes = (assets: readonly ClipAsset[] | null | undefined): boolean =>
  getDisplayedAsset(assets, 'portrait') !== getDisplayedAsset(assets, 'landscape') &&
  isPortraitAsset(getDisplayedAsset(assets, 'portrait'));

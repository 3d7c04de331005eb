import type { CardLayout } from '../../card-kit';
import { type FeedNodeOf, FS_LANDSCAPE_VIDEO_ASPECT, VERTICAL_MEDIA_VIEWPORT_FRACTION } from '../../model';
import type { FeedAdPlacementType } from './formats';

/** The shape of the first slot, which takes a 300x250 display ad; the others may get a video. */
const FIRST_SLOT_ASPECT = 6 / 5;
/** The height of an ad's text: two lines at normal text size. */
const METADATA_HEIGHT = 40;
const METADATA_GAP = 8;
const SEPARATOR_HEIGHT = 42;

/** A slot that the server gave no type is a later one. */
export const placementTypeOf = (node: FeedNodeOf<'FeedAd'>): FeedAdPlacementType => node.type ?? 'MID_FEED';

/** The shape of a slot's box, as width by height. */
export const slotAspectOf = (adType: FeedAdPlacementType): number =>
  adType === 'FIRST_FEED' ? FIRST_SLOT_ASPECT : FS_LANDSCAPE_VIDEO_ASPECT;

/** The height of the creative's box. It depends on the slot alone, so a row doesn't move when its ad arrives. */
export function feedAdMediaHeight(
  adType: FeedAdPlacementType,
  width: number,
  viewportHeight: number,
): number {
  return Math.min(width / slotAspectOf(adType), viewportHeight * VERTICAL_MEDIA_VIEWPORT_FRACTION);
}

export function feedAdRowHeight(adType: FeedAdPlacementType, layout: CardLayout): number {
  const { mediaWidth, viewportHeight, isBeside, textScale } = layout;
  const metadata = isBeside ? 0 : METADATA_GAP + METADATA_HEIGHT * textScale;
  return Math.ceil(feedAdMediaHeight(adType, mediaWidth, viewportHeight) + metadata + SEPARATOR_HEIGHT);
}

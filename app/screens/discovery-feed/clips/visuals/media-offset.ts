const LANDSCAPE_RESTING_OFFSET = -100;

interface ClipMediaPlace {
  isVertical: boolean;
  /** How far the stories shelf is revealed, from 0 to 1. */
  shelfProgress?: number;
  expandedVideoTop: number;
  landscapeRestingOffset?: number;
  landscapeExpandedOffset?: number;
}

/** How far the centre of a clip's video lies below the centre of its card's resting place. Runs on either thread. */
export function getClipMediaCenterOffset(place: ClipMediaPlace): number {
  'worklet';
  const progress = Math.min(Math.max(place.shelfProgress ?? 0, 0), 1);
  if (place.isVertical) return (progress * place.expandedVideoTop) / 2;
  const resting = place.landscapeRestingOffset ?? LANDSCAPE_RESTING_OFFSET;
  return resting + progress * ((place.landscapeExpandedOffset ?? resting) - resting);
}

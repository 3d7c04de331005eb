import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLandscapeCutoutSide } from '#app/host';
import { isRightToLeft } from '#app/platform';
import { oneChatOverlayIsOnRight } from '#app/settings';
import { useStorage } from '#app/storage';
import type { Size } from '#app/theatre-session';
import { landscapePillarbox, useTheatreStageSize, useVideoPictureRect } from '../layout';
import { computeDragBounds, type DragBounds, restingX } from './placement';

/** Where the chat box may lie on a stage of this size. */
export function useBoxBounds(stage: Size): DragBounds {
  const edges = { cutoutSide: useLandscapeCutoutSide(), insets: useSafeAreaInsets() };
  // Most videos are wide, so the box needn't move once this one has loaded.
  const pillarbox = useVideoPictureRect()?.x ?? landscapePillarbox(stage.width, stage.height);
  return computeDragBounds({ ...stage, ...edges, pillarbox });
}

/** The margins that keep a layer beside the chat box. */
export function useMarginsBesideBox(): { start: number; end: number } {
  const stage = useTheatreStageSize();
  const bounds = useBoxBounds(stage);
  const { value: isOnRight } = useStorage(oneChatOverlayIsOnRight);
  const left = isOnRight ? bounds.leftBound : restingX(bounds, false) + bounds.chatBoxWidth;
  const right = stage.width - (isOnRight ? restingX(bounds, true) : bounds.rightBound);
  return isRightToLeft() ? { start: right, end: left } : { start: left, end: right };
}

import type { Size, VideoSize } from '#app/theatre-session';

/** The aspect ratio assumed until the video has been measured. */
export const CORVALE_PORTRAIT_ASPECT_RATIO = 9 / 16;
export const CORVALE_SPLIT_VIEW_MIN_ASPECT_RATIO = 0.9;

/** Returns a video's width divided by its height. A missing or empty size counts as 9:16. */
export function aspectRatioOf(size: VideoSize | null | undefined): number {
  const ratio = size ? size.widthPx / size.heightPx : 0;
  return Number.isFinite(ratio) && ratio > 0 ? ratio : CORVALE_PORTRAIT_ASPECT_RATIO;
}

/** A wide video sits above the chat ("split"); a tall one fills the screen behind it. */
export const resolveCorvaleViewMode = (size: VideoSize | null | undefined): 'split' | 'vertical' =>
  aspectRatioOf(size) >= CORVALE_SPLIT_VIEW_MIN_ASPECT_RATIO ? 'split' : 'vertical';

/** The share of a tall picture that may lie below the screen's lower edge, so that most phones need no margins. */
const MAX_HIDDEN_SHARE = 0.1;

/** What a tall picture leaves free at either side, so that a wide stage, such as an open foldable's, shows all of it. */
export function tallVideoMargin(aspectRatio: number, stage: Size): number {
  const width = stage.height * aspectRatio;
  return width < stage.width * (1 - MAX_HIDDEN_SHARE) ? Math.round((stage.width - width) / 2) : 0;
}

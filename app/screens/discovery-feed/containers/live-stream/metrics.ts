import { type DualFormatArm, isStreamVertical } from '#app/player';
import type { CardLayout } from '../../card-kit';
import {
  type FeedNodeOf,
  FS_VERTICAL_VIDEO_ASPECT,
  freeScrollVideoHeight,
  type RecsExplanationSelection,
} from '../../model';

/** Line heights at normal text size. */
const HEADING_LINE = 30;
const BODY_LINE = 20;
export const HEADING_GAP = 12;
/** The space above the heading, which the tabs may cover. */
export const HEADING_INSET = 8;
export const AVATAR_SIZE = 40;
export const BUTTON_ROW_HEIGHT = 40;
export const TAG_ROW_HEIGHT = 24;
export const METADATA_GAP = 8;
export const SEPARATOR_HEIGHT = 42;
export const BESIDE_GAP = 24;
/** Between the video and the texts beside it. */
export const BESIDE_COLUMN_GAP = 16;
/** At each end of the row that holds both. */
export const BESIDE_PADDING = 10;

/** The size of the video's box. */
export interface StreamMediaSize {
  isVertical: boolean;
  width: number;
  height: number;
}

export function streamMediaSize(
  { content }: FeedNodeOf<'FeedStream'>,
  { mediaWidth, viewportHeight, isBeside }: CardLayout,
  arm: DualFormatArm,
): StreamMediaSize {
  const isVertical = isStreamVertical(content ?? {}, arm);
  const height = freeScrollVideoHeight({ cardWidth: mediaWidth, viewportHeight, isVertical });
  const width = isVertical && isBeside ? height * FS_VERTICAL_VIDEO_ASPECT : mediaWidth;
  return { isVertical, width, height };
}

const headingHeight = (selection: RecsExplanationSelection | undefined, textScale: number): number =>
  selection
    ? selection.lines.reduce(
        (sum, { slot }) => sum + (slot === 'heading' ? HEADING_LINE : BODY_LINE) * textScale,
        HEADING_INSET + HEADING_GAP,
      )
    : 0;

/** Whether the buttons stand below the name, which they would leave no room on a small phone or with large text. */
export const hasButtonRow = ({ listWidth, mediaWidth, textScale, isBeside }: CardLayout): boolean =>
  (isBeside ? listWidth - mediaWidth - BESIDE_COLUMN_GAP - 2 * BESIDE_PADDING : listWidth) < 240 * textScale;

function heightBelowMedia(layout: CardLayout): number {
  const { textScale, isBeside } = layout;
  if (isBeside) return BESIDE_GAP;
  const name = Math.max(AVATAR_SIZE, HEADING_LINE * textScale);
  const buttons = hasButtonRow(layout) ? METADATA_GAP + BUTTON_ROW_HEIGHT : 0;
  return 3 * METADATA_GAP + name + buttons + BODY_LINE * textScale + TAG_ROW_HEIGHT + SEPARATOR_HEIGHT;
}

/** Computes a card's height without rendering it, so that the list never measures or jumps. */
export function streamCardHeight(
  node: FeedNodeOf<'FeedStream'>,
  selection: RecsExplanationSelection | undefined,
  layout: CardLayout,
  arm: DualFormatArm,
): number {
  const media = streamMediaSize(node, layout, arm).height;
  return Math.ceil(headingHeight(selection, layout.textScale) + media + heightBelowMedia(layout));
}

/** The nudge's distance from the card's bottom edge. */
const NUDGE_BOTTOM = 280;
/** The space above the nudge that keeps it below the pills at the video's top. */
const NUDGE_TOP_CLEARANCE = 96;

/** The nudge's distance from the video's bottom edge. */
export const nudgeBottom = ({ height }: StreamMediaSize, layout: CardLayout): number =>
  Math.min(NUDGE_BOTTOM - heightBelowMedia(layout), height - NUDGE_TOP_CLEARANCE);

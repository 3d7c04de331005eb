import type { CardLayout } from '../../card-kit';
import { freeScrollVideoHeight } from '../../model';

export const AVATAR_SIZE = 40;
export const GAP = 8;
export const HEADING_GAP = 12;
/** Line heights at normal text size. */
const HEADING_LINE = 30;
const BODY_LINE = 20;
/** The separator below the card, with its margins. */
const FOOT_HEIGHT = 42;

export const vodMediaSize = ({ mediaWidth, viewportHeight }: CardLayout) => ({
  width: mediaWidth,
  height: freeScrollVideoHeight({ cardWidth: mediaWidth, viewportHeight, isVertical: false }),
});

/** Computes the card's height without rendering it, so that the list never measures or jumps. */
export function vodCardHeight(layout: CardLayout): number {
  const { textScale, isBeside } = layout;
  const heading = GAP + HEADING_LINE * textScale + HEADING_GAP;
  const metadata = 3 * GAP + Math.max(AVATAR_SIZE, HEADING_LINE * textScale) + 2 * BODY_LINE * textScale;
  return Math.ceil(heading + vodMediaSize(layout).height + (isBeside ? 0 : metadata) + FOOT_HEIGHT);
}

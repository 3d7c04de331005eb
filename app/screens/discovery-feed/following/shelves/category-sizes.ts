import { FOLLOWING_HORIZONTAL_PADDING } from '../layout';

const SMALL_SCREEN_MAX = 540;
const LARGE_SCREEN_MIN = 768;

function cardWidthPercent(width: number, isPortrait: boolean): number {
  if (width >= LARGE_SCREEN_MIN) return isPortrait ? 18 : 15;
  return width <= SMALL_SCREEN_MAX && isPortrait ? 29 : 27;
}

export function categoryCardWidth(
  width: number,
  height: number,
  startInset: number,
  endInset: number,
): number {
  const usableWidth = Math.max(0, width - startInset - endInset);
  return (usableWidth * cardWidthPercent(width, height >= width)) / 100;
}

/** How many cards show before the shelf is scrolled, counting one that is cut off. */
export const firstScreenCardCount = (screenWidth: number, cardWidth: number): number =>
  cardWidth > 0 ? Math.ceil((screenWidth - FOLLOWING_HORIZONTAL_PADDING) / cardWidth) : 0;

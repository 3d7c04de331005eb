/*
 * Works out the pixel size of a recap row from its card count and the list's layout. The row
 * component sizes its heading and cards with the same functions that `recapRowHeight` adds up, so
 * a change to the spacing there has to be matched here.
 */
import type { CardLayout } from '../../card-kit';
import {
  DIVIDER_HEIGHT,
  DIVIDER_VERTICAL_SPACING,
  GRID_COLUMN_GAP,
  GRID_HORIZONTAL_PADDING,
  GRID_ROW_GAP,
  MULTI_CARD_ASPECT,
  SINGLE_CARD_ASPECT,
  STACK_TOP_PADDING,
  VERTICAL_MEDIA_VIEWPORT_FRACTION,
} from '../../model';

const HEADING_LINE = 30;
const HEADING_GAP = 8;

export const recapHeadingHeight = ({ textScale }: CardLayout): number =>
  Math.ceil(HEADING_LINE * textScale + HEADING_GAP);

/** The size of a card's face. The cards stand two by two, or all in one line in a wide list. */
export function recapCardSize(count: number, layout: CardLayout) {
  // Three cards give 2 columns and 2 lines, or 3 columns and 1 line in a wide list. The floor of 1
  // keeps a count of zero from dividing by zero below.
  const columns = Math.max(1, layout.isBeside ? count : Math.min(count, 2));
  const aspect = count === 1 ? SINGLE_CARD_ASPECT : MULTI_CARD_ASPECT;
  const room = layout.listWidth - 2 * GRID_HORIZONTAL_PADDING - (columns - 1) * GRID_COLUMN_GAP;
  const tallest = layout.viewportHeight * VERTICAL_MEDIA_VIEWPORT_FRACTION;
  const width = Math.floor(Math.min(room / columns, tallest * aspect));
  return { width, height: Math.round(width / aspect), lines: Math.ceil(count / columns) };
}

export function recapRowHeight(count: number, layout: CardLayout): number {
  const { height, lines } = recapCardSize(count, layout);
  // Each line brings its own top padding, but gaps stand only between lines, so one gap is taken
  // off again.
  const grid = lines * (STACK_TOP_PADDING + height + GRID_ROW_GAP) - GRID_ROW_GAP;
  return recapHeadingHeight(layout) + grid + 2 * DIVIDER_VERTICAL_SPACING + DIVIDER_HEIGHT;
}

export const VIDEOS_LIST_GRID_GAP = 8;

/** A window narrower than this gets one column; one lower than this is a phone held sideways. */
const COMPACT_SIZE = 600;
const TARGET_CARD_WIDTH = 460;
const CARDS_PER_SCREEN = 6;
const CARD_SHAPE_FACTOR = 1.1;

const inner = (size: number) => Math.max(0, size - 2 * VIDEOS_LIST_GRID_GAP);

function columnsFor(width: number, height: number): number {
  if (width < COMPACT_SIZE) return 1;
  if (height < COMPACT_SIZE)
    return Math.ceil((inner(width) + VIDEOS_LIST_GRID_GAP) / (TARGET_CARD_WIDTH + VIDEOS_LIST_GRID_GAP));
  const side = Math.sqrt(((inner(width) * inner(height)) / CARDS_PER_SCREEN) * CARD_SHAPE_FACTOR);
  return Math.max(1, Math.round(inner(width) / side));
}

export function videosListGridGeometry(width: number, height: number) {
  const columns = columnsFor(width, height);
  return { columns, cardWidth: (inner(width) - VIDEOS_LIST_GRID_GAP * (columns - 1)) / columns };
}

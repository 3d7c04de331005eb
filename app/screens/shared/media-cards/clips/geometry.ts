/**
 * Divides a width into three to six columns, for example 520 into four of (520 - 3) / 4 = 129.25,
 * gaps excluded.
 */
export const CLIPS_GRID_GAP = 1;

const MIN_COLUMN_WIDTH = 130;
const MIN_COLUMNS = 3;
const MAX_COLUMNS = 6;
const TILE_HEIGHT_RATIO = 16 / 9;

export function clipsGridGeometry(width: number) {
  const columns = Math.min(MAX_COLUMNS, Math.max(MIN_COLUMNS, Math.floor(width / MIN_COLUMN_WIDTH)));
  const tileWidth = Math.max(0, (width - CLIPS_GRID_GAP * (columns - 1)) / columns);
  return { columns, tileWidth, tileHeight: tileWidth * TILE_HEIGHT_RATIO };
}

import type { GifItem } from './provider';

export const GIF_GAP = 2;

export interface PackedGif {
  gif: GifItem;
  left: number;
  top: number;
  width: number;
  height: number;
}

/** Places each GIF at the end of the shortest column, the leftmost on a tie. */
export function packColumns(gifs: readonly GifItem[], columnCount: number, width: number) {
  const heights = new Array<number>(columnCount).fill(0);
  const placed = gifs.map((gif): PackedGif => {
    const top = Math.min(...heights);
    const column = heights.indexOf(top);
    const height = gif.width > 0 ? width * (gif.height / gif.width) : width;
    heights[column] = top + height + GIF_GAP;
    return { gif, left: column * (width + GIF_GAP), top, width, height };
  });
  return { placed, contentHeight: Math.max(0, Math.max(...heights) - GIF_GAP) };
}

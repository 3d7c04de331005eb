import { createContext, useContext } from 'react';

/** A rectangle in the player's box, in points from its top left corner. */
export interface PictureRect {
  x: number;
  y: number;
  width: number;
  height: number;
}

export const NO_PICTURE: PictureRect = { x: 0, y: 0, width: 0, height: 0 };

export const VideoZoomedContext = createContext(false);
/** Whether the viewer has zoomed into the video. Changes when a pinch ends, not during it. */
export const useIsVideoZoomed = (): boolean => useContext(VideoZoomedContext);

export const VideoPictureRectContext = createContext<PictureRect | null>(null);
/** Where the picture is, for what lies over the video. Null on a stage that doesn't say. */
export const useVideoPictureRect = (): PictureRect | null => useContext(VideoPictureRectContext);

export interface PictureFit {
  boxWidth: number;
  boxHeight: number;
  /** The widths kept free at the box's edges. */
  leftInset: number;
  rightInset: number;
  /** The video's width divided by its height. */
  aspectRatio: number;
  fit: 'cover' | 'contain';
}

/** The rectangle that the picture takes once it is fitted into the player's box. Null without room or a ratio. */
export function pictureRect(input: PictureFit): PictureRect | null {
  const { boxHeight, leftInset, aspectRatio } = input;
  const room = input.boxWidth - leftInset - input.rightInset;
  if (!(room > 0 && boxHeight > 0 && aspectRatio > 0)) return null;
  if (input.fit === 'cover') return { x: leftInset, y: 0, width: room, height: boxHeight };
  if (aspectRatio >= room / boxHeight) {
    const height = room / aspectRatio;
    return { x: leftInset, y: (boxHeight - height) / 2, width: room, height };
  }
  const width = boxHeight * aspectRatio;
  return { x: leftInset + (room - width) / 2, y: 0, width, height: boxHeight };
}

/** Rectangles that only share an edge don't intersect. */
export const rectsIntersect = (a: PictureRect, b: PictureRect): boolean =>
  a.x < b.x + b.width && a.x + a.width > b.x && a.y < b.y + b.height && a.y + a.height > b.y;

import { createContext, useContext } from 'react';
import { FS_LANDSCAPE_VIDEO_ASPECT, VERTICAL_MEDIA_VIEWPORT_FRACTION } from '../model';

/** The layout shared by a list's cards, so that their heights are known before they render. */
export interface CardLayout {
  listWidth: number;
  viewportHeight: number;
  /** Whether the text sits beside the video. In a wide list the video would otherwise be taller than the screen. */
  isBeside: boolean;
  /** The video's width. */
  mediaWidth: number;
  /** How much the viewer has enlarged text: 1 is normal. */
  textScale: number;
  /** How much of the list's top the chips band covers. */
  chromeBottom: number;
}

const BESIDE_MEDIA_SHARE = 0.58;
const BESIDE_MARGIN = 16;

export function resolveCardLayout(
  listWidth: number,
  viewportHeight: number,
  textScale: number,
  chromeBottom = 0,
): CardLayout {
  const isBeside = listWidth > viewportHeight;
  const room = viewportHeight * VERTICAL_MEDIA_VIEWPORT_FRACTION * FS_LANDSCAPE_VIDEO_ASPECT;
  return {
    listWidth,
    viewportHeight,
    isBeside,
    mediaWidth: isBeside
      ? Math.round(Math.min((listWidth - 2 * BESIDE_MARGIN) * BESIDE_MEDIA_SHARE, room))
      : listWidth,
    textScale,
    chromeBottom,
  };
}

export const CardLayoutContext = createContext<CardLayout>(resolveCardLayout(0, 0, 1));
export const useCardLayout = (): CardLayout => useContext(CardLayoutContext);

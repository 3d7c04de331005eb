import { createContext, useContext } from 'react';
import { MAX_FONT_SIZE_MULTIPLIER } from '#app/components';
import { FS_LANDSCAPE_VIDEO_ASPECT, VERTICAL_MEDIA_VIEWPORT_FRACTION } from '../model';

/** How the cards of a list are laid out. All of them are alike, so their heights are known before they are drawn. */
export interface CardLayout {
  listWidth: number;
  viewportHeight: number;
  /** A wide list has the text beside the video, which would else be higher than the screen. */
  isBeside: boolean;
  /** Of the video. */
  mediaWidth: number;
  /** By how much the viewer has enlarged text. */
  textScale: number;
}

const BESIDE_MEDIA_SHARE = 0.58;
const BESIDE_MARGIN = 16;

export function resolveCardLayout(listWidth: number, viewportHeight: number, fontScale: number): CardLayout {
  const isBeside = listWidth > viewportHeight;
  const room = viewportHeight * VERTICAL_MEDIA_VIEWPORT_FRACTION * FS_LANDSCAPE_VIDEO_ASPECT;
  return {
    listWidth,
    viewportHeight,
    isBeside,
    mediaWidth: isBeside
      ? Math.round(Math.min((listWidth - 2 * BESIDE_MARGIN) * BESIDE_MEDIA_SHARE, room))
      : listWidth,
    textScale: Math.min(fontScale, MAX_FONT_SIZE_MULTIPLIER),
  };
}

export const CardLayoutContext = createContext<CardLayout>(resolveCardLayout(0, 0, 1));
export const useCardLayout = (): CardLayout => useContext(CardLayoutContext);

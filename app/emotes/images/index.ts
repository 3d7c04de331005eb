import { endpoints } from '#app/platform';

/** The side of an emote in a line of chat, in points. */
export const EMOTE_SIZE = 24;

export type EmoteScale = 1 | 2 | 3;

export interface EmoteImageOptions {
  scale?: EmoteScale;
  /** Whether an animated emote moves. Pass false for its static image. */
  animated?: boolean;
  theme?: 'dark' | 'light';
}

export function makeEmoteURL(emoteId: string, options: EmoteScale | EmoteImageOptions = {}): string {
  const {
    scale = 1,
    animated = true,
    theme = 'dark',
  } = typeof options === 'number' ? { scale: options } : options;
  const format = animated ? 'default' : 'static';
  return `${endpoints().staticAssets}/emoticons/v2/${emoteId}/${format}/${theme}/${scale}.0`;
}

/** The image scale that keeps an inline emote sharp at this pixel ratio. */
export const inlineEmoteScale = (pixelRatio: number): EmoteScale =>
  Math.min(3, Math.max(1, Math.ceil(pixelRatio))) as EmoteScale;

import { type EmoteScale, makeEmoteURL } from '#app/emotes/images';
import type { ValueOf } from '#web/core-ui/theme';
import type { PageTheme } from '#web/platform';

export const EmoteSize = { SMALL: 0, MEDIUM: 1, LARGE: 2 } as const;
export type EmoteSize = ValueOf<typeof EmoteSize>;

export const emoteSizeByName = { small: 0, medium: 1, large: 2 } as const satisfies Record<string, EmoteSize>;

export const isEmoteSizeName = (text: string): text is keyof typeof emoteSizeByName =>
  Object.hasOwn(emoteSizeByName, text);

export type Density = '1x' | '2x' | '4x';
export type DensityMap = Partial<Record<Density, string>>;

export interface ThemedSources extends Record<PageTheme, DensityMap> {
  themed: true;
}

export const emoteImageURL = (
  emoteId: string,
  scale: EmoteScale,
  animated = true,
  theme: PageTheme = 'light',
) => makeEmoteURL(emoteId, { scale, animated, theme });

/** An emote's images at one size, for both themes. `fragment` goes after "#e=" in each URL. */
export function themedEmoteSources(
  emoteId: string,
  size: EmoteSize,
  animated = true,
  fragment?: string,
): ThemedSources {
  function densities(theme: PageTheme): DensityMap {
    const url = (scale: EmoteScale) =>
      emoteImageURL(emoteId, scale, animated, theme) + (fragment ? `#e=${fragment}` : '');
    if (size === EmoteSize.LARGE) return { '1x': url(3) };
    if (size === EmoteSize.MEDIUM) return { '1x': url(2), '2x': url(3) };
    return { '1x': url(1), '2x': url(2), '4x': url(3) };
  }
  return { dark: densities('dark'), light: densities('light'), themed: true };
}

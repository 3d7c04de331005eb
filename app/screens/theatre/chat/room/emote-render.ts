import { useMemo } from 'react';
import { PixelRatio } from 'react-native';
import { useTheme } from '#app/components';
import { type EmoteImageOptions, inlineEmoteScale } from '#app/emotes';
import { useMaybeTheatreSelector } from '#app/theatre-session';

/** The image options of emotes in the picker and its sheets, by the theme and the viewer's animation setting. */
export function useEmoteRender(): Required<EmoteImageOptions> {
  const theme = useTheme().name === 'light' ? 'light' : 'dark';
  const animated = useMaybeTheatreSelector((state) => state.chatEmoteAnimationsEnabled, true);
  return useMemo(() => ({ theme, animated, scale: inlineEmoteScale(PixelRatio.get()) }), [theme, animated]);
}

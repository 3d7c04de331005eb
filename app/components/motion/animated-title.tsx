import { type ReactNode, useEffect } from 'react';
import { StyleSheet, Text, type TextStyle, View } from 'react-native';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { isRightToLeft, useReduceMotion } from '#app/platform';
import { MAX_FONT_SIZE_MULTIPLIER } from '../core';
import {
  type ColorName,
  RLM,
  resolveColorOverride,
  resolveTextShadow,
  type TextShadowName,
  useTheme,
} from '../theme';

const SIZES = { title: 'title', heading: 'large', caption: 'small' } as const;
const COLORS = { alt: 'textAlt', 'alt-2': 'textAlt2', success: 'textSuccess' } as const;

const DURATION_MS = 385;
const STAGGER_MS = 30;
/** Keyframes of a word: it waits low, shoots up and settles. */
const RISE = {
  at: [0, 0.25, 0.43, 0.4375, 0.445, 0.55, 1],
  offset: [60, 60, 53.76, 34.02, 18.42, 2.7, 0],
};
const SHOW = { at: [0, 0.001], opacity: [0, 1] };
const SHOW_SLOWLY = { at: [0, 0.43, 0.55, 0.8], opacity: [0, 0, 0.5, 1] };

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  centred: { justifyContent: 'center' },
  // A browser would drop the space after a word.
  word: { whiteSpace: 'pre' } as TextStyle,
});

interface WordProps {
  children: string;
  position: number;
  fadeInSlow: boolean;
  style: TextStyle;
  nativeCollapsable?: boolean;
}

function Word({ children, position, fadeInSlow, style, nativeCollapsable }: WordProps) {
  const reduceMotion = useReduceMotion();
  const progress = useSharedValue(reduceMotion ? 1 : 0);
  useEffect(() => {
    if (reduceMotion) return;
    const rise = withTiming(1, { duration: DURATION_MS, easing: Easing.linear });
    progress.set(position === 0 ? rise : withDelay(position * STAGGER_MS, rise));
  }, [progress, position, reduceMotion]);
  const motion = useAnimatedStyle(() => {
    const show = fadeInSlow ? SHOW_SLOWLY : SHOW;
    return {
      opacity: interpolate(progress.get(), show.at, show.opacity, 'clamp'),
      transform: [{ translateY: interpolate(progress.get(), RISE.at, RISE.offset) }],
    };
  });
  return (
    <Animated.View collapsable={nativeCollapsable} style={motion}>
      <Text numberOfLines={1} maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER} style={[styles.word, style]}>
        {children}
      </Text>
    </Animated.View>
  );
}

export interface AnimatedTitleProps {
  children: string;
  type?: keyof typeof SIZES;
  bold?: boolean;
  color?: keyof typeof COLORS;
  /** A colour that overrides `color`; an unknown name is ignored. */
  colorOverride?: ColorName;
  textShadow?: TextShadowName;
  textAlign?: 'center';
  fadeInSlow?: boolean;
  /** Changing the key replays the entrance. */
  animationKey?: string;
  /** Rendered after the last word. */
  trailing?: ReactNode;
  testID?: string;
  nativeCollapsable?: boolean;
}

/** A heading whose words rise into place one after another. */
export function AnimatedTitle({
  children,
  type,
  bold = false,
  color,
  colorOverride,
  textShadow,
  textAlign,
  fadeInSlow = false,
  animationKey = '',
  trailing,
  testID,
  nativeCollapsable,
}: AnimatedTitleProps) {
  const theme = useTheme();
  const style = {
    // No fontWeight: beside a named face, 700 makes Android fall back to the system font.
    fontFamily: theme.fontFamily[bold ? 'headingBold' : 'headingRegular'],
    fontSize: theme.fontSize[type ? SIZES[type] : 'base'],
    color: resolveColorOverride(theme, colorOverride) ?? theme.colors[color ? COLORS[color] : 'textBase'],
    includeFontPadding: false,
    ...resolveTextShadow(theme, textShadow),
  };
  const mark = isRightToLeft() ? RLM : '';
  const words = children.split(' ').map((word, at, { length }) => (at < length - 1 ? `${word} ` : word));
  return (
    <View
      accessible
      accessibilityRole="text"
      accessibilityLabel={children}
      style={[styles.row, textAlign === 'center' && styles.centred]}
      testID={testID}
    >
      {words.map((word, position) => (
        <Word
          // biome-ignore lint/suspicious/noArrayIndexKey: a word that moves to another place plays its entrance again
          key={`${animationKey}:${word}:${position}`}
          position={position}
          fadeInSlow={fadeInSlow}
          style={style}
          nativeCollapsable={nativeCollapsable}
        >
          {mark + word}
        </Word>
      ))}
      {trailing}
    </View>
  );
}

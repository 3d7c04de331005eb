import type { ReactNode, Ref } from 'react';
import { type HostInstance, Text, type TextStyle } from 'react-native';
import { type ColorRole, createThemeStyles, type Theme, useTheme } from '../theme';
import { MARK_ROOM, MAX_FONT_SIZE_MULTIPLIER } from './core-text';

type Metric = {
  size: keyof Theme['fontSize'];
  spacing: keyof Theme['letterSpacing'];
  line: keyof Theme['lineHeight'];
};

const SIZES = {
  display: { size: 'display', spacing: 'display', line: 'display' },
  headline: { size: 'heading', spacing: 'heading', line: 'heading' },
  title: { size: 'large', spacing: 'title', line: 'heading' },
} as const satisfies Record<string, Metric>;

const stylesOf = createThemeStyles((theme) => {
  const styleOf = ({ size, spacing, line }: Metric): TextStyle => {
    const fontSize = theme.fontSize[size];
    const ratio = theme.lineHeight[line];
    return {
      fontSize,
      fontFamily: theme.fontFamily.headingMedium,
      fontWeight: theme.fontWeight.medium,
      letterSpacing: theme.letterSpacing[spacing],
      ...MARK_ROOM,
      // A tighter line height would clip ascenders and descenders.
      ...(ratio >= 1.2 && { lineHeight: Math.round(fontSize * ratio) }),
    };
  };
  return {
    display: styleOf(SIZES.display),
    headline: styleOf(SIZES.headline),
    title: styleOf(SIZES.title),
  };
});

export interface TitleProps {
  children?: ReactNode;
  /** Every value but the first two is "title", the smallest. */
  size?: 'display' | 'headline' | (string & {});
  color?: ColorRole;
  /** One line, whatever `numberOfLines` says. */
  ellipsis?: boolean;
  textAlign?: TextStyle['textAlign'];
  numberOfLines?: number;
  testID?: string;
  maxFontSizeMultiplier?: number;
  ref?: Ref<HostInstance>;
}

export function Title({
  children,
  size = 'headline',
  color = 'textBase',
  ellipsis = false,
  textAlign,
  numberOfLines,
  testID,
  maxFontSizeMultiplier = MAX_FONT_SIZE_MULTIPLIER,
  ref,
}: TitleProps) {
  const theme = useTheme();
  const step = size in SIZES ? (size as keyof typeof SIZES) : 'title';
  return (
    <Text
      ref={ref}
      accessibilityRole="header"
      style={[stylesOf(theme)[step], { color: theme.colors[color] }, textAlign && { textAlign }]}
      numberOfLines={ellipsis ? 1 : numberOfLines}
      maxFontSizeMultiplier={maxFontSizeMultiplier}
      testID={testID}
    >
      {children}
    </Text>
  );
}

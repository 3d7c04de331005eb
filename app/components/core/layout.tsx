/*
 * Draws a `View` from props that name theme tokens, looking up the value of each token and passing
 * plain style props through unchanged.
 */
import type { ReactNode } from 'react';
import { View, type ViewStyle } from 'react-native';
import { type ColorRole, type Theme, useTheme } from '../theme';

type Spacing = keyof Theme['spacing'];

/**
 * `LayoutProps` and the loop in `Layout` both read this list, so a name added here is accepted and
 * resolved alike.
 */
const SPACINGS = [
  'gap',
  'padding',
  'paddingTop',
  'paddingBottom',
  'paddingLeft',
  'paddingRight',
  'marginTop',
  'marginBottom',
] as const;

export interface LayoutProps
  extends Pick<
      ViewStyle,
      | 'display'
      | 'flexDirection'
      | 'flexWrap'
      | 'flexGrow'
      | 'flexShrink'
      | 'alignItems'
      | 'alignSelf'
      | 'justifyContent'
      | 'overflow'
      | 'width'
      | 'height'
      | 'maxWidth'
      | 'minWidth'
    >,
    Partial<Record<(typeof SPACINGS)[number], Spacing>> {
  background?: ColorRole;
  borderRadius?: keyof Theme['radii'];
  children?: ReactNode;
  testID?: string;
}

/** A view whose spacing, colour and corners are theme tokens. */
export function Layout({ background, borderRadius, children, testID, ...props }: LayoutProps) {
  const { spacing, radii, colors } = useTheme();
  // The copy still holds token names for the spacings. The loop must replace them with the theme's
  // values, since a `View` can't use a name as a padding.
  const style: Record<string, unknown> = { ...props };
  for (const name of SPACINGS) {
    const step = props[name];
    if (step) style[name] = spacing[step];
  }
  if (background) style.backgroundColor = colors[background];
  if (borderRadius) style.borderRadius = radii[borderRadius];
  return (
    <View style={style as ViewStyle} testID={testID}>
      {children}
    </View>
  );
}

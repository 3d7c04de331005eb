import type { ComponentType } from 'react';
import { View } from 'react-native';
import Svg, { Path, type SvgProps } from 'react-native-svg';
import { type ColorName, resolveColorOverride, useTheme } from '../theme';

/** An icon on a 24-unit square, coloured by `fill`. */
export type RawIcon = ComponentType<SvgProps>;

export interface IconProps extends Omit<SvgProps, 'width' | 'height' | 'fill' | 'color'> {
  size?: number;
  /** A colour, or the name of one. */
  fillColor?: ColorName | (string & {});
  /** The accessibility label. Without one the icon is decorative. */
  title?: string;
}

/** An icon passed as a prop, for a component that chooses its size and colour. */
export type IconComponent = ComponentType<IconProps>;

// Both factories are marked side-effect free, so that the bundler drops unused icons.

/** Creates a raw icon from a path. Overlapping shapes leave a hole. */
/* @__NO_SIDE_EFFECTS__ */
export function rawIcon(name: string, ...paths: (string | readonly string[])[]): RawIcon {
  const Glyph: RawIcon = (props) => (
    <Svg width={24} height={24} viewBox="0 0 24 24" {...props}>
      {paths.flat().map((path) => (
        <Path key={path} fillRule="evenodd" d={path} />
      ))}
    </Svg>
  );
  Glyph.displayName = name;
  return Glyph;
}

/* @__NO_SIDE_EFFECTS__ */
export function withIcon(Glyph: RawIcon): IconComponent {
  const Icon: IconComponent = ({ size = 20, fillColor = 'textBase', title, ...rest }) => {
    const theme = useTheme();
    const glyph = (
      <Glyph
        {...rest}
        width={size}
        height={size}
        fill={resolveColorOverride(theme, fillColor) ?? fillColor}
      />
    );
    if (!title) return glyph;
    return (
      <View accessible accessibilityRole="image" accessibilityLabel={title}>
        {glyph}
      </View>
    );
  };
  Icon.displayName = Glyph.displayName?.replace('Raw', '');
  return Icon;
}

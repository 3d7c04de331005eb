import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Defs, LinearGradient, RadialGradient, Rect, Stop } from 'react-native-svg';
import { rtlMirrorStyle, useLayoutSize, useSvgId } from '#app/components';

interface VariantProps {
  variant: 'dark' | 'light';
}

export const TILE_BORDER_COLOR = { dark: '#772ce8', light: '#d1b3ff' } as const;
const TILE_FILL = { dark: ['#330c6e', '#24094e'], light: ['#ede0ff', '#9147ff'] } as const;
const METADATA_BASE = { dark: ['#5c16c5', '#24094e'], light: ['#e3d1ff', '#a970ff'] } as const;
const METADATA_ACCENT = { dark: '#e69900', light: '#ff8280' } as const;
const GLOW = '#ff38db';
const TINT_OPACITY = 0.125;

/** A canvas that fills its parent. It is measured, because a native canvas with a percentage size ignores a resize. */
function Canvas({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  const { size, onLayout } = useLayoutSize();
  return (
    <View style={[StyleSheet.absoluteFill, style]} pointerEvents="none" aria-hidden onLayout={onLayout}>
      <Svg width={size?.width ?? '100%'} height={size?.height ?? '100%'}>
        {children}
      </Svg>
    </View>
  );
}

const Fill = ({ id }: { id: string }) => <Rect width="100%" height="100%" fill={`url(#${id})`} />;

function VerticalFill({ colors: [top, bottom] }: { colors: readonly [string, string] }) {
  const id = useSvgId('zibs-fill');
  return (
    <>
      <Defs>
        <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0%" stopColor={top} />
          <Stop offset="100%" stopColor={bottom} />
        </LinearGradient>
      </Defs>
      <Fill id={id} />
    </>
  );
}

export const TileFillBackground = memo(function TileFillBackground({ variant }: VariantProps) {
  return (
    <Canvas>
      <VerticalFill colors={TILE_FILL[variant]} />
    </Canvas>
  );
});

export const ImageGlow = memo(function ImageGlow() {
  const id = useSvgId('zibs-glow');
  return (
    <Canvas>
      <Defs>
        <RadialGradient id={id} cx="50%" cy="50%" r="65%">
          <Stop offset="0%" stopColor={GLOW} stopOpacity={0} />
          <Stop offset="100%" stopColor={GLOW} stopOpacity={TINT_OPACITY} />
        </RadialGradient>
      </Defs>
      <Fill id={id} />
    </Canvas>
  );
});

export const MetadataBackground = memo(function MetadataBackground({ variant }: VariantProps) {
  const id = useSvgId('zibs-accent');
  return (
    <Canvas style={rtlMirrorStyle()}>
      <VerticalFill colors={METADATA_BASE[variant]} />
      <Defs>
        <LinearGradient id={id} x1="0" y1="0" x2="1" y2="0">
          <Stop offset="0%" stopColor={METADATA_ACCENT[variant]} stopOpacity={TINT_OPACITY} />
          <Stop offset="100%" stopColor={METADATA_ACCENT[variant]} stopOpacity={0} />
        </LinearGradient>
      </Defs>
      <Fill id={id} />
    </Canvas>
  );
});

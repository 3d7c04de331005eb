import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { useSvgId } from '#app/components';

export interface GradientStop {
  offset: number;
  color: string;
}

const FUNCTIONAL_ALPHA = /^rgba?\s*\((?:\s*[-\d.]+\s*,){3}\s*([-\d.]+)\s*\)$/i;

/** The alpha of a colour text. The phones' gradients ignore it unless it is also given as the stop's opacity. */
export function stopOpacity(color: string): number {
  const alpha = Number.parseFloat(FUNCTIONAL_ALPHA.exec(color.trim())?.[1] ?? '');
  if (!Number.isNaN(alpha)) return Math.min(1, Math.max(0, alpha));
  if (/^#[0-9a-f]{8}$/i.test(color)) return Number.parseInt(color.slice(7), 16) / 255;
  if (/^#[0-9a-f]{4}$/i.test(color)) return Number.parseInt(color.slice(4).repeat(2), 16) / 255;
  return 1;
}

interface GradientFillProps {
  stops: readonly GradientStop[];
  /** The gradient's direction, as in CSS: 90 runs to the right, 180 down. */
  angleDeg?: number;
}

/** Covers its parent with a linear gradient. */
export function GradientFill({ stops, angleDeg = 90 }: GradientFillProps) {
  const id = useSvgId('gradientFill');
  const angle = (angleDeg * Math.PI) / 180;
  const [dx, dy] = [Math.round(50 * Math.sin(angle)), Math.round(-50 * Math.cos(angle))];
  return (
    <View style={StyleSheet.absoluteFill} pointerEvents="none" aria-hidden>
      <Svg width="100%" height="100%" viewBox="0 0 100 100" preserveAspectRatio="none">
        <Defs>
          <LinearGradient
            id={id}
            gradientUnits="userSpaceOnUse"
            x1={50 - dx}
            y1={50 - dy}
            x2={50 + dx}
            y2={50 + dy}
          >
            {stops.map(({ offset, color }) => (
              <Stop key={offset} offset={offset} stopColor={color} stopOpacity={stopOpacity(color)} />
            ))}
          </LinearGradient>
        </Defs>
        <Rect width={100} height={100} fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}

import Svg, { Circle } from 'react-native-svg';

interface ProgressCircleProps {
  /** Clamped to the range from 0 to 1. */
  fraction: number;
  size: number;
  strokeWidth: number;
  color: string;
  trackColor: string;
}

/** A ring that fills clockwise from the top. It has no label for screen readers. */
export function ProgressCircle({ fraction, size, strokeWidth, color, trackColor }: ProgressCircleProps) {
  const centre = size / 2;
  const circle = { cx: centre, cy: centre, r: centre - strokeWidth / 2, strokeWidth, fill: 'none' };
  const length = 2 * Math.PI * circle.r;
  return (
    <Svg width={size} height={size}>
      <Circle {...circle} stroke={trackColor} />
      {fraction > 0 && (
        <Circle
          {...circle}
          stroke={color}
          strokeLinecap="round"
          strokeDasharray={length}
          strokeDashoffset={length * (1 - Math.min(1, fraction))}
          transform={`rotate(-90 ${centre} ${centre})`}
        />
      )}
    </Svg>
  );
}

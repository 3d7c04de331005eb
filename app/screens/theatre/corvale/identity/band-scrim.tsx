import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { GradientScrim, type GradientStops } from '#app/components';
import { CORVALE_BAR_HEIGHT } from '../../dvr';

const STOPS: GradientStops = [
  [0, 0],
  [0.5, 0.25],
  [1, 0.4],
];

/** Darkens the top of the video, behind the top bar. */
export function BandScrim() {
  const height = useSafeAreaInsets().top + 2 * CORVALE_BAR_HEIGHT;
  return <GradientScrim edge="top" height={height} stops={STOPS} testID="corvale-band-scrim" />;
}

import { GradientScrim, type GradientStops } from '#app/components';
import { useIsAdPlaying } from '#app/player';

export const CORVALE_SCRIM_STOPS_BASE: GradientStops = [
  [0, 0],
  [0.1, 0.15],
  [0.2, 0.27],
  [0.5, 0.4],
  [1, 0.4],
];

export const CORVALE_SCRIM_STOPS_HIGH_CONTRAST: GradientStops = [
  [0, 0],
  [0.1, 0.26],
  [0.2, 0.47],
  [0.5, 0.7],
  [1, 0.7],
];

/** An ad can have any colour, and ends where the backdrop of the stream begins. This hides its edge behind the lines. */
const STOPS_OVER_AD: GradientStops = [
  [0, 0],
  [0.12, 0.45],
  [0.3, 0.85],
  [0.5, 0.97],
  [1, 0.97],
];

const STOPS = {
  standard: CORVALE_SCRIM_STOPS_BASE,
  'high-contrast': CORVALE_SCRIM_STOPS_HIGH_CONTRAST,
  'over-ad': STOPS_OVER_AD,
};

/** Keeps chat readable on a bright video. */
export function CorvaleChatScrim({ highContrast }: { highContrast: boolean }) {
  const isOverAd = useIsAdPlaying();
  const variant = isOverAd ? 'over-ad' : highContrast ? 'high-contrast' : 'standard';
  return (
    // Native views cache a gradient by its id, so other stops need a new instance.
    <GradientScrim key={variant} stops={STOPS[variant]} testID={`corvale-chat-scrim-${variant}`} />
  );
}

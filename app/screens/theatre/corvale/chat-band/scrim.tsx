import { GradientScrim, type GradientStops } from '#app/components';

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

/** Keeps chat readable on a bright video. */
export function CorvaleChatScrim({ highContrast }: { highContrast: boolean }) {
  const variant = highContrast ? 'high-contrast' : 'standard';
  return (
    <GradientScrim
      // Native views cache a gradient by its id, so other stops need a new instance.
      key={variant}
      stops={highContrast ? CORVALE_SCRIM_STOPS_HIGH_CONTRAST : CORVALE_SCRIM_STOPS_BASE}
      testID={`corvale-chat-scrim-${variant}`}
    />
  );
}

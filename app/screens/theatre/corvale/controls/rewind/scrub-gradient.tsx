import { GradientScrim, type GradientStops } from '#app/components';

const STOPS: GradientStops = [
  [0, 0.13],
  [0.5, 0.13],
  [1, 0.8],
];

/** Darkens the video behind the controls, most of all behind the scrubber. */
export const CorvaleDvrScrubGradient = () => (
  <GradientScrim stops={STOPS} testID="corvale-dvr-scrub-gradient" />
);

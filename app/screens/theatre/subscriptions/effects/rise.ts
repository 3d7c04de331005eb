export interface RisePose {
  /** The vertical offset, in percent of the layer's height. */
  offsetY: number;
  /** The rotation, in degrees. */
  rotation: number;
  opacity: number;
}

export interface RiseKeyframe extends RisePose {
  /** The progress, from 0 to 1. */
  t: number;
}

/** The pose on a path at a progress, eased between keyframes with smoothstep. */
export function sampleRise(progress: number, keyframes: readonly RiseKeyframe[]): RisePose {
  'worklet';
  const at = Math.min(1, Math.max(0, progress));
  let previous = keyframes[0];
  if (!previous) return { offsetY: 0, rotation: 0, opacity: 1 };
  for (const next of keyframes.slice(1)) {
    if (at <= next.t) {
      const span = next.t - previous.t;
      const share = span > 0 ? (at - previous.t) / span : 1;
      const eased = share * share * (3 - 2 * share);
      return {
        offsetY: previous.offsetY + (next.offsetY - previous.offsetY) * eased,
        rotation: previous.rotation + (next.rotation - previous.rotation) * eased,
        opacity: previous.opacity + (next.opacity - previous.opacity) * eased,
      };
    }
    previous = next;
  }
  return { offsetY: previous.offsetY, rotation: previous.rotation, opacity: previous.opacity };
}

const SAMPLES_PER_SEGMENT = 10;

/** Progress values close enough together that straight lines between their poses look eased. */
export const riseSamples = (keyframes: readonly RiseKeyframe[]): number[] =>
  keyframes.flatMap(({ t }, index) => {
    const next = keyframes[index + 1];
    if (!next) return [t];
    return Array.from(
      { length: SAMPLES_PER_SEGMENT },
      (_, sample) => t + ((next.t - t) * sample) / SAMPLES_PER_SEGMENT,
    );
  });

// Every path ends in view: its last keyframe is also the picture without motion.
export const PATH_A: readonly RiseKeyframe[] = [
  { t: 0, offsetY: 95, rotation: -14, opacity: 0 },
  { t: 0.5, offsetY: -7, rotation: 10, opacity: 1 },
  { t: 0.78, offsetY: 7, rotation: -10, opacity: 1 },
  { t: 1, offsetY: 2, rotation: -6, opacity: 1 },
];

export const PATH_B: readonly RiseKeyframe[] = [
  { t: 0, offsetY: 100, rotation: 16, opacity: 0 },
  { t: 0.55, offsetY: -8, rotation: -9, opacity: 1 },
  { t: 0.8, offsetY: 10, rotation: 12, opacity: 1 },
  { t: 1, offsetY: 6, rotation: 8, opacity: 1 },
];

export const AVATAR_PATH: readonly RiseKeyframe[] = [
  { t: 0, offsetY: 80, rotation: -10, opacity: 0 },
  { t: 0.35, offsetY: -4, rotation: 5, opacity: 1 },
  { t: 0.65, offsetY: 5, rotation: -3, opacity: 1 },
  { t: 1, offsetY: 3, rotation: 0, opacity: 1 },
];

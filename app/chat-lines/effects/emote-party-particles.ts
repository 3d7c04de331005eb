import { makeEmoteURL } from '#app/emotes';
import { endpoints } from '#app/platform';

const PARTICLE_COUNT = 14;
const EMOTE_SIZE = 18;
const DEPTH_SCALE_MIN = 1;
export const DEPTH_SCALE_MAX = 2;
/** How far the largest emote may reach beyond the top of its band. */
export const ALLOWED_APEX_GRAZE_PX = 1;

export const ARC_PROGRESS = [
  0, 0.0714, 0.1429, 0.2143, 0.2857, 0.3571, 0.4286, 0.5, 0.5714, 0.6429, 0.7143, 0.7857, 0.8571, 0.9286, 1,
];

/** One hop: its vertical offsets at `ARC_PROGRESS`, negative for up. */
export interface Arc {
  durationMs: number;
  offsets: readonly number[];
}

export const ARC_BUCKETS: readonly Arc[] = [
  {
    durationMs: 483,
    offsets: [0, -5.8, -9, -10.4, -10.3, -9.3, -7.5, -5.1, -2.4, 0.6, 3.9, 7.3, 10.8, 14.4, 18],
  },
  {
    durationMs: 517,
    offsets: [0, -6.9, -10.8, -12.4, -12.4, -11.2, -9.2, -6.6, -3.6, -0.3, 3.2, 6.9, 10.7, 14.6, 18.5],
  },
  {
    durationMs: 550,
    offsets: [0, -8.2, -12.7, -14.5, -14.5, -13.2, -11, -8.1, -4.8, -1.2, 2.6, 6.6, 10.7, 14.9, 19.1],
  },
];

/** How far above the band's bottom edge a particle's top reaches. */
export const apexReachOf = (arc: Arc, sizeFactor: number): number =>
  Math.abs(Math.min(...arc.offsets)) + (EMOTE_SIZE * sizeFactor) / 2;

export interface Particle {
  id: string;
  arc: Arc;
  /** The particle's horizontal position in the band, in per cent. */
  startPercent: number;
  /** How far the particle is ahead on its arc, from 0 to 1. */
  phase: number;
  size: number;
  tilt: number;
  url: string;
}

const imageURLs = () => [
  ...['81273', '62835', '58127'].map((id) => makeEmoteURL(id, { scale: 2, animated: false })),
  ...[5000, 10_000].map((tier) => `${endpoints().staticAssets}/actions/cheer/dark/static/${tier}/2.png`),
];

/** Random particles, spread evenly over each arc's cycle. */
export function createParticles(random = Math.random): Particle[] {
  const urls = imageURLs();
  const arcCount = ARC_BUCKETS.length;
  return ARC_BUCKETS.flatMap((arc, arcIndex) => {
    const count = Math.ceil((PARTICLE_COUNT - arcIndex) / arcCount);
    return Array.from({ length: count }, (_, index) => ({
      id: `${arcIndex}-${index}`,
      arc,
      startPercent: random() * 100,
      phase: ((index + random()) / count + arcIndex / arcCount) % 1,
      size: Math.round(EMOTE_SIZE * (DEPTH_SCALE_MIN + random() * (DEPTH_SCALE_MAX - DEPTH_SCALE_MIN))),
      tilt: -45 + random() * 90,
      url: urls[Math.floor(random() * urls.length)] as string,
    }));
  });
}

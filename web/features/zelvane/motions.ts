import { CelebrationAnimation, framesToMs, CELEBRATION_ANIMATION_LENGTHS as LENGTHS } from './celebration';

/** One particle's place among the others, and the room that it has in pixels. */
export interface Slot {
  index: number;
  count: number;
  width: number;
  height: number;
}

/** The arguments of `Element.animate` for one particle. */
type Motion = (slot: Slot) => [Keyframe[], KeyframeAnimationOptions];

const BURSTS = 3;

const between = (min: number, max: number) => min + Math.random() * (max - min);

/** A random place in the particle's own column, so that the particles spread over the whole width. */
const columnOf = ({ index, count, width }: Slot) => ((index + Math.random()) / count) * width;

const at = (x: number, y: number, { scale = 1, turn = 0 } = {}) =>
  `translate(${x}px, ${y}px) translate(-50%, -50%) rotate(${turn}deg) scale(${scale})`;

const simmer: Motion = (slot) => {
  const x = columnOf(slot);
  const duration = framesToMs(LENGTHS.simmer);
  return [
    [
      { transform: at(x, slot.height, { scale: 0.5 }), opacity: 0, easing: 'ease-out' },
      {
        transform: at(x, slot.height - between(20, 48), { turn: between(-25, 25) }),
        opacity: 1,
        easing: 'ease-in',
      },
      { transform: at(x, slot.height, { scale: 0.5 }), opacity: 0 },
    ],
    { duration, delay: between(0, duration), iterations: Number.POSITIVE_INFINITY },
  ];
};

const simmerRain: Motion = (slot) => {
  const x = columnOf(slot);
  const length = framesToMs(LENGTHS.simmerRain);
  const turn = between(-200, 200);
  return [
    [
      { transform: at(x, slot.height, { scale: 0.5 }), opacity: 0, easing: 'ease-out' },
      { transform: at(x, slot.height * between(0.05, 0.25)), opacity: 1, offset: 0.2, easing: 'ease-in' },
      { opacity: 1, offset: 0.9 },
      { transform: at(x + between(-30, 30), slot.height, { turn }), opacity: 0 },
    ],
    { duration: length * 0.7, delay: between(0, length * 0.3) },
  ];
};

const fireworks: Motion = ({ index, count, width, height }) => {
  const burst = index % BURSTS;
  const [x, y] = [((burst + 1) / (BURSTS + 1)) * width, height * (burst % 2 ? 0.35 : 0.45)];
  const angle = (index / count) * 2 * Math.PI;
  const radius = Math.min(width, height) * between(0.24, 0.32);
  const [endX, endY] = [x + Math.cos(angle) * radius, y + Math.sin(angle) * radius];
  const length = framesToMs(LENGTHS.fireworks);
  return [
    [
      { transform: at(x, height, { scale: 0.4 }), opacity: 1, easing: 'ease-out' },
      { transform: at(x, y, { scale: 0.4 }), offset: 0.25, easing: 'cubic-bezier(0.1, 0.8, 0.3, 1)' },
      { transform: at(endX, endY), opacity: 1, offset: 0.65, easing: 'ease-in' },
      { transform: at(endX, endY + radius, { scale: 0.6, turn: between(-90, 90) }), opacity: 0 },
    ],
    { duration: length / 2, delay: (burst / (BURSTS - 1)) * (length / 2) },
  ];
};

const fadeInPlace =
  (frames: number): Motion =>
  (slot) => {
    const transform = at(columnOf(slot), slot.height * between(0.15, 0.85));
    return [[0, 1, 0].map((opacity) => ({ transform, opacity })), { duration: framesToMs(frames) }];
  };

export const MOTIONS: Partial<Record<CelebrationAnimation, Motion>> = {
  [CelebrationAnimation.Simmer]: simmer,
  [CelebrationAnimation.SimmerRain]: simmerRain,
  [CelebrationAnimation.Fireworks]: fireworks,
  [CelebrationAnimation.RainOptOut]: fadeInPlace(LENGTHS.rainOptout),
  [CelebrationAnimation.FireworksOptOut]: fadeInPlace(LENGTHS.fireworksOptout),
};

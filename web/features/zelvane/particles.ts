import { pageConfig } from '#web/platform';
import { CelebrationAnimation } from './celebration';

export interface Particle {
  src: string;
  token: string;
}

const { staticAssets } = pageConfig().endpoints;

export const CELEBRATION_PARTICLES: readonly Particle[] = [
  { src: `${staticAssets}/zelvane/particles/diamond.png`, token: 'diamond' },
  { src: `${staticAssets}/zelvane/particles/star.png`, token: 'star' },
  { src: `${staticAssets}/emoticons/v1/9/1.0`, token: 'heart' },
];

export const CELEBRATION_PARTICLE_COUNTS = {
  rain: 14,
  rainOptout: 10,
  fireworks: 25,
  fireworksOptout: 16,
} as const;

export function celebrationParticleCount(animation: CelebrationAnimation): number {
  switch (animation) {
    case CelebrationAnimation.Simmer:
    case CelebrationAnimation.SimmerRain:
      return CELEBRATION_PARTICLE_COUNTS.rain;
    case CelebrationAnimation.Fireworks:
      return CELEBRATION_PARTICLE_COUNTS.fireworks;
    case CelebrationAnimation.RainOptOut:
      return CELEBRATION_PARTICLE_COUNTS.rainOptout;
    case CelebrationAnimation.FireworksOptOut:
      return CELEBRATION_PARTICLE_COUNTS.fireworksOptout;
    default:
      return 0;
  }
}

export function createParticleImage({ src, token }: Particle, size: number): HTMLImageElement {
  return Object.assign(document.createElement('img'), { src, alt: token, width: size, height: size });
}

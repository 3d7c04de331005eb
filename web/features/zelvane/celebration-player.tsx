import { useEffect, useRef, useState } from 'react';
import { useLatestRef } from '#app/platform';
import { times, useMediaQuery } from '#web/platform';
import {
  CelebrationAnimation,
  celebrationChanged,
  selectCelebrationAnimation,
  type ZelvaneCelebration,
} from './celebration';
import styles from './celebration-player.module.css';
import { MOTIONS } from './motions';
import {
  CELEBRATION_PARTICLES,
  celebrationParticleCount,
  createParticleImage,
  type Particle,
} from './particles';

const PARTICLE_SIZE = 24;

const REDUCED_MOTION: Partial<Record<CelebrationAnimation, CelebrationAnimation>> = {
  [CelebrationAnimation.SimmerRain]: CelebrationAnimation.RainOptOut,
  [CelebrationAnimation.Fireworks]: CelebrationAnimation.FireworksOptOut,
};

/** Starts the particles and returns the function that removes them. The browser animates them without a script. */
function play(stage: HTMLElement, animation: CelebrationAnimation): () => void {
  const motion = MOTIONS[animation];
  const { clientWidth: width, clientHeight: height } = stage;
  const count = celebrationParticleCount(animation);
  const running = times(count, (index) => {
    // In runs of two: one by one, every burst of the fireworks would get a single picture.
    const particle = CELEBRATION_PARTICLES[Math.floor(index / 2) % CELEBRATION_PARTICLES.length] as Particle;
    const image = stage.appendChild(createParticleImage(particle, PARTICLE_SIZE));
    return motion && image.animate(...motion({ index, count, width, height }));
  });
  return () => {
    for (const particle of running) particle?.cancel();
    stage.replaceChildren();
  };
}

interface CelebrationPlayerProps {
  /** The celebration to play. An equal one in a new object doesn't restart the animation. */
  celebration: ZelvaneCelebration;
  /** The level whose completion gets fireworks instead of rain. */
  fireworksLevel: number;
  /** Called when an animation starts: the moment to track an impression. */
  onPlay?(celebration: ZelvaneCelebration, animation: CelebrationAnimation): void;
}

/** Plays a celebration over its positioned parent. With reduced motion, rain and fireworks only fade. */
export function CelebrationPlayer({ celebration, fireworksLevel, onPlay }: CelebrationPlayerProps) {
  const stage = useRef<HTMLDivElement>(null);
  const latestOnPlay = useLatestRef(onPlay);
  const [shown, setShown] = useState(celebration);
  if (celebrationChanged(shown, celebration)) setShown(celebration);

  const reducesMotion = useMediaQuery('(prefers-reduced-motion: reduce)');
  const selected = selectCelebrationAnimation(shown, fireworksLevel);
  const animation = reducesMotion
    ? (REDUCED_MOTION[selected] ?? CelebrationAnimation.NoAnimations)
    : selected;

  useEffect(() => {
    if (!stage.current || animation === CelebrationAnimation.NoAnimations) return;
    latestOnPlay.current?.(shown, animation);
    return play(stage.current, animation);
  }, [shown, animation, latestOnPlay]);

  return <div ref={stage} aria-hidden className={styles.stage} data-animation={animation} />;
}

import { useEffect, useState } from 'react';
import { usePlatformOrNull } from '#app/platform';
import { setCrashUiState } from '#app/telemetry';

export const ANIMATION_ENGINE_FLAG = 'pemmaro-animation-engine';

/** Animations run on the UI thread, through React Native's Animated, or not at all. */
const ENGINES = ['none', 'ui-thread', 'built-in'] as const;
export type AnimationEngine = (typeof ENGINES)[number];

export const DEFAULT_ANIMATION_ENGINE: AnimationEngine = 'none';

export const normalizeAnimationEngine = (
  value: unknown,
  fallback: AnimationEngine = DEFAULT_ANIMATION_ENGINE,
): AnimationEngine => ENGINES.find((engine) => engine === value) ?? fallback;

/** The animation engine, fixed at mount: a running animation can't switch engines. */
export function useAnimationEngine(fallback: AnimationEngine = DEFAULT_ANIMATION_ENGINE): AnimationEngine {
  const flags = usePlatformOrNull()?.flags;
  const [engine] = useState(() =>
    normalizeAnimationEngine(flags?.getString(ANIMATION_ENGINE_FLAG, fallback), fallback),
  );
  useEffect(() => setCrashUiState({ animationEngine: engine }), [engine]);
  return engine;
}

/** The phones' animation drivers count milliseconds in 32 bits. */
const LONGEST_MS = 2 ** 31 - 1;

/** Clamps a computed duration to the range that the animation drivers accept. */
export const clampAnimationDurationMs = (ms: number): number =>
  Number.isNaN(ms) ? 0 : Math.min(LONGEST_MS, Math.max(0, ms));

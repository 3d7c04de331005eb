/*
 * Decides when an ad's controls are up and drives their fade. A tap changes the state at once, the
 * shared opacity follows, and the controls count as mounted until the fade-out ends. The timeout's
 * effect depends on `interactions`, so raising that counter cancels the running timer and starts a
 * new one.
 */
import { useEffect, useRef, useState } from 'react';
import type { HostInstance } from 'react-native';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { hasKeyboardFocus } from '#app/components';
import { clock, useScreenReaderEnabled } from '#app/platform';

const DEFAULT_AD_CONTROLS_TIMEOUT_MS = 5000;
const FADE_MS = 200;

/**
 * Whether an ad's controls show. They hide by themselves, except for a screen reader, if an assistive service has shown
 * them, or while the keyboard's focus is inside `controls`.
 */
export function useAdControlsVisibility(
  enabled: boolean,
  onToggle?: (isShown: boolean) => void,
  { timeoutMs = DEFAULT_AD_CONTROLS_TIMEOUT_MS } = {},
) {
  const [{ isShown, interactions }, setState] = useState({ isShown: false, interactions: 0 });
  const [staysShown, setStaysShown] = useState(false);
  const controlsShown = enabled && isShown;
  const controls = useRef<HostInstance>(null);
  const hidesByItself = !useScreenReaderEnabled() && !staysShown;

  const controlsOpacity = useSharedValue(0);
  const [isFadedOut, setFadedOut] = useState(true);
  // Set during render, so that the controls are mounted before the fade-in starts.
  if (controlsShown && isFadedOut) setFadedOut(false);
  useEffect(() => {
    controlsOpacity.set(
      withTiming(controlsShown ? 1 : 0, { duration: FADE_MS }, (finished) => {
        // A fade-out interrupted by a new tap reports `finished` as false, which keeps the
        // returning controls mounted. The callback runs on the UI thread, so the state change has
        // to be scheduled on the React Native one.
        if (finished && !controlsShown) scheduleOnRN(setFadedOut, true);
      }),
    );
  }, [controlsShown, controlsOpacity]);

  useEffect(() => {
    if (!controlsShown || !hidesByItself) return;
    const timer = clock().setTimeout(
      () => setState({ isShown: hasKeyboardFocus(controls.current), interactions: interactions + 1 }),
      timeoutMs,
    );
    return () => clock().clearTimeout(timer);
  }, [controlsShown, hidesByItself, interactions, timeoutMs]);

  return {
    controls,
    controlsShown,
    /** True until the fade-out has ended. */
    controlsMounted: !isFadedOut,
    controlsOpacity,
    handleSurfaceTap(isAssisted = false) {
      setStaysShown(isAssisted);
      setState({ isShown: !controlsShown, interactions });
      onToggle?.(!controlsShown);
    },
    /** Restarts the timeout. */
    handleControlInteraction() {
      // A press on a button that is already fading out must not bring the controls back.
      if (controlsShown) setState({ isShown: true, interactions: interactions + 1 });
    },
  };
}

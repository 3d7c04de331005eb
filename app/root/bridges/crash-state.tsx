import { useEffect } from 'react';
import { useWindowDimensions } from 'react-native';
import { type LifecycleState, lifecycle } from '#app/platform';
import { flushCrashUiState, getCrashJoinId, setCrashJoinId, setCrashUiState } from '#app/telemetry';

const setAppState = (state: LifecycleState) => setCrashUiState({ appState: state });

/** Keeps the host's crash context in step with the app as a whole. */
export function CrashStateBridge() {
  const { width, height } = useWindowDimensions();
  const orientation = width > height ? 'landscape' : 'portrait';
  useEffect(() => setCrashUiState({ orientation }), [orientation]);

  useEffect(() => {
    const subscription = lifecycle().subscribe((state) => {
      setAppState(state);
      // The host may end the app at any time from now on.
      if (state !== 'active') flushCrashUiState();
    });
    setCrashJoinId(getCrashJoinId());
    setAppState(lifecycle().getState());
    flushCrashUiState();
    return () => subscription.remove();
  }, []);
  return null;
}

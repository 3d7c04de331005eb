/*
 * Turns flags into decisions about loading and showing watch streaks. The feed's cards depend on
 * one string flag. The Following tab has two boolean switches with an experiment behind each:
 * either switch starts the loading, while only a treatment arm lets something show.
 */
import { useMemo } from 'react';
import { useFlagBoolean, useFlagString, useGatedFlagString } from '#app/platform';

const WS_INDICATORS_FLAG = 'pemmaro_ws_indicators';
const FOLLOWING_WS_INDICATORS_FLAG = 'pemmaro_following_ws_tag';
const FOLLOWING_WS_PRIORITIZATION_FLAG = 'pemmaro_ws_following_prioritization';
const WS_FOLLOWING_TAB_EXPERIMENT = 'ws-following-tab';
const WS_FOLLOWING_TAB_PRIORITIZATION_EXPERIMENT = 'ws-following-tab-prioritization';

/** Whether the feed's cards show watch streaks. */
export const useWsIndicatorsArm = (): 'treatment' | 'control' =>
  useFlagString(WS_INDICATORS_FLAG, 'control') === 'treatment' ? 'treatment' : 'control';

export interface FollowingWatchStreakGate {
  /** Whether to load the streaks. Also true in the control arms. */
  fetchEnabled: boolean;
  indicatorTreatment: boolean;
  prioritizationTreatment: boolean;
}

export function useFollowingWatchStreakFetchEnabled(): boolean {
  // Both flags are read before `||` can short-circuit, because a hook must run on every render.
  const hasIndicators = useFlagBoolean(FOLLOWING_WS_INDICATORS_FLAG, false);
  return useFlagBoolean(FOLLOWING_WS_PRIORITIZATION_FLAG, false) || hasIndicators;
}

/**
 * Any value but 'treatment' counts as control.
 */
const useIsTreated = (isReached: boolean, experiment: string) =>
  useGatedFlagString(isReached, experiment, 'control') === 'treatment';

/** The Following tab's streak experiments. Each is read only behind its switch: a read records an exposure. */
export function useFollowingWatchStreakGate(isPrioritizationEligible: boolean): FollowingWatchStreakGate {
  const hasIndicators = useFlagBoolean(FOLLOWING_WS_INDICATORS_FLAG, false);
  const hasPrioritization = useFlagBoolean(FOLLOWING_WS_PRIORITIZATION_FLAG, false);
  const fetchEnabled = hasIndicators || hasPrioritization;
  const indicatorTreatment = useIsTreated(hasIndicators, WS_FOLLOWING_TAB_EXPERIMENT);
  // Eligibility holds back only this experiment, not the loading. With just the prioritization
  // switch on and an ineligible list, `fetchEnabled` is true and both treatments are false.
  const prioritizationTreatment = useIsTreated(
    hasPrioritization && isPrioritizationEligible,
    WS_FOLLOWING_TAB_PRIORITIZATION_EXPERIMENT,
  );
  // Keeps the object's identity until one of the three booleans changes.
  return useMemo(
    () => ({ fetchEnabled, indicatorTreatment, prioritizationTreatment }),
    [fetchEnabled, indicatorTreatment, prioritizationTreatment],
  );
}

export const canShowFollowingWatchStreak = (gate: FollowingWatchStreakGate): boolean =>
  gate.indicatorTreatment || gate.prioritizationTreatment;

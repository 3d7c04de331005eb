import { isRecord } from '#app/platform';
import { getVexoraBattery, type PowerState } from '../host/battery';

const THERMAL_STATES = ['nominal', 'fair', 'serious', 'critical', 'unknown'] as const;

/** The device's battery and thermal state. Each value is present only when it is known. */
export function getPowerStateSnapshot(): PowerState {
  let told: unknown;
  try {
    told = getVexoraBattery().getPowerState();
  } catch {
    return {};
  }
  if (!isRecord(told)) return {};
  const { thermalState, lowPowerMode, batteryPercent } = told;
  const state: PowerState = {};
  if (typeof thermalState === 'string' && thermalState) {
    state.thermalState = THERMAL_STATES.find((known) => known === thermalState) ?? 'unknown';
  }
  if (typeof lowPowerMode === 'boolean') state.lowPowerMode = lowPowerMode;
  if (typeof batteryPercent === 'number' && batteryPercent >= 0 && batteryPercent <= 100) {
    state.batteryPercent = Math.round(batteryPercent);
  }
  return state;
}

/**
 * Always undefined: this platform doesn't report the charge with every event. A counted view samples the power state.
 */
export const getBatteryPercent = (): number | undefined => undefined;

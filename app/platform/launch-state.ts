import { createStore } from 'zustand/vanilla';
import { clock } from './ports';

/** The host's start of the script host, in epoch milliseconds. */
export interface HostSpinup {
  start: number;
  bundleEvalStart: number;
  end: number;
}

/** When the script bundle began to run, in epoch milliseconds: this module is among its first. */
export const BUNDLE_EVAL_START = clock().now();

const isLaunchConsumed = createStore(() => false);
let isLandingPageConsumed = false;
let appLaunchTime: number | undefined;
let scriptHostStartTime: number | undefined;
let runtimeReadyTime: number | undefined;

/** True once a page has claimed the app's launch for its measurements. */
export const isAppLaunchConsumed = isLaunchConsumed.getState;
export const subscribeAppLaunchConsumed = isLaunchConsumed.subscribe;

export const peekAppLaunch = (): boolean => !isLaunchConsumed.getState();

/** Claims the app launch. Returns true only to the first caller. */
export function consumeAppLaunch(): boolean {
  const isFirst = peekAppLaunch();
  isLaunchConsumed.setState(true);
  return isFirst;
}

/** Claims the landing page. Returns true only to the first caller. */
export function consumeLandingPage(): boolean {
  const isFirst = !isLandingPageConsumed;
  isLandingPageConsumed = true;
  return isFirst;
}

/**
 * Whether a page view is the launch's landing page: the first view of the surface that the app was launched
 * into. A standalone app passes nothing and counts as that surface.
 */
export const claimLandingPage = (isAppLaunchDestination?: boolean | null): boolean =>
  isAppLaunchDestination !== false && consumeLandingPage();

/** Records when the host began to initialise the app. */
export function setAppLaunchTime(epochMs: number): void {
  appLaunchTime = epochMs;
}

export const getAppLaunchTime = (): number | undefined => appLaunchTime;

/** Records when the host began to start the script host. */
export function setScriptHostStartTime(epochMs: number): void {
  scriptHostStartTime = epochMs;
}

/** Records when the first surface rendered; later calls are ignored. */
export function markRuntimeReady(): void {
  runtimeReadyTime ??= clock().now();
}

/** When the script layer first rendered, which is about when the host hides its splash screen. */
export const getRuntimeReadyTime = (): number | undefined => runtimeReadyTime;

/** Returns the times of the host's start, once. Null when the host didn't report them, or the runtime isn't ready. */
export function consumeHostSpinup(): HostSpinup | null {
  if (scriptHostStartTime === undefined || runtimeReadyTime === undefined) return null;
  const spinup = { start: scriptHostStartTime, bundleEvalStart: BUNDLE_EVAL_START, end: runtimeReadyTime };
  scriptHostStartTime = undefined;
  return spinup;
}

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

/** Answers true only to the first caller. */
export function consumeAppLaunch(): boolean {
  const isFirst = peekAppLaunch();
  isLaunchConsumed.setState(true);
  return isFirst;
}

/** The first page the viewer lands on. Answers true only to the first caller. */
export function consumeLandingPage(): boolean {
  const isFirst = !isLandingPageConsumed;
  isLandingPageConsumed = true;
  return isFirst;
}

/**
 * Whether a page view is the launch's landing page: the first one of the surface that the app was launched into.
 * Nothing is known about the surface of an app that runs on its own, which is that surface.
 */
export const claimLandingPage = (isAppLaunchDestination?: boolean | null): boolean =>
  isAppLaunchDestination !== false && consumeLandingPage();

/** When the host began to initialise the app. */
export function setAppLaunchTime(epochMs: number): void {
  appLaunchTime = epochMs;
}

export const getAppLaunchTime = (): number | undefined => appLaunchTime;

/** When the host began to start the script host. */
export function setScriptHostStartTime(epochMs: number): void {
  scriptHostStartTime = epochMs;
}

/** The first call counts: whoever draws first has the runtime. */
export function markRuntimeReady(): void {
  runtimeReadyTime ??= clock().now();
}

/** About when the host takes its splash screen away: it waits for the script layer to draw. */
export const getRuntimeReadyTime = (): number | undefined => runtimeReadyTime;

/** Handed out once; null when the host didn't say when it began, or the runtime isn't ready. */
export function consumeHostSpinup(): HostSpinup | null {
  if (scriptHostStartTime === undefined || runtimeReadyTime === undefined) return null;
  const spinup = { start: scriptHostStartTime, bundleEvalStart: BUNDLE_EVAL_START, end: runtimeReadyTime };
  scriptHostStartTime = undefined;
  return spinup;
}

export function __resetLaunchState(): void {
  isLaunchConsumed.setState(false);
  isLandingPageConsumed = false;
  appLaunchTime = scriptHostStartTime = runtimeReadyTime = undefined;
}

import { useMemo } from 'react';
import { Platform, useWindowDimensions } from 'react-native';
import { useFlagBoolean } from '#app/platform';
import { type ScreenRotationController, screenRotation, useScreenRotation } from './rotation';

/** A size in layout points. */
export interface Size {
  width: number;
  height: number;
}

export interface ViewportOrientation extends Size {
  isLandscape: boolean;
  /** True if the viewport is upright; a square counts as upright. */
  isPortrait: boolean;
}

export interface WindowGeometry {
  window: Size;
  screen: Size;
}

export const IOS_ORIENTATION_PORTAL_FLAG = 'ios-orientation-portal';

/** Points by which a window must be smaller than the screen to count as a window. */
const WINDOWED_THRESHOLD = 4;

export function deriveOrientation({ width, height }: Size): ViewportOrientation {
  const isLandscape = width > height;
  return { width, height, isLandscape, isPortrait: !isLandscape };
}

/** The orientation of the given size, else of the window. The record stays the same while the size does. */
export function useOrientation(size?: Size): ViewportOrientation {
  const window = useWindowDimensions();
  const { width, height } = size ?? window;
  return useMemo(() => deriveOrientation({ width, height }), [width, height]);
}

/** Whether the app's window is smaller than the screen, in either orientation. */
export function isWindowedViewport(window: Size, screen: Size): boolean {
  const [long, short] = [Math.max(window.width, window.height), Math.min(window.width, window.height)];
  const [screenLong, screenShort] = [
    Math.max(screen.width, screen.height),
    Math.min(screen.width, screen.height),
  ];
  // Less than half along both sides: the two aren't in the same unit.
  if (long * 2 < screenLong && short * 2 < screenShort) return false;
  return screenLong - long > WINDOWED_THRESHOLD || screenShort - short > WINDOWED_THRESHOLD;
}

export interface PortraitInputs {
  platformOS: string;
  iosOrientationPortalEnabled: boolean;
  nativeOrientationPortrait: boolean;
  nativeSignalAvailable: boolean;
  platformOverrideActive: boolean;
  viewportPortrait: boolean;
  /** Whether the app's window is upright; only known when the app runs in a window. */
  windowedPortrait?: boolean;
}

export function resolveIsPortrait(inputs: PortraitInputs): boolean {
  const { nativeOrientationPortrait, nativeSignalAvailable, viewportPortrait } = inputs;
  if (inputs.platformOS === 'ios') {
    if (!inputs.iosOrientationPortalEnabled) return viewportPortrait;
    return !nativeSignalAvailable || (inputs.windowedPortrait ?? nativeOrientationPortrait);
  }
  return inputs.platformOverrideActive || !nativeSignalAvailable
    ? viewportPortrait
    : nativeOrientationPortrait;
}

export interface IsPortraitOptions {
  /** Overrides the window's size. */
  injectedDimensions?: Size;
  screenRotationController?: ScreenRotationController;
  platformOS?: string;
  platformOverrideActive?: boolean;
  windowGeometry?: WindowGeometry;
}

/** Whether the viewer sees the screen upright, which the window's size alone doesn't tell on a phone. */
export function useIsPortrait({
  injectedDimensions,
  screenRotationController = screenRotation,
  platformOS = Platform.OS,
  platformOverrideActive = false,
  windowGeometry,
}: IsPortraitOptions = {}): boolean {
  const iosOrientationPortalEnabled = useFlagBoolean(IOS_ORIENTATION_PORTAL_FLAG, false);
  const viewport = useOrientation(injectedDimensions);
  const rotation = useScreenRotation(screenRotationController);
  const isWindowed =
    platformOS === 'ios' &&
    windowGeometry !== undefined &&
    isWindowedViewport(windowGeometry.window, windowGeometry.screen);
  return resolveIsPortrait({
    platformOS,
    iosOrientationPortalEnabled,
    nativeOrientationPortrait: rotation.orientation === 'portrait',
    nativeSignalAvailable: !rotation.isStub,
    platformOverrideActive,
    viewportPortrait: viewport.isPortrait,
    windowedPortrait: isWindowed ? deriveOrientation(windowGeometry.window).isPortrait : undefined,
  });
}

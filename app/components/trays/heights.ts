/** Points to a rem. */
const REM = 10;

export const TRAY_HEIGHT_LANDSCAPE_REM = 21;
export const TRAY_HEIGHT_PORTRAIT_REM = 35;
export const MIN_PORTRAIT_TRAY_HEIGHT = 210;
const MAX_PICKER_HEIGHT = 280;

export const resolveLandscapeTrayHeight = (viewportHeight: number): number =>
  Math.min(TRAY_HEIGHT_LANDSCAPE_REM * REM, viewportHeight * 0.5);

export const resolvePickerLandscapeCompactHeight = (viewportHeight: number): number =>
  Math.min(viewportHeight * 0.6, MAX_PICKER_HEIGHT);

/** A portrait tray's height: that of the keyboard it replaces, if known. */
export function resolvePortraitTrayHeight(viewportHeight: number, keyboardHeight = 0): number {
  if (!Number.isFinite(keyboardHeight) || keyboardHeight <= 0) {
    return Math.min(viewportHeight * 0.4, TRAY_HEIGHT_PORTRAIT_REM * REM);
  }
  return Math.min(Math.max(keyboardHeight, MIN_PORTRAIT_TRAY_HEIGHT), viewportHeight * 0.6);
}

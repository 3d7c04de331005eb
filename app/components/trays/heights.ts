/** How many points a rem has. */
const REM = 10;

export const TRAY_HEIGHT_LANDSCAPE_REM = 21;
export const TRAY_HEIGHT_PORTRAIT_REM = 35;
export const MIN_PORTRAIT_TRAY_HEIGHT = 210;
const MAX_PICKER_HEIGHT = 280;

/** The banners that push the player. */
export const BANNER_HEIGHT = {
  portrait: { welcome: 90, nimboUpsell: 48 },
  landscape: { welcome: 50, nimboUpsell: 56 },
} as const;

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

interface StageReflowInput {
  isLandscape: boolean;
  isLowerTrayActive: boolean;
  isTrayOpeningBehindKeyboard?: boolean;
  isPickerTray?: boolean;
  isWelcomeBannerShowing: boolean;
  isNimboUpsellShowing: boolean;
  keyboardInset: number;
  viewportHeight: number;
}

/** By how much open trays and banners push the player. An upright player is pushed by banners only. */
export function resolveStageReflow({
  isLandscape,
  isLowerTrayActive,
  isTrayOpeningBehindKeyboard = false,
  isPickerTray = false,
  isWelcomeBannerShowing,
  isNimboUpsellShowing,
  keyboardInset,
  viewportHeight,
}: StageReflowInput) {
  const heights = BANNER_HEIGHT[isLandscape ? 'landscape' : 'portrait'];
  const resolveTrayHeight = isPickerTray ? resolvePickerLandscapeCompactHeight : resolveLandscapeTrayHeight;
  const isTrayOpen = isLowerTrayActive || isTrayOpeningBehindKeyboard;
  const trayHeight = isLandscape && isTrayOpen ? resolveTrayHeight(viewportHeight) : 0;
  const welcomeBannerHeight = isWelcomeBannerShowing ? heights.welcome : 0;
  const nimboUpsellHeight = isNimboUpsellShowing ? heights.nimboUpsell : 0;
  const bannerInset = welcomeBannerHeight + nimboUpsellHeight;
  return {
    playerInset: trayHeight + bannerInset,
    bannerInset,
    trayHeight,
    welcomeBannerHeight,
    nimboUpsellHeight,
    keyboardInset: Math.max(0, keyboardInset),
  };
}

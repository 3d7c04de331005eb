export { ColorPalette } from './color-palette';
export { LoadingNotificationType, NotificationType, NotificationTypeContext } from './notification-type';
export { type OverlayProps, overlayAware } from './overlay-aware';
export { type Theme, useIsOverlay, useNarrowLayout, useTheme } from './theme-context';
export { ThemeRoot } from './theme-root';
export { ThemeScope } from './theme-scope';
export { TokenOverrideProvider, TokenOverrideRegion } from './token-override';
export {
  type ColorTokenName,
  colorToken,
  type ThemeName,
  type TokenName,
  type TokenOverrides,
  toCssLength,
  token,
} from './tokens';
export type { DataAttributes, StyleWithVariables, ValueOf } from './types';

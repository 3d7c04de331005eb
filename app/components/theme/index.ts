export * from './bidi';
export {
  type ColorRole,
  sizeThemeIndependent,
  type ThemeColors,
  toThemeColors,
  toThemeShadows,
} from './build-theme';
export type { ThemeName } from './core-tokens';
export * from './local-tokens';
export { brandAccents, commonColors, vexoraPurple } from './palette';
export * from './resolve';
export * from './theme-context';
export * from './theme-region';
export * from './theme-styles';
export * from './themes';

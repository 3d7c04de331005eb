import type { ColorScheme } from '#app/platform';

/** Light only where it is asked for by name. */
export const resolveThemeColorScheme = (forced?: string | null, system?: string | null): ColorScheme =>
  (forced ?? system) === 'light' ? 'light' : 'dark';

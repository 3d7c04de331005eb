import type { ColorScheme } from '#app/platform';

/** Resolves the colour scheme: dark unless "light" is requested. */
export const resolveThemeColorScheme = (forced?: string | null, system?: string | null): ColorScheme =>
  (forced ?? system) === 'light' ? 'light' : 'dark';

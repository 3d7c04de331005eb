import type { ColorRole } from './build-theme';
import { commonColors } from './palette';
import type { Theme } from './themes';

/** A colour that callers name: a role of the theme or one of the fixed colours. */
export type ColorName = ColorRole | keyof typeof commonColors;
export type TextShadowName = keyof Theme['textShadow'];

const own = <T>(record: Readonly<Record<string, T>>, name: string): T | undefined =>
  Object.hasOwn(record, name) ? record[name] : undefined;

export function resolveColorOverride(theme: Theme, name?: string | null): string | undefined {
  return name ? (own(theme.colors, name) ?? own(commonColors, name)) : undefined;
}

export function resolveTextShadow(theme: Theme, name?: string | null) {
  return name ? own<Theme['textShadow'][TextShadowName]>(theme.textShadow, name) : undefined;
}

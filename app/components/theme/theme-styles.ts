import type { Theme } from './themes';

/** Builds something from a theme once, the first time that it is asked for, and not at each drawing. */
export function createThemeStyles<T>(build: (theme: Theme) => T): (theme: Theme) => T {
  const built = new WeakMap<Theme, { styles: T }>();
  return (theme) => {
    let entry = built.get(theme);
    if (!entry) {
      entry = { styles: build(theme) };
      built.set(theme, entry);
    }
    return entry.styles;
  };
}

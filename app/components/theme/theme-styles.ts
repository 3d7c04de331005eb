import type { Theme } from './themes';

/** Builds styles lazily, once per theme rather than on every render. */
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

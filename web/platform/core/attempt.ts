/** For browser objects that can throw on any access: blocked or full storage, a window of another origin. */
export function attempt<T, Fallback = undefined>(access: () => T, fallback?: Fallback): T | Fallback {
  try {
    return access();
  } catch {
    return fallback as Fallback;
  }
}

/** Returns `fallback` if `access` throws. For browser objects that can throw on any access, such as blocked storage. */
export function attempt<T, Fallback = undefined>(access: () => T, fallback?: Fallback): T | Fallback {
  try {
    return access();
  } catch {
    return fallback as Fallback;
  }
}

const resets: (() => void)[] = [];

export function onPageCoreReset(reset: () => void): void {
  resets.push(reset);
}

/** A getter for a service that is created on first use, so that a page pays only for the services it uses. */
export function pageSingleton<T>(create: () => T, dispose?: (service: T) => void): () => T {
  let held: { service: T } | undefined;
  onPageCoreReset(() => {
    if (held) dispose?.(held.service);
    held = undefined;
  });
  return () => {
    held ??= { service: create() };
    return held.service;
  };
}

/** Returns every service to its state at page load: cookies and configuration are read again. */
export function __resetPageCoreForTests(): void {
  for (const reset of resets) reset();
}

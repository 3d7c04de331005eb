/** What a feature would offer to a developer's command line. */
export interface DevCliSurface {
  meta: { doc: string; actions: Record<string, string> };
  inspect(): unknown;
  actions: Record<string, (...args: never[]) => unknown>;
}

/** This app has no command line, so nothing is kept. */
export const registerDevCliSurface =
  (_name: string, _surface: DevCliSurface): (() => void) =>
  () => {};

/** Removes the global that a command line would install. */
export function __resetDevCli(): void {
  delete (globalThis as { __pemmaro?: unknown }).__pemmaro;
}

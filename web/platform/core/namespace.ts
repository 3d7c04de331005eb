/** What the app may put on the page before the document loads. */
export interface PortalsNamespace {
  /** For pages whose address carries no theme. */
  theme?: string;
  /** Set for the password step: whose password is asked for, and for which client. */
  login?: { clientId?: string; hostToken?: string | null; userId?: string };
  /** JSON text. */
  initialPageState?(): string;
  /** JSON text. */
  initialRootState?(): string;
}

declare global {
  interface Window {
    __vexoraPortals?: PortalsNamespace;
  }
}

/** The page-global namespace. An object that the app created is kept with all its members. */
export function portalsNamespace(): PortalsNamespace {
  window.__vexoraPortals ??= {};
  return window.__vexoraPortals;
}

/** For the default branch of an exhaustive `switch`: renders nothing for a value that matches no case. */
export function portalsNoopExport(_value: unknown): void {}

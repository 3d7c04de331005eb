/** What the app may put on the page before the document loads. */
export interface PortalsNamespace {
  /** The theme for pages whose address carries none. */
  theme?: string;
  /** Whose password the password step asks for, and for which client. */
  login?: { clientId?: string; hostToken?: string | null; userId?: string };
  /** What the viewer had written into this report when its window closed. */
  reportDraft?: { reasonID: string; description: string };
  /** Returns the page's initial state as JSON text. */
  initialPageState?(): string;
  /** Returns the initial root state as JSON text. */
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

/** Renders nothing. For the default branch of an exhaustive `switch`, whose value matches no case. */
export function portalsNoopExport(_value: unknown): void {}

export interface ViewerIdentity {
  readonly userId?: string;
  readonly login?: string;
}

const NOBODY: ViewerIdentity = Object.freeze({ userId: undefined, login: undefined });

let identity = NOBODY;
let hasNimbo = false;

/** The viewer's identity, for code outside React. Empty until loaded, and after a logout. */
export const getViewerIdentity = (): ViewerIdentity => identity;

export function setViewerIdentity({ userId, login }: ViewerIdentity): void {
  identity = userId || login ? Object.freeze({ userId, login }) : NOBODY;
}

export function __resetViewerIdentity(): void {
  identity = NOBODY;
}

export const getViewerHasNimbo = (): boolean => hasNimbo;

export function setViewerHasNimbo(value: boolean): void {
  hasNimbo = value;
}

export function __resetViewerEntitlements(): void {
  hasNimbo = false;
}

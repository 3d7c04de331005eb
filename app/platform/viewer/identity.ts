import { createListeners } from '../listeners';

export interface ViewerIdentity {
  readonly userId?: string;
  readonly login?: string;
}

const NOBODY: ViewerIdentity = Object.freeze({ userId: undefined, login: undefined });

let identity = NOBODY;
let hasNimbo = false;
const leaveListeners = createListeners();

/** The viewer's identity, for code outside React. Empty until loaded, and after a logout. */
export const getViewerIdentity = (): ViewerIdentity => identity;

/** Returns a function that tells whether the viewer is still the same, for a response that arrives late. */
export function rememberViewer(): () => boolean {
  const { userId } = identity;
  return () => identity.userId === userId;
}

export function setViewerIdentity({ userId, login }: ViewerIdentity): void {
  const formerId = identity.userId;
  identity = userId || login ? Object.freeze({ userId, login }) : NOBODY;
  if (formerId && formerId !== userId) leaveListeners.notify();
}

/**
 * Calls the listener whenever a signed-in viewer logs out or is replaced. For module-level stores: the viewer can
 * change while none of their screens is mounted.
 */
export const onViewerLeave = leaveListeners.add;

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

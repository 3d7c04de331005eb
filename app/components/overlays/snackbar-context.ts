import { createContext, useContext, useId, useLayoutEffect } from 'react';
import type { DimensionValue } from 'react-native';
import { createViewerStore } from '#app/platform';

/** How long snackbars stay, in milliseconds. */
export const SNACKBAR_DURATION = {
  short: 3000,
  /** For a snackbar that names no duration. */
  default: 4000,
  long: 5000,
  /** The default of a snackbar with an action, to leave time to press it. */
  withAction: 8000,
  longest: 10_000,
};

export interface SnackbarSpec {
  message: string;
  type: 'info' | 'success' | 'warning' | 'error' | 'InfoLoading';
  /** In milliseconds: one of `SNACKBAR_DURATION`. */
  duration?: number;
  /** Keeps the snackbar until its caller removes it. */
  persist?: boolean;
  fullWidth?: boolean;
  maxWidth?: number;
  /** The space to leave free at the end side. */
  insetEnd?: DimensionValue;
  action?: { label: string; onPress: () => void };
}

export interface QueuedSnackbar extends SnackbarSpec {
  id: string;
  /** Whether it tells what came of the viewer's request, which can be about money. */
  isOutcome?: boolean;
  onGone?(): void;
}

// Module-level, so that ids are unique across the providers of all surfaces.
let added = 0;

export const queueSnackbar = (spec: SnackbarSpec): QueuedSnackbar => ({ ...spec, id: `snack-${added++}` });

/** What came of the viewer's requests. The surface that they see shows it: the one that asked may be small, or closed. */
export const useOutcomes = createViewerStore<{ outcomes: readonly QueuedSnackbar[] }>(() => ({
  outcomes: [],
}));

export interface SnackbarActions {
  addSnackbar(spec: SnackbarSpec): string;
  removeSnackbar(id: string): void;
}

interface SnackbarClaim {
  claimed: boolean;
  acquire(): void;
  release(): void;
}

export const SnackbarQueueContext = createContext<readonly QueuedSnackbar[]>([]);
export const SnackbarClaimContext = createContext<SnackbarClaim | null>(null);
export const SnackbarActionsContext = createContext<SnackbarActions>({
  addSnackbar: () => '',
  removeSnackbar() {},
});

type SetClearance = (callerId: string, height: number) => void;

export const SnackbarClearanceContext = createContext<SetClearance | null>(null);

/** Keeps snackbars above a bar of this height at the bottom of the surface. The highest of several bars counts. */
export function useSnackbarClearance(height: number): void {
  const setClearance = useContext(SnackbarClearanceContext);
  const callerId = useId();
  useLayoutEffect(() => {
    setClearance?.(callerId, height);
    return () => setClearance?.(callerId, 0);
  }, [callerId, height, setClearance]);
}

/** The actions that add and remove snackbars. */
export const useSnackbar = (): SnackbarActions => useContext(SnackbarActionsContext);

/** Suppresses the surrounding surface's snackbar host while the caller is mounted. */
export function useSnackbarClaim(enabled: boolean): void {
  const { acquire, release } = useContext(SnackbarClaimContext) ?? {};
  useLayoutEffect(() => {
    if (!enabled) return;
    acquire?.();
    return release;
  }, [enabled, acquire, release]);
}

import { type ReactNode, useMemo } from 'react';
import { createNamedContext } from '#web/platform';

export interface OneClickCriticalFailureContextValue {
  /** Reports that the one-click checkout could not load data that it can't work without. */
  emitOneClickCriticalDataFailureEvent?(): void;
}

export const { Context: OneClickCriticalFailureContext, withContext: withOneClickCriticalFailureContext } =
  createNamedContext<OneClickCriticalFailureContextValue>('OneClickCriticalFailureContextValue', {});

export function OneClickCriticalFailureProvider({
  children,
  emitOneClickCriticalDataFailureEvent,
}: OneClickCriticalFailureContextValue & { children?: ReactNode }) {
  const value = useMemo(
    () => ({ emitOneClickCriticalDataFailureEvent }),
    [emitOneClickCriticalDataFailureEvent],
  );
  return <OneClickCriticalFailureContext value={value}>{children}</OneClickCriticalFailureContext>;
}

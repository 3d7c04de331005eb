/*
 * Carries the page name used in moderation tracking down the React tree. Where no provider has set
 * one, `page` is undefined.
 */
import { type ReactNode, use, useMemo } from 'react';
import { createNamedContext } from '#web/platform';
import type { ModerationTrackingPage } from './vocabulary';

interface ModerationTracking {
  page?: ModerationTrackingPage;
}

export const { Context: ModerationTrackingContext, withContext: withModerationTracking } =
  createNamedContext<ModerationTracking>('ModerationTrackingContext', {});

export const useModerationTracking = (): ModerationTracking => use(ModerationTrackingContext);

/** Tells the components below which page they are on. Of nested providers the outermost wins. */
export function ModerationTrackingProvider({
  page,
  children,
}: ModerationTracking & { children?: ReactNode }) {
  const outer = useModerationTracking();
  // A new object on each render would make every consumer below render again, even with the same
  // page.
  const own = useMemo(() => ({ page }), [page]);
  // An outer provider without a page doesn't win: the inner value is used then.
  return <ModerationTrackingContext value={outer.page ? outer : own}>{children}</ModerationTrackingContext>;
}

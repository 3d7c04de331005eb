/*
 * Checks which poster events reach the tracker as a clip's poster changes from one image to
 * another and then to none.
 */
import { renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import type { SwipeCwtTracker } from '../../tracking';
import { useClipSwipeCwtSignals } from './swipe-signals';

it('useClipSwipeCwtSignals: reports each poster once, and a missing one as unavailable', () => {
  const tracker = {
    onThumbnailLoaded: vi.fn(),
    onThumbnailUnavailable: vi.fn(),
    onThumbnailInvalidated: vi.fn(),
  };
  const { result, rerender } = renderHook(
    (poster: string | null) => useClipSwipeCwtSignals('clip', poster, tracker as unknown as SwipeCwtTracker),
    { initialProps: 'portrait.png' as string | null },
  );
  // The second report concerns the same poster and must be dropped.
  result.current.reportPosterLoaded();
  result.current.reportPosterLoaded();
  expect(tracker.onThumbnailLoaded.mock.calls).toEqual([['clip']]);

  // A new poster invalidates the old one once and may then be reported itself, which brings the
  // total to two.
  rerender('landscape.png');
  expect(tracker.onThumbnailInvalidated).toHaveBeenCalledOnce();
  result.current.reportPosterLoaded();
  expect(tracker.onThumbnailLoaded).toHaveBeenCalledTimes(2);

  // No report is called here: the hook's effect must notice the missing poster by itself.
  rerender(null);
  expect(tracker.onThumbnailUnavailable).toHaveBeenCalledOnce();
});

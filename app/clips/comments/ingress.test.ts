import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { useClipCommentsIngress } from './ingress';

const CLIP = {
  clipSlug: 'first',
  isCommentsEnabled: true,
  broadcasterID: '1',
  broadcasterLogin: 'orla',
  viewerID: '2',
  hostCommentCount: 10,
  screenName: 'feed',
  obstruct: () => undefined,
};

it.each([
  ['1', '1', 'disabled'],
  ['2', '1', 'hidden'],
  ['', '', 'hidden'],
])(
  'useClipCommentsIngress: with comments off, viewer "%s" of broadcaster "%s" gets %s and cannot open',
  (viewerID, broadcasterID, state) => {
    const { result } = renderHook(() =>
      useClipCommentsIngress({ ...CLIP, isCommentsEnabled: false, viewerID, broadcasterID }),
    );
    act(() => result.current.open());
    expect(result.current).toMatchObject({ state, isMounted: false });
  },
);

it('useClipCommentsIngress keeps sheet and count across a close, and drops them and the cover for another clip', () => {
  const uncover = vi.fn();
  const obstruct = () => uncover;
  const { result, rerender } = renderHook(
    (clipSlug) => useClipCommentsIngress({ ...CLIP, clipSlug, obstruct }),
    { initialProps: 'first' },
  );
  const first = result.current;
  act(() => first.open());
  act(() => first.reportCommentCount(12));
  act(() => first.close());
  expect(result.current).toMatchObject({ isMounted: true, isOpen: false, commentCount: 12 });

  act(() => first.open());
  rerender('second');
  expect(result.current).toMatchObject({ isMounted: false, commentCount: 10 });
  expect(uncover).toHaveBeenCalledTimes(2);
  act(() => result.current.open());
  act(() => first.reportCommentCount(13));
  expect(result.current.commentCount).toBe(10);
});

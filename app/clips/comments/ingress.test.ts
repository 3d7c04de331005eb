import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { reportClipCommentCount, useClipCommentsIngress } from './ingress';

const CLIP = {
  clipSlug: 'first',
  isCommentsEnabled: true,
  broadcasterID: '1',
  broadcasterLogin: 'orla',
  viewerID: '2',
  hostCommentCount: 10,
  screenName: 'feed',
};

it.each([
  ['1', '1', 'disabled'],
  ['2', '1', 'hidden'],
  ['', '', 'hidden'],
])(
  'useClipCommentsIngress: with comments off, viewer "%s" of broadcaster "%s" gets %s and cannot open',
  (viewerID, broadcasterID, state) => {
    const openSheet = vi.fn();
    const { result } = renderHook(() =>
      useClipCommentsIngress({ ...CLIP, isCommentsEnabled: false, viewerID, broadcasterID, openSheet }),
    );
    result.current.open(10);
    expect(result.current.state).toBe(state);
    expect(openSheet).not.toHaveBeenCalled();
  },
);

it("useClipCommentsIngress shows its clip's reported count, until the clip comes with another", () => {
  const { result, rerender } = renderHook(
    (clip) => useClipCommentsIngress({ ...CLIP, ...clip, openSheet: () => {} }),
    { initialProps: {} },
  );
  act(() => reportClipCommentCount('first', 12, 10));
  expect(result.current.commentCount).toBe(12);
  rerender({ clipSlug: 'second' });
  expect(result.current.commentCount).toBe(10);
  rerender({ hostCommentCount: 15 });
  expect(result.current.commentCount).toBe(15);
});

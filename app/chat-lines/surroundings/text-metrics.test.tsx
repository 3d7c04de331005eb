/*
 * Checks the store of font measurements and the two hooks that turn them into vertical shifts. The
 * store is shared by the whole module and ignores new values for a scale once it has settled, so a
 * test that records must start with that scale unsettled.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import {
  __resetChatTextMetricsForTests,
  ChatFontScaleContext,
  ChatInlineAttachmentMetricsProvider,
  recordChatTextMetrics,
  useBaselineSiblingShift,
  useChatTextMetrics,
  useInlineAttachmentCenterShift,
} from './text-metrics';

const BASE = 14;

// The ratio stops at 1 and the half x-height keeps growing, so the shifts are 4.5, 3.45 and 2.625.
it.each([
  [1, 16 - 8 - 0.25 * BASE],
  [1.3, 16 - 8 - 0.25 * BASE * 1.3],
  [0.85, 16 * 0.85 - 8 - 0.25 * BASE * 0.85],
])('useInlineAttachmentCenterShift centres an unmeasured image at font scale %s', (scale, translateY) => {
  const { result, rerender } = renderHook(() => useInlineAttachmentCenterShift(16), {
    wrapper: ({ children }) => <ChatFontScaleContext value={scale}>{children}</ChatFontScaleContext>,
  });
  const first = result.current;
  expect(first).toEqual({ transform: [{ translateY }] });
  rerender();
  // The same object must come back, so that a rerender doesn't change the row's style.
  expect(result.current).toBe(first);
});

it('recordChatTextMetrics settles on eight samples, or on one that knows the height of an attachment', () => {
  const { result } = renderHook(useChatTextMetrics);
  const record = (xHeight: number, attachmentHeight?: number) =>
    act(() => recordChatTextMetrics(1, 15, xHeight, 4, 10, attachmentHeight));
  record(7);
  // With the first 7 this makes seven samples, one short of settling.
  for (let sample = 0; sample < 6; sample++) record(9);
  expect(result.current).toMatchObject({ xHeight: 7, calibrationSettled: false });
  record(9);
  // Ignored, although it has an attachment's height, because the eighth sample has settled the
  // scale.
  record(9, 20);
  expect(result.current).toMatchObject({ xHeight: 7, calibrationSettled: true });

  act(__resetChatTextMetricsForTests);
  record(7);
  record(8, 20);
  record(9, 30);
  expect(result.current).toMatchObject({ xHeight: 8, attachmentHeight: 20, calibrationSettled: true });
});

it('useInlineAttachmentCenterShift follows the text layout of a phone that sets attachments high', () => {
  const { result } = renderHook(() => useInlineAttachmentCenterShift(16), {
    wrapper: ChatInlineAttachmentMetricsProvider,
  });
  act(() => recordChatTextMetrics(1, 16, 8, 4, 10, 20));
  // An ascender of 16 exceeds 1.5 * 10 + 0.5, so the ratio is 16 / 20 = 0.8.
  expect(result.current).toEqual({ transform: [{ translateY: 16 * 0.8 - 8 - 4 }] });
});

// The shift is height / 2 - 4, but at most 85 / 192 * 6 = 2.65625, which caps the last case.
it.each([
  [8, 0],
  [12, 2],
  [40, 2.65625],
])('useBaselineSiblingShift moves a sibling %i high by %d, beside an x-height of 6', (height, translateY) => {
  const { result } = renderHook(() => useBaselineSiblingShift(height), {
    wrapper: ChatInlineAttachmentMetricsProvider,
  });
  act(() => recordChatTextMetrics(1, 16, 6, 4, 10, 20));
  expect(result.current.translateY).toBeCloseTo(translateY);
});

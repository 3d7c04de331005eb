import { renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { endpoints, noop } from '#app/platform';
import { useCreativeWebViewHardening } from './hardening';

beforeEach(() => void vi.useFakeTimers());

function setUp() {
  const calls = { onClickThrough: vi.fn(), onClickOutcome: vi.fn() };
  const { result, unmount } = renderHook(() => useCreativeWebViewHardening(calls));
  const { webViewProps, onOpenWindow, triggerClickThrough } = result.current;
  return { ...calls, ...webViewProps, onOpenWindow, unmount, click: () => triggerClickThrough(noop) };
}

it.each([
  ['about:blank', undefined, true],
  [`${endpoints().adCreatives}/a`, true, true],
  [`${endpoints().adCreatives}.evil.example`, true, false],
  ['https://shop.example', undefined, false],
  ['HTTP://shop.example', false, true],
  ['intent://shop', false, false],
])('useCreativeWebViewHardening, unclicked: %s (top frame: %s) loads: %s', (url, isTopFrame, loads) => {
  const view = setUp();
  expect(view.onShouldStartLoad({ url, isTopFrame })).toBe(loads);
  view.onOpenWindow(url);
  expect(view.onClickThrough).not.toHaveBeenCalled();
});

it('useCreativeWebViewHardening opens one openable URL per click, within the click window', () => {
  const view = setUp();
  view.click();
  view.onOpenWindow('javascript:steal()');
  view.onShouldStartLoad({ url: 'tel:123' });
  view.onOpenWindow('https://second.example');
  view.click();
  view.onShouldStartLoad({ url: 'file:///secrets' });
  view.onOpenWindow('https://after-a-refusal.example');
  view.click();
  vi.advanceTimersByTime(1500);
  view.onOpenWindow('https://late.example');
  expect(view.onClickThrough.mock.calls).toEqual([['tel:123']]);
});

it('useCreativeWebViewHardening reports one outcome per click, and ignores unasked ones', () => {
  const view = setUp();
  const answer = () => view.onMessage?.({ data: '{"vexoraCreativeClickOutcome":"linkClicked"}', url: '' });
  answer();
  for (let click = 0; click < 3; click++) view.click();
  answer();
  vi.advanceTimersByTime(1500);
  answer();
  view.click();
  view.unmount();
  vi.runAllTimers();
  expect(view.onClickOutcome.mock.calls.flat()).toEqual(['linkClicked', 'noResult', 'noResult']);
});

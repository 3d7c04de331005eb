import { renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { endpoints, noop } from '#app/platform';
import { useCreativeWebViewHardening } from './hardening';

beforeEach(() => void vi.useFakeTimers());

function setUp() {
  const calls = { onClickThrough: vi.fn(), onClickOutcome: vi.fn() };
  const onFailure = vi.fn();
  const { result, unmount } = renderHook(() => useCreativeWebViewHardening({ ...calls, onError: onFailure }));
  const { webViewProps, onOpenWindow, triggerClickThrough } = result.current;
  const post = (message: object) => webViewProps.onMessage({ data: JSON.stringify(message), url: '' });
  const click = () => triggerClickThrough(noop);
  return { ...calls, ...webViewProps, onFailure, post, onOpenWindow, unmount, click };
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

it('useCreativeWebViewHardening opens where the creative says it wants to go, or else the ad’s own URL', () => {
  const view = setUp();
  const navigate = (facts: object) => view.post({ vexoraCreativeNavigation: facts });
  navigate({ url: 'https://unasked.example' });
  view.click();
  navigate({ url: 'intent://shop' });
  navigate({ url: 'https://shop.example' });
  navigate({});
  view.click();
  navigate({});
  expect(view.onClickThrough.mock.calls).toEqual([['https://shop.example'], [undefined]]);
  expect(view.onFailure).not.toHaveBeenCalled();
  navigate({ hasLeft: true });
  expect(view.onFailure).toHaveBeenCalledOnce();
});

it('useCreativeWebViewHardening reports one outcome per click, and ignores unasked ones', () => {
  const view = setUp();
  const answer = () => view.post({ vexoraCreativeClickOutcome: 'linkClicked' });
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

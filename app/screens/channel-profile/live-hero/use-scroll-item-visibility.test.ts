import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { useScrollItemVisibility } from './use-scroll-item-visibility';

function mount() {
  const listener = vi.fn();
  const hook = renderHook((enabled) => useScrollItemVisibility(enabled, 100, listener), {
    initialProps: true,
  });
  const { onContainerLayout, onItemLayout, onScroll } = hook.result.current;
  act(() => {
    onContainerLayout({ nativeEvent: { layout: { height: 800 } } } as never);
    onItemLayout({ nativeEvent: { layout: { y: 0, height: 400 } } } as never);
  });
  const scrollTo = (y: number) => act(() => onScroll({ nativeEvent: { contentOffset: { y } } } as never));
  return { ...hook, listener, scrollTo };
}

it('useScrollItemVisibility is true down to half of the item below the inset, and renders only on a flip', () => {
  const { result, scrollTo } = mount();
  const rendered = result.current;
  scrollTo(100);
  expect(result.current).toBe(rendered);
  expect(result.current.visible).toBe(true);
  scrollTo(101);
  expect(result.current.visible).toBe(false);
});

it('useScrollItemVisibility keeps following the scroll while disabled', () => {
  const { result, rerender, scrollTo, listener } = mount();
  rerender(false);
  expect(result.current.visible).toBe(false);
  scrollTo(300);
  rerender(true);
  expect(result.current.visible).toBe(false);
  expect(listener).toHaveBeenCalledOnce();
});

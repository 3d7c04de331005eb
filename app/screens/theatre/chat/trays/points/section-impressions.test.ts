import type { LayoutChangeEvent } from 'react-native';
import { expect, it, vi } from 'vitest';
import { stackSections } from './section-impressions';

const layout = (height: number) => ({ nativeEvent: { layout: { height } } }) as LayoutChangeEvent;

it('stackSections places an item once the sections above are measured, and moves it when one grows', () => {
  const registerRect = vi.fn();
  const nextSection = stackSections({ registerRect, unregister: vi.fn() });
  const [top, tiles] = [nextSection(), nextSection()];
  tiles.registerRect('a', 10, 90);
  expect(registerRect).not.toHaveBeenCalled();
  top.onLayout(layout(44));
  top.onLayout(layout(200));
  tiles.unregister('a');
  top.onLayout(layout(300));
  expect(registerRect.mock.calls.map(([, start]) => start)).toEqual([54, 210]);
});

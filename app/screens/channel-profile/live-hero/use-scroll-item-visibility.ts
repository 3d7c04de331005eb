import { useLayoutEffect, useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useLatestRef } from '#app/platform';

const MIN_VISIBLE_SHARE = 0.5;

type ScrollListener = (event: NativeSyntheticEvent<NativeScrollEvent>) => void;

interface Options {
  enabled: boolean;
  leadingInset: number;
  listener?: ScrollListener;
}

function createTracker(options: { readonly current: Options }, publish: (isVisible: boolean) => void) {
  let viewportHeight = 0;
  let offset = 0;
  let item = { y: 0, height: 0 };
  let wasVisible = false;

  function check(): void {
    const { enabled, leadingInset } = options.current;
    if (!enabled) return;
    const overlap =
      Math.min(item.y + item.height, offset + viewportHeight) - Math.max(item.y, offset + leadingInset);
    const isVisible = item.height > 0 && overlap >= MIN_VISIBLE_SHARE * item.height;
    if (isVisible === wasVisible) return;
    wasVisible = isVisible;
    publish(isVisible);
  }

  const handlers = {
    onContainerLayout({ nativeEvent }: LayoutChangeEvent): void {
      viewportHeight = nativeEvent.layout.height;
      check();
    },
    onItemLayout({ nativeEvent }: LayoutChangeEvent): void {
      item = nativeEvent.layout;
      check();
    },
    onScroll(event: NativeSyntheticEvent<NativeScrollEvent>): void {
      offset = event.nativeEvent.contentOffset.y;
      check();
      options.current.listener?.(event);
    },
  };
  return { check, handlers };
}

/**
 * Whether at least half of one item shows below `leadingInset`. The item must be a direct child of the scroll view's
 * content. The handlers are stable, and scrolling causes a render only when `visible` flips.
 */
export function useScrollItemVisibility(enabled: boolean, leadingInset = 0, listener?: ScrollListener) {
  const options = useLatestRef({ enabled, leadingInset, listener });
  const [isVisible, setVisible] = useState(false);
  const [{ check, handlers }] = useState(() => createTracker(options, setVisible));
  // biome-ignore lint/correctness/useExhaustiveDependencies: either option can change the result without a scroll
  useLayoutEffect(check, [enabled, leadingInset]);
  return { visible: enabled && isVisible, ...handlers };
}

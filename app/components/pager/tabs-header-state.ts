import { useEffect, useLayoutEffect, useMemo, useState } from 'react';
import { useLatestRef } from '#app/platform';
import { createHeaderCollapse } from './header-collapse';
import type { TabsHeaderContextValue } from './tabs-panel';

interface TabsHeaderInput {
  activeIndex: number;
  forceCollapsed: boolean;
  onCollapsedChange?(collapsed: boolean): void;
}

/** The measurements and animated values of a `CollapsibleTabsFrame`. Scrolling changes no React state here. */
export function useTabsHeaderState({ activeIndex, forceCollapsed, onCollapsedChange }: TabsHeaderInput) {
  const [distance, onHeaderHeight] = useState(0);
  const [insetTop, onBlockHeight] = useState(0);
  const [viewportHeight, onViewportHeight] = useState(0);
  const latestListener = useLatestRef(onCollapsedChange);
  const [collapse] = useState(() => createHeaderCollapse((collapsed) => latestListener.current?.(collapsed)));

  useLayoutEffect(
    () => collapse.update({ activeIndex, distance, forceCollapsed }),
    [collapse, activeIndex, distance, forceCollapsed],
  );
  useEffect(() => collapse.cancelScrolls, [collapse]);

  const motion = useMemo(() => {
    if (distance <= 0) return undefined;
    const amount = collapse.animatedAmountOf(activeIndex);
    const upTo = (end: number) =>
      amount.interpolate({ inputRange: [0, distance], outputRange: [0, end], extrapolate: 'clamp' });
    return { translateY: upTo(-distance), collapseProgress: upTo(1) };
  }, [collapse, activeIndex, distance]);

  const context = useMemo<TabsHeaderContextValue>(
    () => ({ collapse, insetTop, distance, minContentHeight: viewportHeight + distance }),
    [collapse, insetTop, viewportHeight, distance],
  );

  return { context, insetTop, ...motion, onHeaderHeight, onBlockHeight, onViewportHeight };
}

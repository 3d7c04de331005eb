import { Animated } from 'react-native';
import { createPanelScrollers, type PanelScrollView } from './panel-scrollers';

/** Scroll views round offsets to device pixels. */
const TOLERANCE = 0.5;

/** A scroll offset of the active panel and the collapse there. Further collapse is measured from this point. */
interface Anchor {
  offset: number;
  amount: number;
}

const collapseAt = (y: number, anchor: Anchor, distance: number) =>
  Math.min(distance, Math.min(anchor.amount, Math.max(0, y)) + Math.max(0, y - anchor.offset));

const atLeastZero = (value: Animated.AnimatedInterpolation<number>) =>
  value.interpolate({ inputRange: [0, 1], outputRange: [0, 1], extrapolateLeft: 'clamp' });

/**
 * Keeps one collapsing header in line with several panels that scroll on their own. Panels pad their content below
 * the header, so each shows it fully expanded at offset 0.
 */
export function createHeaderCollapse(onCollapsedChange: (collapsed: boolean) => void) {
  const scrollers = createPanelScrollers();
  const panels = new Map<number, { offset: number; scrollY: Animated.Value }>();
  const animatedAnchor = { offset: new Animated.Value(0), amount: new Animated.Value(0) };
  const restListeners = new Set<() => void>();
  let anchor: Anchor = { offset: 0, amount: 0 };
  let activeIndex = 0;
  let distance = 0;
  let amount = 0;
  let isForced = false;
  let collapsed = false;

  function panelAt(index: number) {
    const panel = panels.get(index) ?? { offset: 0, scrollY: new Animated.Value(0) };
    panels.set(index, panel);
    return panel;
  }

  const isFullyCollapsed = () => distance > 0 && amount >= distance - TOLERANCE;

  function publish(): void {
    if (collapsed === (isForced || isFullyCollapsed())) return;
    collapsed = !collapsed;
    onCollapsedChange(collapsed);
  }

  function setAnchor(next: Anchor): void {
    anchor = next;
    animatedAnchor.offset.setValue(next.offset);
    animatedAnchor.amount.setValue(next.amount);
  }

  function movePanel(index: number, offset: number): void {
    const panel = panelAt(index);
    panel.offset = offset;
    panel.scrollY.setValue(offset);
    scrollers.requestScroll(index, offset);
  }

  function collapseFully(offset: number): void {
    amount = distance;
    movePanel(activeIndex, offset);
    setAnchor({ offset, amount });
  }

  /** Puts a panel's top right under the header, unless the viewer has scrolled further into that panel. */
  function align(index: number): void {
    const { offset } = panelAt(index);
    if (offset <= distance + TOLERANCE && offset !== amount) movePanel(index, amount);
  }

  function tellRest(): void {
    for (const listener of restListeners) listener();
  }

  return {
    /** Calls back when the app has moved the header. Returns a function that stops it. */
    onRest(listener: () => void): () => void {
      restListeners.add(listener);
      return () => void restListeners.delete(listener);
    },

    /** Call when the header rests after a scroll that no finger made on a panel. */
    tellRest,

    /** The value that a panel's scroll events drive on the UI thread. */
    scrollValueOf: (index: number) => panelAt(index).scrollY,

    /** `collapseAt` as animated nodes, before the cap at the collapse distance. */
    animatedAmountOf(index: number): Animated.AnimatedAddition {
      const { scrollY } = panelAt(index);
      const shortOfAnchor = atLeastZero(Animated.subtract(animatedAnchor.amount, atLeastZero(scrollY)));
      const pastAnchor = atLeastZero(Animated.subtract(scrollY, animatedAnchor.offset));
      return Animated.add(Animated.subtract(animatedAnchor.amount, shortOfAnchor), pastAnchor);
    },

    update(next: { activeIndex: number; distance: number; forceCollapsed: boolean }): void {
      const growth = next.distance - distance;
      const wasCollapsed = isFullyCollapsed();
      const wasForced = isForced;
      const hasSwitched = next.activeIndex !== activeIndex;
      ({ activeIndex, distance, forceCollapsed: isForced } = next);
      amount = Math.min(amount, distance);

      if (distance > 0 && (isForced || wasForced))
        collapseFully(Math.max(distance, panelAt(activeIndex).offset));
      else if (wasCollapsed && growth !== 0)
        // The panel's padding has grown with the header: scroll along, so that nothing moves on screen.
        collapseFully(Math.max(distance, panelAt(activeIndex).offset + growth));
      else if (hasSwitched) {
        align(activeIndex);
        setAnchor({ offset: panelAt(activeIndex).offset, amount });
      }
      publish();
      tellRest();
    },

    /** Prepares a panel that a swipe is about to reveal. */
    reveal(index: number): void {
      if (index !== activeIndex) align(index);
    },

    /** Scrolls a panel back to its top, and leaves the header where it is. */
    rewind(index: number): void {
      movePanel(index, amount);
      if (index === activeIndex) setAnchor({ offset: amount, amount });
    },

    /** Keeps a panel at its place when it has `ratio` times as many rows for the same items. */
    regroup(index: number, ratio: number): void {
      const { offset } = panelAt(index);
      if (offset <= distance) return;
      movePanel(index, distance + (offset - distance) * ratio);
      if (index === activeIndex) setAnchor({ offset: panelAt(index).offset, amount });
    },

    activeOffset: () => panelAt(activeIndex).offset,

    /** Scrolls the active panel as the viewer would. The header follows through `reportScroll`. */
    scrollActive: (y: number, animated = false) => scrollers.scrollNow(activeIndex, Math.max(0, y), animated),

    /** Scrolls the active panel to its top, unless the whole header shows already. */
    expand(): void {
      if (amount > 0) scrollers.scrollNow(activeIndex, 0);
    },

    reportScroll(index: number, y: number): void {
      panelAt(index).offset = y;
      if (index !== activeIndex) return;
      amount = collapseAt(y, anchor, distance);
      // Once the content has met the header, they move together again.
      if (y < anchor.offset && y <= anchor.amount) setAnchor({ offset: 0, amount: 0 });
      publish();
    },

    /** Registers a panel's scroll view, or null when it unmounts. A new view continues at the panel's offset. */
    attach(index: number, view: PanelScrollView | null): void {
      if (!view) scrollers.unregister(index);
      else if (scrollers.register(index, view)) {
        if (index !== activeIndex) align(index);
        const { offset } = panelAt(index);
        if (offset <= 0) return;
        scrollers.scrollNow(index, offset);
        // A view that has no layout yet ignores the first scroll.
        scrollers.requestScroll(index, offset);
      }
    },

    cancelScrolls: scrollers.cancelRequests,
  };
}

export type HeaderCollapse = ReturnType<typeof createHeaderCollapse>;

import { createStore } from 'zustand/vanilla';
import type { VerticalDragHandlers } from '#app/components';
import {
  collapseProgress,
  MAX_PULL_TRANSLATION,
  PULL_RESISTANCE,
  PULL_REVEAL_DISTANCE,
  REFRESH_THRESHOLD,
  revealProgress,
  shouldCollapse,
  shouldExpand,
} from './thresholds';

/** Why the shelf opened or closed, as analytics names it. */
export type ShelfReason = 'swipe' | 'tap' | 'scroll';

export interface ShelfInputs {
  showStoriesShelf: boolean;
  /** Whether scrolling without a drag closes the shelf, as a wheel, a keyboard and a screen reader need. */
  collapsesOnScroll: boolean;
  onOpened(reason: ShelfReason): void;
  onClosed(reason: ShelfReason): void;
  onRefresh(): void;
}

/** An animated number on the UI thread. */
export interface Motion {
  /** Stops a running animation, which then never finishes. */
  set(value: number): void;
  animateTo(value: number, onFinished?: () => void): void;
}

/** A feed offset up to this counts as the top. */
const TOP = 1;

/** The stories shelf's drag, snapping and pull to refresh. Its store changes once per transition, not per frame. */
export function createShelfController(progress: Motion, pull: Motion, read: () => ShelfInputs) {
  const store = createStore(() => ({
    shelfExpanded: false,
    shelfHeight: 0,
    isPinned: false,
    isPulling: false,
  }));
  let feedOffset = 0;
  /** The offset at which the feed is held while the shelf is open. */
  let pin: number | null = null;
  let isCommitted = false;
  let mode: 'reveal' | 'collapse' | 'refresh' | null = null;
  let baseline = 0;
  let isScrubbed = false;
  let isDragging = false;

  function setPin(offset: number | null): void {
    pin = offset;
    if (store.getState().isPinned !== (pin !== null)) store.setState({ isPinned: pin !== null });
  }

  function setPulling(isPulling: boolean): void {
    if (store.getState().isPulling !== isPulling) store.setState({ isPulling });
  }

  function expand(reason?: ShelfReason): void {
    isCommitted = true;
    setPin(feedOffset);
    if (reason && !store.getState().shelfExpanded) read().onOpened(reason);
    store.setState({ shelfExpanded: true });
    if (store.getState().shelfHeight > 0) progress.animateTo(1);
  }

  /** A shelf that was opened before it had mounted unfolds now. */
  function setShelfHeight(shelfHeight: number): void {
    const isFirst = store.getState().shelfHeight === 0;
    store.setState({ shelfHeight });
    if (isFirst && isCommitted && shelfHeight > 0) progress.animateTo(1);
  }

  function collapse(reason?: ShelfReason): void {
    isCommitted = false;
    progress.animateTo(0, () => {
      // The callback comes from the UI thread, so another drag or tap may have begun since.
      if (isCommitted || isScrubbed) return;
      setPin(null);
      // A finger that already rests on the list finds nothing left to close.
      if (mode === 'collapse') mode = null;
      if (reason && store.getState().shelfExpanded) read().onClosed(reason);
      store.setState({ shelfExpanded: false });
    });
  }

  function scrub(value: number): void {
    isScrubbed = true;
    progress.set(value);
  }

  const canReveal = () => read().showStoriesShelf && store.getState().shelfHeight > 0 && feedOffset <= TOP;

  function chooseMode(translation: number): void {
    if (mode === null && translation > 0 && feedOffset <= TOP) {
      if (!read().showStoriesShelf) mode = 'refresh';
      else if (pin === null && canReveal()) {
        mode = 'reveal';
        setPin(feedOffset);
        scrub(0);
      }
      baseline = translation;
    } else if (mode === 'refresh' && translation <= 0) {
      pull.set(0);
      setPulling(false);
      mode = isCommitted ? 'collapse' : null;
    } else if (mode === 'collapse' && translation > 0) {
      mode = 'refresh';
    }
  }

  const shelfGesture: VerticalDragHandlers = {
    onBegin() {
      isDragging = true;
      baseline = 0;
      isScrubbed = false;
      // A reveal that fell short may still be going back. There is no open shelf to close then.
      if (!isCommitted && !store.getState().shelfExpanded) setPin(null);
      if (pin !== null) mode = 'collapse';
      else mode = canReveal() ? 'reveal' : null;
    },

    onUpdate(translation) {
      chooseMode(translation);
      const distance = translation - baseline;
      if (mode === 'collapse' && translation < 0) {
        scrub(collapseProgress(translation));
        if (collapseProgress(translation) === 0) setPin(null);
      } else if (mode === 'refresh' && distance > 0) {
        pull.set(Math.min(distance * PULL_RESISTANCE, MAX_PULL_TRANSLATION));
        if (distance >= PULL_REVEAL_DISTANCE) setPulling(true);
      } else if (mode === 'reveal' && distance > 0) {
        // A drag that scrolled away from the top must scroll back before it reveals.
        if (!isScrubbed && feedOffset > TOP) mode = null;
        else reveal(distance);
      }
      return isScrubbed || pin !== null || mode === 'refresh';
    },

    onEnd(translation, velocity) {
      const distance = translation - baseline;
      if (mode === 'refresh') {
        if (distance >= REFRESH_THRESHOLD) read().onRefresh();
      } else if (isScrubbed) {
        isScrubbed = false;
        const staysOpen =
          mode === 'reveal' ? shouldExpand(distance, velocity) : !shouldCollapse(translation, velocity);
        (staysOpen ? expand : collapse)('swipe');
      }
    },

    onFinalize() {
      const wasScrubbed = isScrubbed;
      isScrubbed = isDragging = false;
      if (wasScrubbed) (isCommitted ? expand : collapse)('swipe');
      if (mode === 'refresh') pull.animateTo(0);
      setPulling(false);
      mode = null;
    },
  };

  function reveal(distance: number): void {
    scrub(revealProgress(distance));
    if (pin === null) setPin(feedOffset);
    if (revealProgress(distance) < 1) return;
    isScrubbed = false;
    mode = null;
    expand('swipe');
  }

  return {
    store,
    shelfGesture,
    expand: (): void => expand('tap'),
    /** Closes the shelf without reporting it. */
    collapse: (): void => collapse(),
    setShelfHeight,

    /** Returns the offset at which the list must stay, or null when it may scroll. */
    handlePinnedFeedScroll(offset: number): number | null {
      if (pin === null) return null;
      if (isCommitted && !isDragging && Math.abs(offset - pin) > TOP && read().collapsesOnScroll) {
        collapse('scroll');
      }
      return pin;
    },
    /** Takes the shown list's offset. The pin follows when the app moved the list, or shows another one. */
    onFeedScroll(offset: number): void {
      feedOffset = offset;
      if (pin !== null) pin = offset;
    },
  };
}

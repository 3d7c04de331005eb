import { useEffect, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useOnScreenImpression } from '#app/components';
import { useTabsPanelCollapsedInsetTop, useTabsPanelScroll } from '#app/components/pager';
import { useScrollItemVisibility } from '../../live-hero';
import { createChannelProfileHomeVisibilityStore } from './store';

interface HomeVisibilityOptions {
  contentLoaded: boolean;
  isFocused: boolean;
  hasLiveHero: boolean;
  onShelfImpression(id: string): void;
}

/** Turns true one frame after `condition` holds, and stays true. */
function useFrameAfter(condition: boolean): boolean {
  const [isDue, setDue] = useState(false);
  useEffect(() => {
    if (isDue || !condition) return;
    const frame = requestAnimationFrame(() => setDue(true));
    return () => cancelAnimationFrame(frame);
  }, [isDue, condition]);
  return isDue;
}

/** Tracks what of Home shows below the header: the live card for its preview, and the shelves for impressions. */
export function useChannelProfileHomeVisibility(options: HomeVisibilityOptions) {
  const { contentLoaded, isFocused, hasLiveHero, onShelfImpression } = options;
  // The header scrolls away with the content, so only its pinned part ever covers an item.
  const leadingInset = useTabsPanelCollapsedInsetTop();
  const supplementaryReady = useFrameAfter(contentLoaded && isFocused);
  const [shelfVisibilityStore] = useState(createChannelProfileHomeVisibilityStore);
  const { containerProps, registerItem } = useOnScreenImpression({
    enabled: isFocused,
    leadingInset,
    onImpression(id) {
      shelfVisibilityStore.getState().markShelfVisible(id);
      onShelfImpression(id);
    },
  });
  const live = useScrollItemVisibility(isFocused && hasLiveHero, leadingInset, containerProps.onScroll);
  return {
    supplementaryReady,
    panelScroll: useTabsPanelScroll(live.onScroll),
    onContainerLayout(event: LayoutChangeEvent): void {
      live.onContainerLayout(event);
      containerProps.onLayout(event);
    },
    liveVisible: live.visible,
    onLiveItemLayout: live.onItemLayout,
    registerShelf: registerItem,
    shelfVisibilityStore,
  };
}

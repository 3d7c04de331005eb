import { useContext } from 'react';
import { useIsLayerOpen } from '#app/components';
import { useInterval } from '#app/platform';
import { useClipAutoAdvancePreference } from '../../cards/menu';
import { type FeedContainerContext, useFeedVisible } from '../../context';
import { useFeedRowRole } from '../../focus';
import { ClipPagerContext } from './context';

/** How long a card without a video stays: enough to read it, and to press a button. */
const STILL_CARD_MS = 5000;

function ActiveAutoAdvance({ index }: { index: number }): null {
  const { advanceFrom } = useContext(ClipPagerContext);
  const { enabled } = useClipAutoAdvancePreference();
  // Any sheet or window, also one that lets a preview beneath it play on, such as a live card's menu.
  const isCovered = useIsLayerOpen();
  useInterval(enabled && !isCovered ? STILL_CARD_MS : null, () => advanceFrom(index));
  return null;
}

/**
 * Render this in a card among the clips once it has no video to play, or no more of it. If the viewer has turned on
 * auto-advance, the feed then moves on, as it does after a clip.
 */
export function AutoAdvance({ container }: { container: FeedContainerContext }) {
  const { index, feedTab, freeScroll } = container;
  const { active } = useFeedRowRole(index, feedTab);
  const isVisible = useFeedVisible();
  return active && isVisible && !freeScroll && <ActiveAutoAdvance index={index} />;
}

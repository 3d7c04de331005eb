import type { LottieDocument } from '#app/components/lottie';
import benefits from './documents/benefits';
import ghosts from './documents/ghosts';
import gifts from './documents/gifts';

/** Parses an animation at the first call. Later calls give the same object, so players don't restart. */
function lazily(json: string): () => LottieDocument {
  let animation: LottieDocument | undefined;
  return () => (animation ??= JSON.parse(json) as LottieDocument);
}

const GIFTS_LARGEST_FIRST = Object.entries(gifts)
  .map(([count, json]) => ({ count: Number(count), load: lazily(json) }))
  .sort((a, b) => b.count - a.count);
const loadSingleGift = lazily(gifts[1]);

/** The looping gift for a bundle. A count without its own art gets that of the next smaller bundle. */
export const loadGiftAnimation = (giftCount: number): LottieDocument =>
  (GIFTS_LARGEST_FIRST.find(({ count }) => count <= giftCount)?.load ?? loadSingleGift)();

const loadLightGhost = lazily(ghosts.light);
const loadDarkGhost = lazily(ghosts.dark);

/** The one-shot ghost of anonymous gifting. */
export const loadGhostAnimation = (look: 'light' | 'dark'): LottieDocument =>
  look === 'light' ? loadLightGhost() : loadDarkGhost();

export const loadChannelSupportAnimation = lazily(benefits.channelSupport);
export const loadSubBadgesAnimation = lazily(benefits.subBadges);
export const loadPopcornAnimation = lazily(benefits.popcorn);
export const loadBadgeProgressAnimation = lazily(benefits.badgeProgress);

import { type FeedRefreshOptions, type FeedStore, feedKey } from '../store';

/**
 * Reloads the unfiltered Clips session with a clip at its head. The host may deliver one link twice, so a link
 * whose clip is loading, or heads the session already, loads nothing.
 */
export async function runClaimedClipRefresh(store: FeedStore, options: FeedRefreshOptions): Promise<void> {
  const { setSubfeed, claimClipDeepLink, releaseClipDeepLink, refresh } = store.getState();
  setSubfeed('clips');
  if (!claimClipDeepLink(options.clipSlug)) return;
  try {
    await refresh(feedKey('clips'), options);
  } finally {
    releaseClipDeepLink(options.clipSlug);
  }
}

import { useEffect } from 'react';
import { Image } from 'react-native';
import { clock, noop, useLatestRef, usePlatformOrNull, whenIdle } from '#app/platform';
import { useMountOnce } from '../cold-start';
import { TrackedFeedClipItem } from '../containers';
import { getDisplayedAsset } from '../model';
import { feedKey, useFeedStoreApi } from '../store';

export const CLIPS_PREWARM_FLAG = 'discovery-feed-clips-prewarm';
export const FOLLOWING_PREWARM_FLAG = 'discovery-feed-following-prewarm';

/** A busy phone warms Clips after this time. */
const CLIPS_WARM_LIMIT_MS = 200;
const FOLLOWING_WARM_DELAY_MS = 400;

/** Prewarms the adjacent tabs once the first one is ready. */
export function useAdjacentTabsPrewarm(options: { ready: boolean; onWarmFollowing(): void }): void {
  const store = useFeedStoreApi();
  const flags = usePlatformOrNull()?.flags;
  const latest = useLatestRef({ ...options, flags });
  // Latched: a refresh or a tab change makes the feed unready again, which must not cancel the prewarm.
  const isDue = useMountOnce(options.ready);
  useEffect(() => {
    if (!isDue) return;
    let isMounted = true;
    const isOn = (flag: string) => latest.current.flags?.getBoolean(flag, true) ?? true;

    async function warmClips(): Promise<void> {
      // The viewer may be on Clips already, with a filter.
      if (store.getState().activeKeyByTab.clips === undefined) store.getState().setSubfeed('clips');
      const key = store.getState().activeKeyByTab.clips ?? feedKey('clips');
      await store.getState().fetchInitial(key);
      if (!isMounted) return;
      void TrackedFeedClipItem.preload();
      for (const { node } of store.getState().sessions[key]?.edges ?? []) {
        if (node?.__typename !== 'FeedClip') continue;
        const picture = getDisplayedAsset(node.content?.assets, 'portrait')?.thumbnailURL;
        if (picture) await Image.prefetch(picture);
        return;
      }
    }
    // The shown tab's cards first: they have yet to render.
    const cancelClips = whenIdle(() => {
      // On failure the first clip only loads a little later.
      if (isOn(CLIPS_PREWARM_FLAG)) warmClips().catch(noop);
    }, CLIPS_WARM_LIMIT_MS);
    const timer = clock().setTimeout(() => {
      if (isOn(FOLLOWING_PREWARM_FLAG)) latest.current.onWarmFollowing();
    }, FOLLOWING_WARM_DELAY_MS);
    return () => {
      isMounted = false;
      cancelClips();
      clock().clearTimeout(timer);
    };
  }, [isDue, store, latest]);
}

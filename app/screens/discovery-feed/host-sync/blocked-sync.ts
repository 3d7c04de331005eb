import { useEffect, useRef } from 'react';
import { useBlockedUserIds } from '#app/graphql/viewer';
import { useHiddenChannelIds } from '#app/screens/shared/hidden-channels';
import { useAuth } from '#app/session';
import { hiddenChannelId, useFeedStoreApi } from '../store';

/** Takes channels out of the feed that the viewer has blocked, in the app or in the host, or hidden in a category. */
export function FeedBlockedSync() {
  const { isLoggedIn } = useAuth();
  const store = useFeedStoreApi();
  const blockedIds = useBlockedUserIds(isLoggedIn);
  useEffect(() => store.getState().blockUsers([...blockedIds]), [store, blockedIds]);

  const hiddenIds = useHiddenChannelIds();
  const appliedIds = useRef<readonly string[]>([]);
  useEffect(() => {
    const { hideItem, unhideItem } = store.getState();
    const before = appliedIds.current;
    appliedIds.current = hiddenIds;
    for (const id of before) if (!hiddenIds.includes(id)) unhideItem(hiddenChannelId(id));
    for (const id of hiddenIds) if (!before.includes(id)) hideItem(hiddenChannelId(id));
  }, [store, hiddenIds]);
  return null;
}

import { useEffect, useMemo, useRef, useState } from 'react';
import { hostNavigation } from '#app/host';
import { clock } from '#app/platform';
import { useFeedSelector } from '../../store';
import { mapRecapsShelfItems, type RecapItem } from './items';
import { ANNOUNCEMENTS_RECAPS_BAR_MIN_ITEMS, useAnnouncementsRecapsBarQuery } from './query';

/** The shelf's cards, without those of blocked creators. A new `refreshKey` fetches them again, and moves `nowMs` on. */
export function useRecapsShelfData(enabled: boolean, refreshKey: unknown) {
  const { data, loading, reread } = useAnnouncementsRecapsBarQuery(enabled);
  const [nowMs, setNowMs] = useState(() => clock().now());

  const lastKey = useRef(refreshKey);
  useEffect(() => {
    if (lastKey.current === refreshKey) return;
    lastKey.current = refreshKey;
    if (!enabled) return;
    setNowMs(clock().now());
    reread();
    hostNavigation.refreshRecapsRepository();
  }, [refreshKey, enabled, reread]);

  const blocked = useFeedSelector(({ blockedUserIds }) => blockedUserIds);
  const items = useMemo(() => {
    const all = mapRecapsShelfItems(data).filter(({ creatorId }) => !blocked.has(creatorId ?? ''));
    const others = all.filter(({ kind }) => kind !== 'selfRecap');
    return others.length >= ANNOUNCEMENTS_RECAPS_BAR_MIN_ITEMS ? all : [];
  }, [data, blocked]);
  const selfRecap = items.find((item): item is RecapItem => item.kind === 'selfRecap') ?? null;
  return { items, hasResponse: data !== undefined, loading: loading && items.length === 0, nowMs, selfRecap };
}

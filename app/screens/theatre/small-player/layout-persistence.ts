import { useEffect, useMemo } from 'react';
import { type SmallPlayer, useReportSmallPlayer } from '#app/components';
import { hostNavigation, subscribeTheatreMiniPosition, subscribeTheatreMiniSize } from '#app/host';
import { clock, isRecord, joinSubscriptions, type Subscription, type TimerHandle } from '#app/platform';
import {
  createStorageKey,
  getStorageValue,
  setStorageValue,
  useStorage,
  whenStorageHydrated,
} from '#app/storage';
import { useCompactPlayerFacts } from '#app/theatre-session';

const isMiniLayout = (value: unknown): boolean =>
  isRecord(value) &&
  [value.width, value.height, value.xPct, value.yPct].every(Number.isFinite) &&
  Number(value.width) > 0 &&
  Number(value.height) > 0;

export const theatreMiniLayout = createStorageKey<SmallPlayer | null>(
  'theatreMiniLayout',
  null,
  isMiniLayout,
);

const SAVE_DELAY_MS = 1000;
const BOTTOM_END = { xPct: 100, yPct: 100 };

const tellHost = ({ width, height, xPct, yPct }: SmallPlayer) =>
  hostNavigation.setSavedMiniLayout(width, height, xPct, yPct);

function save(layout: SmallPlayer): void {
  setStorageValue(theatreMiniLayout, layout);
  tellHost(layout);
}

/** Calls the listener with the last of a run of events, once they have stopped. */
function whenSettled<T>(
  subscribe: (listener: (value: T) => void) => Subscription,
  listener: (value: T) => void,
): Subscription {
  let timer: TimerHandle;
  const cancel = () => clock().clearTimeout(timer);
  const subscription = subscribe((value) => {
    cancel();
    timer = clock().setTimeout(() => listener(value), SAVE_DELAY_MS);
  });
  return joinSubscriptions(subscription, { remove: cancel });
}

/** Tells where the mini player lies: its size at once, its place a second after the viewer has moved it. */
function useReportedLayout(): void {
  const { isDocked, miniSize } = useCompactPlayerFacts();
  const saved = useStorage(theatreMiniLayout).value;
  const size = miniSize ?? saved;
  useReportSmallPlayer(
    useMemo(() => (isDocked && size ? { ...BOTTOM_END, ...saved, ...size } : null), [isDocked, saved, size]),
  );
}

/** Remembers where the viewer left the mini player and how large, across runs. */
export function MiniLayoutPersistence(): null {
  useReportedLayout();
  useEffect(() => {
    let isMounted = true;
    void whenStorageHydrated(theatreMiniLayout).then((stored) => {
      if (isMounted && stored) tellHost(stored);
    });
    const subscription = joinSubscriptions(
      whenSettled(subscribeTheatreMiniPosition, ({ x, y }) => {
        const stored = getStorageValue(theatreMiniLayout);
        if (stored) save({ ...stored, xPct: x, yPct: y });
      }),
      whenSettled(subscribeTheatreMiniSize, (size) =>
        save({ ...BOTTOM_END, ...getStorageValue(theatreMiniLayout), ...size }),
      ),
    );
    return () => {
      isMounted = false;
      subscription.remove();
    };
  }, []);
  return null;
}

import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import { bindHostModule, HOST_EVENTS } from '#app/host';
import { isAppLaunchConsumed, noop, type Subscription, subscribeAppLaunchConsumed } from '#app/platform';
import { ErrorBoundary } from '#app/telemetry';

interface FeedCover {
  isCovered(): boolean;
  subscribe(listener: () => void): Subscription;
}

/**
 * A screen of the host's that covers the feed when the app starts, such as a linked video. Not the launch screen: the feed neither
 * loads nor shows anything until the cover has gone.
 */
export const hostFeedCover = bindHostModule<FeedCover>({
  name: 'VexoraRNFeedCover',
  methods: { isCovered: 'boolean' },
  subscription: { method: 'subscribe', event: HOST_EVENTS.feedCovered, key: 'covered' },
  substitute: { isCovered: () => false, subscribe: () => ({ remove() {} }) },
});

export const useAppLaunchConsumed = (): boolean =>
  useSyncExternalStore(subscribeAppLaunchConsumed, isAppLaunchConsumed, isAppLaunchConsumed);

const MountedAfterCoverContext = createContext(false);

/** Whether the feed was held back until the host's cover had gone. */
export const useFeedMountedAfterCover = (): boolean => useContext(MountedAfterCoverContext);

/** Renders only the placeholder while the host covers the feed at launch, and never again afterwards. */
export function FeedCoverGate({
  enabled,
  startedAfterCover = false,
  placeholder = null,
  cover = hostFeedCover,
  children,
}: {
  enabled: boolean;
  startedAfterCover?: boolean;
  placeholder?: ReactNode;
  cover?: FeedCover;
  children?: ReactNode;
}) {
  const [isCleared, setCleared] = useState(false);
  const isWatching = enabled && !isCleared;
  const subscribe = useCallback(
    (onChange: () => void) => {
      if (!isWatching) return noop;
      const subscription = cover.subscribe(onChange);
      return () => subscription.remove();
    },
    [isWatching, cover],
  );
  const isCovered = useSyncExternalStore(subscribe, () => isWatching && cover.isCovered());
  const isLaunchConsumed = useAppLaunchConsumed();
  const isHeldBack = isCovered && !isLaunchConsumed;
  const [isMountedAfterCover] = useState(isHeldBack || startedAfterCover);
  useEffect(() => {
    if (!isHeldBack) setCleared(true);
  }, [isHeldBack]);
  if (isHeldBack) return <ErrorBoundary name="FeedCoverPlaceholder">{placeholder}</ErrorBoundary>;
  return (
    <MountedAfterCoverContext.Provider value={isMountedAfterCover}>
      {children}
    </MountedAfterCoverContext.Provider>
  );
}

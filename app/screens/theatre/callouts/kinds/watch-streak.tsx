import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { ChatPrivateCallout, pushCallout, useCalloutWhileTrue, useIsCalloutQueued } from '#app/callouts';
import { useWatchStreakData } from '#app/community/channel-points/streaks';
import { defineMessages, IconWhatsHot } from '#app/components';
import { isRecord, newGuid, useLatestRef, type ViewerId } from '#app/platform';
import { createViewerStorageKey, useViewerStorage } from '#app/storage';
import type { CalloutBodyProps } from './kind';

const WATCH_STREAK_SUSPENDED_TIMEOUT_SECONDS = 30;
const TEST_ID = 'watch-streak-suspended-callout';

const messages = defineMessages({
  title: {
    id: 'WatchStreakSuspended.title',
    defaultMessage: 'Keep watching this stream to save your Streak!',
  },
});

/** By channel login: the missed broadcasts of the suspension that was last announced there. */
const watchStreakSuspendedCalloutSeen = createViewerStorageKey<Readonly<Record<string, readonly string[]>>>(
  'watchStreakSuspendedCalloutSeen',
  {},
  (value) => isRecord(value) && Object.values(value).every(Array.isArray),
);

interface MaintainWatchStreakOptions {
  channelID: string | undefined;
  currentUserID: ViewerId;
  channelLogin: string;
  isLive: boolean;
}

/**
 * Announces a suspended streak once while the channel is live, and withdraws the callout when the streak is saved or the
 * stream ends.
 */
export function useMaintainWatchStreakService(options: MaintainWatchStreakOptions): void {
  const { channelID, currentUserID, isLive } = options;
  const login = options.channelLogin.toLowerCase();
  const { isSuspended, missedBroadcastIDs } = useWatchStreakData(channelID, currentUserID);
  const { value: seen, setValue: setSeen, isHydrated } = useViewerStorage(watchStreakSuspendedCalloutSeen);
  const [firstMissed] = missedBroadcastIDs;
  const seenHere = Object.hasOwn(seen, login) ? seen[login] : undefined;
  const alreadyShown = !login || (firstMissed !== undefined && seenHere?.includes(firstMissed));
  const isDue = isLive && isHydrated && isSuspended && !alreadyShown;

  const isQueued = useIsCalloutQueued('watch-streak-suspended');
  const latest = useLatestRef({ seen, missedBroadcastIDs, isQueued });
  useEffect(() => {
    if (!isDue) return;
    pushCallout({ key: newGuid(), event: { type: 'watch-streak-suspended' } }, true);
    setSeen({ ...latest.current.seen, [login]: latest.current.missedBroadcastIDs });
  }, [isDue, login, setSeen, latest]);

  // An interruption of the stream takes the callout away before its time, so it returns with the stream.
  useEffect(() => {
    if (!isLive && latest.current.isQueued) setSeen({ ...latest.current.seen, [login]: [] });
  }, [isLive, login, setSeen, latest]);

  useCalloutWhileTrue('watch-streak-suspended', isSuspended && isLive);
}

const disc = (size: number, backgroundColor: string) =>
  ({
    width: size,
    height: size,
    borderRadius: size / 2,
    backgroundColor,
    alignItems: 'center',
    justifyContent: 'center',
  }) as const;

const styles = StyleSheet.create({ outer: disc(30, '#ffffff'), inner: disc(20, '#ffb31a') });

export function WatchStreakSuspendedCallout({
  onClose,
  onTimeout,
}: CalloutBodyProps<'watch-streak-suspended'>) {
  return (
    <ChatPrivateCallout
      title={useIntl().formatMessage(messages.title)}
      icon={
        <View style={styles.outer} testID={`${TEST_ID}-icon`}>
          <View style={styles.inner}>
            <IconWhatsHot size={14} fillColor="#000000" />
          </View>
        </View>
      }
      onClose={onClose}
      progressBar={{ durationSeconds: WATCH_STREAK_SUSPENDED_TIMEOUT_SECONDS, onTimeout }}
      overlay
      testID={TEST_ID}
    />
  );
}

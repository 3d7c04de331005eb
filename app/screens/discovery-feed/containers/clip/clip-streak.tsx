import { View } from 'react-native';
import { usePlatform } from '#app/platform';
import {
  useGetAllSuspendedWatchStreakBroadcasts,
  WatchStreakEligibilityBadge,
  WatchStreakRecoveryNotification,
} from '../../indicators';
import type { ClipContent } from '../../model';

/** Tells the viewer that a clip can save their streak, and later that it has. */
export function ClipStreak({
  clip: { broadcast, broadcaster },
  isActive,
}: {
  clip: ClipContent;
  isActive: boolean;
}) {
  const { isLoggedIn } = usePlatform().session;
  const { isBroadcastEligible } = useGetAllSuspendedWatchStreakBroadcasts(isLoggedIn);
  return (
    <View pointerEvents="none">
      {isActive && broadcaster && (
        <WatchStreakRecoveryNotification
          channelID={broadcaster.id}
          login={broadcaster.login}
          profileImageURL={broadcaster.profileImageURL}
        />
      )}
      {isBroadcastEligible(broadcast?.id) && <WatchStreakEligibilityBadge />}
    </View>
  );
}

import { hostNavigation, subscribeChannelProfileState } from '#app/host';
import { createHostSurfaceStore, type HostSurfaceStore } from '#app/screens/shared/host-surface';

interface ProfileSurface {
  presentedByHost?: boolean;
  profileSurfaceID?: string;
}

/** Follows the host's reports about a profile. One that the host doesn't present, or can't name, counts as shown. */
export function createChannelProfileHostStateStore({
  presentedByHost,
  profileSurfaceID,
}: ProfileSurface): HostSurfaceStore {
  if (presentedByHost !== true || profileSurfaceID == null) return createHostSurfaceStore();
  return createHostSurfaceStore({
    subscribe: (listener) => subscribeChannelProfileState(profileSurfaceID, listener),
    requestState: () => hostNavigation.requestChannelProfileState(profileSurfaceID),
  });
}

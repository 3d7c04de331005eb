import { createContext, type ReactNode, useCallback, useContext, useEffect, useMemo, useRef } from 'react';
import { type AnalyticsProperties, noop, usePlatformOrNull, useTrack } from '#app/platform';
import { usePageViews } from '#app/screens/shared/host-surface';
import { ScreenNameContext, trackUiInteraction } from '#app/telemetry';
import type { ChannelProfileOwnership, ChannelProfileUser } from './data';
import type { ChannelProfileTabID } from './panel';

const WAIT_TIME = 'profile_cwt';

const CHANNEL_PROFILE_SUB_SCREENS: Record<ChannelProfileTabID, string> = {
  home: 'profile_home',
  about: 'profile_info',
  clips: 'profile_clips',
  videos: 'profile_videos',
  schedule: 'profile_schedule',
  chat: 'profile_chat',
};

interface ProfilePlace {
  activeTab: ChannelProfileTabID;
  presentation: string | undefined;
  ownership: ChannelProfileOwnership | undefined;
}

function channelProfileScreenName({ presentation, ownership }: ProfilePlace): string {
  if (presentation === 'tab-root') return 'profile_tab';
  return ownership === 'own' ? 'profile_own' : 'profile_other';
}

const ChannelProfileInteractionContext = createContext<(itemName: string) => void>(noop);
const ChannelProfileLocationContext = createContext<string | undefined>(undefined);

/** Returns the function that tracks a tap on an item of the profile. */
export const useChannelProfileInteractionTracking = () => useContext(ChannelProfileInteractionContext);

/** The `location` of events that the profile's components send themselves. */
export const useChannelProfileAnalyticsLocation = () => useContext(ChannelProfileLocationContext);

export function ChannelProfileTrackingProvider({
  children,
  ...place
}: ProfilePlace & { children?: ReactNode }) {
  const track = useTrack();
  const screenName = channelProfileScreenName(place);
  const subScreen = CHANNEL_PROFILE_SUB_SCREENS[place.activeTab];
  const trackTap = useCallback(
    (itemName: string) => {
      trackUiInteraction(track, { screenName, subScreen, itemName });
    },
    [track, screenName, subScreen],
  );
  return (
    <ChannelProfileInteractionContext value={trackTap}>
      <ChannelProfileLocationContext value={`${screenName}#${subScreen}`}>
        <ScreenNameContext value={screenName}>{children}</ScreenNameContext>
      </ChannelProfileLocationContext>
    </ChannelProfileInteractionContext>
  );
}

interface ProfilePageViews extends ProfilePlace {
  visible: boolean;
  profile: Pick<ChannelProfileUser, 'id' | 'login'> | undefined;
  medium?: string;
  content?: string;
  additionalPageViewProperties?: AnalyticsProperties;
}

/** Sends a page view for each tab that is shown, and its end when the tab changes or the profile is hidden. */
export function useChannelProfileTracking(input: ProfilePageViews): void {
  const { profile, content, additionalPageViewProperties: additional } = input;
  const properties = useMemo(
    () => ({ channel_id: profile?.id, channel: profile?.login, ...(content && { content }), ...additional }),
    [profile?.id, profile?.login, content, additional],
  );
  usePageViews({
    pageName: 'ProfilePage',
    screenName: channelProfileScreenName(input),
    subScreen: CHANNEL_PROFILE_SUB_SCREENS[input.activeTab],
    visible: input.visible && profile !== undefined,
    medium: input.medium,
    properties,
    endsWhenHidden: true,
  });
}

/** Measures, once, how long the viewer waits for Home. Hiding the profile cancels; showing it again restarts. */
export function useChannelProfileCWT({
  visible,
  homeContentLoaded,
}: {
  visible: boolean;
  homeContentLoaded: boolean;
}): void {
  const latency = usePlatformOrNull()?.latency;
  const phase = useRef<'idle' | 'started' | 'done'>('idle');
  useEffect(() => {
    if (!latency || phase.current === 'done') return;
    if (!visible) {
      if (phase.current === 'started') latency.mark(WAIT_TIME, 'cancelled');
      phase.current = 'idle';
      return;
    }
    if (phase.current === 'idle') latency.startPageLoad(WAIT_TIME);
    if (homeContentLoaded) latency.reportInteractive(WAIT_TIME);
    phase.current = homeContentLoaded ? 'done' : 'started';
  }, [latency, visible, homeContentLoaded]);
}

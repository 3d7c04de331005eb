import { useIsFocused } from '@react-navigation/native';
import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '#app/components';
import type { AppRoutes } from '#app/navigation';
import { usePlatformOrNull, useStaleRefresh } from '#app/platform';
import { useHostSurfaceState } from '#app/screens/shared/host-surface';
import { StandaloneChannelProvider } from '#app/screens/theatre/standalone';
import {
  type ChannelProfileTarget,
  ChannelProfileTrackingProvider,
  useChannelProfileCWT,
  useChannelProfileData,
  useChannelProfileTracking,
} from './core';
import { createChannelProfileHostStateStore } from './host-state';
import { ProfilePage } from './page';
import { ProfilePlaceholder } from './placeholder';
import { CHANNEL_PROFILE_TABS } from './tabs';

type ProfileParams = NonNullable<AppRoutes['ChannelProfile']>;

function targetOf({ channelID, login, clipID }: ProfileParams): ChannelProfileTarget {
  if (channelID) return { kind: 'channel-id', channelID };
  if (login) return { kind: 'channel-login', channelLogin: login };
  return clipID ? { kind: 'clip-id', clipID } : { kind: 'current-user' };
}

/** Joins the profile's data, the host's state and the tracking. Without `onBack` it has no back control. */
export function ChannelProfileContent({ params, onBack }: { params: ProfileParams; onBack?: () => void }) {
  const { colors } = useTheme();
  const target = targetOf(params);
  const state = useChannelProfileData(target, usePlatformOrNull()?.session.userId);
  const { profile, ownership } = state.status === 'ready' ? state : {};

  const [hostStore] = useState(() => createChannelProfileHostStateStore(params));
  const host = useHostSurfaceState(hostStore);
  // The host doesn't know of the screens that the app opens inside its surface.
  const visible = useIsFocused() && host.visible;
  // The host keeps a profile mounted in its tab, where the live line and the owner's summaries would go stale.
  const { readAt, refresh } = state;
  useStaleRefresh({ isShown: visible, maxAgeAfterCoverMs: 0, readAt, refresh });

  const [activeTab, setActiveTab] = useState(
    () => CHANNEL_PROFILE_TABS.find(({ id }) => id === params.tab)?.id ?? 'home',
  );
  const place = { activeTab, presentation: params.presentation, ownership };
  const { fromDeeplink } = host;
  useChannelProfileTracking({
    ...place,
    visible,
    profile,
    medium: host.medium ?? params.medium,
    content: params.content,
    additionalPageViewProperties: useMemo(
      () => (fromDeeplink ? { from_deeplink: true } : undefined),
      [fromDeeplink],
    ),
  });
  const [homeContentLoaded, setHomeContentLoaded] = useState(false);
  const onContentLoaded = useCallback(() => setHomeContentLoaded(true), []);
  // Time spent on another tab is no wait for Home.
  useChannelProfileCWT({ visible: visible && activeTab === 'home', homeContentLoaded });

  return (
    <View style={[styles.screen, { backgroundColor: colors.backgroundBody }]} testID="channel-profile-screen">
      {state.status === 'ready' ? (
        <ChannelProfileTrackingProvider {...place}>
          <StandaloneChannelProvider
            key={state.profile.id}
            channel={state.profile}
            loginSource="channel_profile"
          >
            <ProfilePage
              profile={state.profile}
              ownership={state.ownership}
              activeTab={activeTab}
              visible={visible}
              onSelectTab={setActiveTab}
              onContentLoaded={onContentLoaded}
              reload={state.retry}
              onBack={onBack}
            />
          </StandaloneChannelProvider>
        </ChannelProfileTrackingProvider>
      ) : (
        <ProfilePlaceholder state={state} isOwn={target.kind === 'current-user'} onBack={onBack} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });

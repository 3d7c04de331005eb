import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Tabs, useTheme } from '#app/components';
import { hostNavigation, subscribeActivityState } from '#app/host';
import { useTrack } from '#app/platform';
import {
  createHostSurfaceStore,
  type HostSurfaceStore,
  useHostSurfaceState,
  usePageViews,
} from '#app/screens/shared/host-surface';
import { trackUiInteraction } from '#app/telemetry';
import { ActivityHeader } from './header';
import { ACTIVITY_TABS, type ActivityTab, useActivityTabTitles } from './tabs';

const ACTIVITY_SCREEN_NAME = 'activity';

const activityHostStateStore = createHostSurfaceStore({
  subscribe: subscribeActivityState,
  requestState: () => hostNavigation.requestActivityState(),
});

interface ActivityScreenProps {
  tabs?: readonly ActivityTab[];
  hostStateStore?: HostSurfaceStore;
}

/** The header and tabs around the viewer's notifications and whispers. The host draws the panels. */
export function ActivityScreen({
  tabs = ACTIVITY_TABS,
  hostStateStore = activityHostStateStore,
}: ActivityScreenProps) {
  const track = useTrack();
  const { colors } = useTheme();
  const { top, left, right } = useSafeAreaInsets();
  const { visible, medium } = useHostSurfaceState(hostStateStore);
  const titles = useActivityTabTitles(tabs);
  const [activeIndex, setActiveIndex] = useState(0);
  const active = tabs[activeIndex];

  usePageViews({
    pageName: 'ActivityPage',
    screenName: ACTIVITY_SCREEN_NAME,
    subScreen: active?.subscreen ?? '',
    visible,
    medium,
    endsWhenHidden: false,
  });

  function selectTab(index: number): void {
    const subScreen = tabs[index]?.subscreen;
    if (!subScreen) return;
    trackUiInteraction(track, { screenName: ACTIVITY_SCREEN_NAME, subScreen, itemName: subScreen });
    setActiveIndex(index);
  }

  const padding = { paddingTop: top, paddingLeft: left, paddingRight: right };
  return (
    <View
      style={[styles.screen, padding, { backgroundColor: colors.backgroundBody }]}
      testID="activity-screen"
    >
      <ActivityHeader />
      <Tabs
        tabs={tabs.map(({ subscreen }, index) => ({ key: subscreen, label: titles[index] ?? '' }))}
        activeIndex={activeIndex}
        onChange={selectTab}
        testID="activity-tabs"
      />
      {active && <active.Panel key={active.subscreen} subscreen={active.subscreen} />}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });

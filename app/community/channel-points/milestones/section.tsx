import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { createThemeStyles, useOpenedOnce, useTheme } from '#app/components';
import { channelState, useChannel, useChannelState, useSetChannelState } from '#app/theatre-session';
import { useWatchStreakData, type WatchStreakData } from '../streaks';
import { useWeeklyRewardsData, type WeeklyRewardsData } from '../weekly';
import { FooterCarousel } from './footer-carousel';
import { WatchStreakFooter } from './streak-footer';
import { WatchStreakMenu } from './streak-menu';
import { useMilestonesTracking } from './tracking';
import { WeeklyRewardsFooter } from './weekly-footer';
import { WeeklyRewardsMenu } from './weekly-menu';

const TEST_ID = 'viewer-milestones-footer';

const stripStyleOf = createThemeStyles(({ colors }) => ({
  borderTopWidth: StyleSheet.hairlineWidth,
  borderTopColor: colors.borderBase,
}));

interface ViewerMilestonesFooterProps {
  streak: WatchStreakData;
  weekly: WeeklyRewardsData | null;
  onOpenStreakMenu(): void;
  onOpenWeeklyRewards(): void;
}

function ViewerMilestonesFooter(props: ViewerMilestonesFooterProps) {
  const { streak, weekly, onOpenStreakMenu, onOpenWeeklyRewards } = props;
  const style = stripStyleOf(useTheme());
  if (!weekly && !streak.hasStreakData) return null;
  return (
    <View style={style} testID={TEST_ID}>
      <FooterCarousel testID={`${TEST_ID}-carousel`}>
        {weekly && <WeeklyRewardsFooter weekly={weekly} onPress={onOpenWeeklyRewards} />}
        {streak.hasStreakData && <WatchStreakFooter streak={streak} onOpenMenu={onOpenStreakMenu} />}
      </FooterCarousel>
    </View>
  );
}

type Menu = 'streak' | 'weekly';

const openMenu = channelState<Menu | null>(null);

/** The viewer's weekly rewards and watch streak at the foot of the points tray. A tap opens `MilestonesMenus`. */
export const MilestonesFooterSection = memo(function MilestonesFooterSection() {
  const { id: channelId, viewer } = useChannel();
  const streak = useWatchStreakData(channelId, viewer.id);
  const { weekly } = useWeeklyRewardsData(channelId, viewer.id, 'cache-and-network');
  const { trackStreakMenuOpened, trackWeeklyPressed } = useMilestonesTracking(streak, weekly);
  const setMenu = useSetChannelState(openMenu);
  return (
    <ViewerMilestonesFooter
      streak={streak}
      weekly={weekly}
      onOpenStreakMenu={() => {
        setMenu('streak');
        trackStreakMenuOpened();
      }}
      onOpenWeeklyRewards={() => {
        trackWeeklyPressed();
        setMenu('weekly');
      }}
    />
  );
});

function Menus({ menu, onClose }: { menu: Menu | null; onClose(): void }) {
  const { id: channelId, viewer } = useChannel();
  const streak = useWatchStreakData(channelId, viewer.id);
  const { weekly } = useWeeklyRewardsData(channelId, viewer.id);
  return (
    <>
      <WatchStreakMenu streak={streak} visible={menu === 'streak'} onClose={onClose} />
      {weekly && <WeeklyRewardsMenu weekly={weekly} visible={menu === 'weekly'} onClose={onClose} />}
    </>
  );
}

/** The menus that the footers open. Mount them where they outlive the tray, which a rotation replaces. */
export function MilestonesMenus() {
  const [menu, setMenu] = useChannelState(openMenu);
  return useOpenedOnce(menu !== null) && <Menus menu={menu} onClose={() => setMenu(null)} />;
}

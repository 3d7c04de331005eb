import { type IntlShape, useIntl } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import {
  BottomSheet,
  BottomSheetHeaderCloseAction,
  CoreText,
  defineMessages,
  SIDE_IN_LANDSCAPE,
  spacing,
  Tabs,
} from '#app/components';
import { useKeyedState } from '#app/platform';
import {
  boardInteractionContext,
  boardTabLabel,
  getLeaderboardResetText,
  type LeaderboardBoard,
} from '../boards';
import type { ChannelLeaderboardHost, LeaderboardSheetTabKey } from '../host';
import { topSupporterInteractionContext, topSupporterMessages } from '../supporters';
import { GiftBadgeProgressBanner } from '../views';
import { LeaderboardFooter } from './footer';
import { BoardList, EmptyLeaderboard, GoalsTabContent, TopSupporterTabContent } from './tabs';
import { TopSupporterSheetHeader } from './top-supporter-header';

const INITIAL_DETENT = 70;

const messages = defineMessages({
  title: { id: 'Leaderboard.title', defaultMessage: 'Leaderboard' },
  goals: { id: 'Leaderboard.goalsTab', defaultMessage: 'Goals' },
  'gift-badge': { id: 'Leaderboard.giftBadgeTab', defaultMessage: 'Gift Badge' },
});

function tabLabel(intl: IntlShape, tab: LeaderboardSheetTabKey): string {
  if (tab === 'goals' || tab === 'gift-badge') return intl.formatMessage(messages[tab]);
  return tab === 'top-supporter'
    ? intl.formatMessage(topSupporterMessages.tabLabel)
    : boardTabLabel(intl, tab);
}

interface TabContentProps {
  leaderboard: ChannelLeaderboardHost;
  tab: LeaderboardSheetTabKey;
  board: LeaderboardBoard | undefined;
}

function TabContent({ leaderboard, tab, board }: TabContentProps) {
  const intl = useIntl();
  const { topSupporter, giftBadgeProgress, selfId, gifterBadges, onUserSelect } = leaderboard;
  const rowProps = { selfId, gifterBadges, onUserSelect };
  if (tab === 'goals') {
    return (
      <GoalsTabContent
        rows={leaderboard.goalsTabRows}
        onSubscribe={leaderboard.onGoalSubscribe}
        onGiftSub={leaderboard.onGoalGift}
      />
    );
  }
  if (tab === 'gift-badge' && giftBadgeProgress) {
    return (
      <GiftBadgeProgressBanner
        giftBadge={giftBadgeProgress}
        currentBadgeURL={leaderboard.giftBadgeCurrentURL}
        nextBadgeURL={leaderboard.giftBadgeNextURL}
      />
    );
  }
  if (tab === 'top-supporter' && topSupporter) {
    return (
      <>
        <TopSupporterSheetHeader campaign={topSupporter.campaign} />
        <TopSupporterTabContent data={topSupporter} {...rowProps} />
      </>
    );
  }
  if (!board) return <EmptyLeaderboard />;
  const resetText = getLeaderboardResetText(intl, board.timePeriod, board.secondsRemaining);
  return (
    <>
      {resetText && (
        <View style={styles.reset}>
          <CoreText type="caption" color="alt">
            {resetText}
          </CoreText>
        </View>
      )}
      <BoardList board={board} onWatchClip={leaderboard.onWatchClip} {...rowProps} />
    </>
  );
}

export function ChannelLeaderboardSheet({ leaderboard }: { leaderboard: ChannelLeaderboardHost }) {
  const intl = useIntl();
  const { sheetTabs, boards, topSupporter, closeSheet } = leaderboard;
  const [chosen, choose] = useKeyedState<LeaderboardSheetTabKey | null>(leaderboard.sheetTabRequest, null);
  // A tab can go away while it is selected, as when the last goal finishes.
  const tab =
    [chosen, leaderboard.sheetInitialTab, ...sheetTabs].find((key) => key && sheetTabs.includes(key)) ??
    'goals';
  const content = { leaderboard, tab, board: boards.find(({ type }) => type === tab) };
  const hasTabs = sheetTabs.length > 1;

  function switchTab(index: number): void {
    const key = sheetTabs[index] ?? null;
    choose(key);
    const boardIndex = boards.findIndex(({ type }) => type === key);
    const board = boards[boardIndex];
    if (board) {
      leaderboard.selectBoardTab(boardIndex);
      leaderboard.reportSheetBoardSwitch(boardInteractionContext(board));
    } else if (key === 'top-supporter' && topSupporter) {
      leaderboard.selectTopSupporterTab();
      leaderboard.reportSheetBoardSwitch(topSupporterInteractionContext(topSupporter));
    }
  }

  return (
    <BottomSheet
      {...SIDE_IN_LANDSCAPE}
      visible={leaderboard.sheetOpen}
      onClose={closeSheet}
      onClosed={leaderboard.onSheetClosed}
      onDismiss={leaderboard.onSheetDismiss}
      title={hasTabs ? intl.formatMessage(messages.title) : tabLabel(intl, tab)}
      headerActionsEnd={<BottomSheetHeaderCloseAction onPress={closeSheet} />}
      initialDetent={INITIAL_DETENT}
      scrollable={false}
      testID="leaderboard-sheet"
    >
      {hasTabs && (
        <View style={styles.tabs}>
          <Tabs
            tabs={sheetTabs.map((key) => ({ key, label: tabLabel(intl, key) }))}
            activeIndex={sheetTabs.indexOf(tab)}
            onChange={switchTab}
            alignment="left"
            scrollable
            testID="leaderboard-tab"
          />
        </View>
      )}
      <ScrollView key={tab} style={styles.body} contentContainerStyle={styles.content}>
        <TabContent {...content} />
      </ScrollView>
      <LeaderboardFooter {...content} />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  tabs: { marginHorizontal: -spacing.s0200 },
  body: { flex: 1, marginHorizontal: -spacing.s0200 },
  content: { paddingHorizontal: spacing.s0200, paddingVertical: spacing.s0100 },
  reset: { paddingBottom: spacing.s0050 },
});

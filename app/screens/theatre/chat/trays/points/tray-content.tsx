import { useState } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import { getDefaultHeaderTitle } from '#app/community/channel-points';
import { TrayCommunityGoalsSection } from '#app/community/channel-points/goals';
import { MilestonesFooterSection } from '#app/community/channel-points/milestones';
import { TrayPredictionsSection } from '#app/community/predictions/tray';
import { CoreText, defineMessages, spacing, throttledScroll } from '#app/components';
import { newUUIDv4 } from '#app/platform';
import { useChannel, useSetChannelState } from '#app/theatre-session';
import { useChatInputData } from '../../input-data';
import { EarnRatesFooter } from './earn-rates-footer';
import { ChannelPointsHeader } from './header';
import { pointsOptions } from './options-sheet';
import { RewardGrid } from './reward-grid';
import { useBalances, useRedemptionCounts } from './use-rewards';
import { useTilePress } from './use-tile-press';
import { useTrayImpressions } from './use-tray-impressions';

const messages = defineMessages({
  empty: { id: 'PointsTray.empty', defaultMessage: 'This channel has no rewards right now.' },
});

const styles = StyleSheet.create({ empty: { padding: spacing.s0200 } });

export function PointsTrayContent() {
  const intl = useIntl();
  const { displayName } = useChannel();
  const [viewId] = useState(newUUIDv4);
  const setOptionsOpen = useSetChannelState(pointsOptions);
  const [width, setWidth] = useState(0);
  const { earnMultiplier, pointsImageURL, ...items } = useChatInputData((data) => ({
    rewardOptions: data.rewardOptions,
    powerUpOptions: data.powerUpOptions,
    communityGoals: data.communityGoals,
    earnMultiplier: data.pointsEarnMultiplier,
    pointsImageURL: data.pointsIconImageURL,
  }));
  const { containerProps, sections } = useTrayImpressions(viewId, items);
  const onTilePress = useTilePress(viewId);
  const { pointsBalance } = useBalances();
  const redemptionCounts = useRedemptionCounts();

  const grid = (section: 'rewards' | 'powerUps', rewards: typeof items.rewardOptions) => (
    <View onLayout={sections[section].onLayout}>
      {rewards.length > 0 && (
        <RewardGrid
          title={getDefaultHeaderTitle(intl, section === 'powerUps', section === 'rewards')}
          rewards={rewards}
          redemptionCounts={redemptionCounts}
          pointsImageURL={pointsImageURL}
          width={width}
          impressions={sections[section]}
          onPress={onTilePress}
        />
      )}
    </View>
  );
  return (
    <ScrollView
      {...containerProps}
      onLayout={(event) => {
        containerProps.onLayout(event);
        setWidth(event.nativeEvent.layout.width);
      }}
      {...throttledScroll(containerProps.onScroll, 100)}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      testID="channel-points-tray-list"
    >
      <View onLayout={sections.top.onLayout}>
        <ChannelPointsHeader
          displayName={displayName}
          earnMultiplier={earnMultiplier}
          onOpenOptions={() => setOptionsOpen(true)}
        />
        <TrayPredictionsSection viewId={viewId} />
      </View>
      <View onLayout={sections.goals.onLayout}>
        <TrayCommunityGoalsSection
          goals={items.communityGoals}
          pointsBalance={pointsBalance}
          viewId={viewId}
          registerRect={sections.goals.registerRect}
          unregister={sections.goals.unregister}
        />
      </View>
      {width > 0 && (
        <>
          {grid('rewards', items.rewardOptions)}
          {grid('powerUps', items.powerUpOptions)}
          {items.rewardOptions.length + items.powerUpOptions.length === 0 && (
            <View style={styles.empty}>
              <CoreText color="alt-2" textAlign="center">
                {intl.formatMessage(messages.empty)}
              </CoreText>
            </View>
          )}
          <MilestonesFooterSection />
          <EarnRatesFooter />
        </>
      )}
    </ScrollView>
  );
}

import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { PointsIcon, usePointsDisplay } from '#app/community/channel-points';
import { RewardCenterSheet } from '#app/community/channel-points/reward-center';
import {
  Button,
  CoreText,
  defineMessages,
  type IconComponent,
  IconDateStart,
  IconFollowHollow,
  IconGift,
  IconGlyphViews,
  IconMediaVideo,
  IconNotificationInfoHollow,
  IconRaid,
  IconZibs,
  spacing,
} from '#app/components';
import { channelState, useChannel, useChannelState, useSetChannelState } from '#app/theatre-session';
import { useEarnRateRows } from '../../input-data';

const messages = defineMessages({
  title: { id: 'EarnRates.title', defaultMessage: 'How to earn {pointsName}' },
});

const ICON_SIZE = 20;
const ICONS: Record<string, IconComponent | undefined> = {
  watch: IconMediaVideo,
  claim: IconDateStart,
  raid: IconRaid,
  follow: IconFollowHollow,
  cheer: IconZibs,
  gift: IconGift,
  streak: IconGlyphViews,
};

const styles = StyleSheet.create({
  footer: { alignItems: 'center', padding: spacing.s0100 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100, minHeight: 28 },
  icon: { width: ICON_SIZE + spacing.s0050 },
  label: { flex: 1 },
});

const areRatesOpen = channelState(false);

function useTitle(): string {
  const { pointsName } = usePointsDisplay(useChannel().login);
  return useIntl().formatMessage(messages.title, { pointsName });
}

/** A button that opens `EarnRatesSheet`. */
export function EarnRatesFooter() {
  const title = useTitle();
  const setOpen = useSetChannelState(areRatesOpen);
  if (useEarnRateRows().length === 0) return null;
  return (
    <View style={styles.footer}>
      <Button
        variant="text"
        icon={IconNotificationInfoHollow}
        onPress={() => setOpen(true)}
        testID="earn-rates-button"
      >
        {title}
      </Button>
    </View>
  );
}

/** The ways to earn the channel's points. */
export function EarnRatesSheet() {
  const title = useTitle();
  const rows = useEarnRateRows();
  const { pointsImageURL } = usePointsDisplay(useChannel().login);
  const [isOpen, setOpen] = useChannelState(areRatesOpen);
  return (
    <RewardCenterSheet visible={isOpen} title={title} onClose={() => setOpen(false)} testID="earn-rates">
      {rows.map(({ key, label, note, value }) => {
        const Icon = ICONS[key];
        return (
          <View key={key} style={styles.row} accessible testID={`earn-rates-${key}`}>
            <View style={styles.icon}>{Icon && <Icon size={ICON_SIZE} fillColor="textAlt" />}</View>
            <View style={styles.label}>
              <CoreText>{label}</CoreText>
              {note ? (
                <CoreText type="caption" color="alt-2">
                  {note}
                </CoreText>
              ) : null}
            </View>
            {Icon && <PointsIcon imageURL={pointsImageURL} size={14} fillColor="textBase" />}
            <CoreText bold>{value}</CoreText>
          </View>
        );
      })}
    </RewardCenterSheet>
  );
}

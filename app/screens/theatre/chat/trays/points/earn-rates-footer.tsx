import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { PointsIcon } from '#app/community/channel-points';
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
import { useChatInputData } from '../../input-data';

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

/** A button that opens the list of ways to earn the channel's points. */
export function EarnRatesFooter() {
  const rows = useChatInputData((data) => data.pointsEarnRows);
  const pointsName = useChatInputData((data) => data.pointsName);
  const imageURL = useChatInputData((data) => data.pointsIconImageURL);
  const title = useIntl().formatMessage(messages.title, { pointsName });
  const [isOpen, setOpen] = useState(false);
  if (rows.length === 0) return null;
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
              {Icon && <PointsIcon imageURL={imageURL} size={14} fillColor="textBase" />}
              <CoreText bold>{value}</CoreText>
            </View>
          );
        })}
      </RewardCenterSheet>
    </View>
  );
}

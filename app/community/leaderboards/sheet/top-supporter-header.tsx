import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  brandAccents,
  CoreLink,
  CoreText,
  defineMessages,
  fontSize,
  IconButton,
  IconNotificationInfo,
  spacing,
  useFormatTime,
} from '#app/components';
import { clock, useScreenReaderEnabled } from '#app/platform';
import {
  openCreatorBadgeHelp,
  openCreatorBadgeTerms,
  type TopSupporterCampaign,
  topSupporterMessages,
} from '../supporters';
import { Art, SPARKLE_ART_URI } from '../views';

const RULES_SHOWN_MS = 5000;

const messages = defineMessages({
  rules: { id: 'TopSupporter.showRules', defaultMessage: 'How to unlock the badge' },
  learnMore: { id: 'TopSupporter.learnMore', defaultMessage: 'Learn more' },
});

export function TopSupporterSheetHeader({ campaign }: { campaign: TopSupporterCampaign }) {
  const { formatMessage, formatDate } = useIntl();
  const formatTime = useFormatTime();
  const { unlockRank: count, badgeName, badgeImageUrl, endsAt } = campaign;
  const [showsRules, setShowsRules] = useState(false);
  // A screen reader needs longer to reach and read the rules.
  const hidesRules = !useScreenReaderEnabled() && showsRules;
  useEffect(() => {
    if (!hidesRules) return;
    const timer = clock().setTimeout(() => setShowsRules(false), RULES_SHOWN_MS);
    return () => clock().clearTimeout(timer);
  }, [hidesRules]);

  return (
    <View style={styles.header}>
      <View style={styles.banner}>
        <View style={styles.fill} />
        <View style={styles.sparkle}>
          <Art src={SPARKLE_ART_URI} size={64} />
        </View>
        <Art src={badgeImageUrl} size={24} />
        <View style={styles.text}>
          <CoreText type="caption">
            {formatMessage(topSupporterMessages.banner, {
              count,
              badgeName,
              strong: (chunks) => (
                <CoreText key="name" type="caption" bold>
                  {chunks}
                </CoreText>
              ),
            })}
          </CoreText>
        </View>
        <IconButton
          size="small"
          icon={<IconNotificationInfo size={20} fillColor="textBase" />}
          accessibilityLabel={formatMessage(messages.rules)}
          accessibilityState={{ expanded: showsRules }}
          onPress={() => setShowsRules(!showsRules)}
          testID="top-supporter-info"
        />
      </View>
      {showsRules && (
        <CoreText type="caption" textAlign="center">
          {formatMessage(topSupporterMessages.unlockRules, { count })}{' '}
          <CoreLink size={fontSize.small} underline onPress={openCreatorBadgeHelp}>
            {formatMessage(messages.learnMore)}
          </CoreLink>
        </CoreText>
      )}
      <CoreText type="caption" color="alt" textAlign="center">
        {formatMessage(topSupporterMessages.endsOn, {
          date: formatDate(endsAt, { month: 'short', day: 'numeric' }),
          time: formatTime(endsAt),
          link: (chunks) => (
            <CoreLink
              key="terms"
              size={fontSize.small}
              underline
              onPress={openCreatorBadgeTerms}
              testID="top-supporter-terms-link"
            >
              {chunks.join('')}
            </CoreLink>
          ),
        })}
      </CoreText>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: spacing.s0100, paddingBottom: spacing.s0100 },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0100,
    marginHorizontal: -spacing.s0200,
    paddingHorizontal: spacing.s0600,
    paddingVertical: spacing.s0050,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: brandAccents.tangy,
    overflow: 'hidden',
  },
  fill: { position: 'absolute', inset: 0, backgroundColor: brandAccents.tangy, opacity: 0.3 },
  sparkle: { position: 'absolute', top: -spacing.s0150, end: -spacing.s0100 },
  text: { flexShrink: 1 },
});

import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreLink, CoreText, defineMessages, IconNotificationInfoHollow, useTheme } from '#app/components';
import { openLegalLink } from '#app/host';
import { endpoints } from '#app/platform';

/** The article's path on the help site, whose address is a setting. */
const CUSTOM_POWER_UPS_LEARN_MORE_URL = '/s/article/viewer-custom-power-ups-guide';

const messages = defineMessages({
  body: {
    id: 'PowerUpsDisclaimer.body',
    defaultMessage:
      'When you use Zibs to request a Custom Power-Up, your request will appear in chat. Creators are not obligated to complete your request. <link>Learn more.</link>',
  },
  note: {
    id: 'PowerUpsDisclaimer.note',
    defaultMessage: "Note: You won't see this message again after your first purchase.",
  },
  guide: { id: 'PowerUpsDisclaimer.guide', defaultMessage: 'Custom Power-Ups Guide' },
});

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'flex-start', gap: 8, padding: 12, borderRadius: 8 },
  texts: { flex: 1, gap: 8 },
});

function DisclaimerLearnMoreLink({ children }: { children: string }) {
  const title = useIntl().formatMessage(messages.guide);
  return (
    <CoreLink
      underline
      onPress={() => openLegalLink(endpoints().help + CUSTOM_POWER_UPS_LEARN_MORE_URL, title)}
      testID="custom-power-ups-disclaimer-learn-more"
    >
      {children}
    </CoreLink>
  );
}

const link = (parts: ReactNode[]) => (
  <DisclaimerLearnMoreLink key="link">{parts.join('')}</DisclaimerLearnMoreLink>
);

export function CustomPowerUpsDisclaimer({ testID = 'custom-power-ups-disclaimer' }: { testID?: string }) {
  const { formatMessage } = useIntl();
  return (
    <View style={[styles.card, { backgroundColor: useTheme().colors.backgroundAlt }]} testID={testID}>
      <IconNotificationInfoHollow size={18} fillColor="textAlt2" />
      <View style={styles.texts}>
        <CoreText type="caption" color="alt-2">
          {formatMessage(messages.body, { link })}
        </CoreText>
        <CoreText type="caption" color="alt-2">
          {formatMessage(messages.note)}
        </CoreText>
      </View>
    </View>
  );
}

import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { BackIcon, CoreText, defineMessages, IconButton, spacing } from '#app/components';

const BACK_BUTTON_SIZE = 40;

const messages = defineMessages({ back: { id: 'VideosList.back', defaultMessage: 'Back' } });

interface VideosListTopBarProps {
  title?: string;
  subtitle: string;
  onBack(): void;
}

export function VideosListTopBar({ title, subtitle, onBack }: VideosListTopBarProps) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.bar}>
      <IconButton
        icon={<BackIcon size={24} />}
        accessibilityLabel={formatMessage(messages.back)}
        onPress={onBack}
        testID="videos-list-back-button"
      />
      <View style={styles.titles}>
        {!!title && (
          <CoreText type="heading" accessibilityRole="header" numberOfLines={1} textAlign="center">
            {title}
          </CoreText>
        )}
        <CoreText bold transform="uppercase" numberOfLines={1} textAlign="center">
          {subtitle}
        </CoreText>
      </View>
      <View style={styles.counterweight} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100, padding: spacing.s0100 },
  titles: { flex: 1 },
  counterweight: { width: BACK_BUTTON_SIZE },
});

import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, RemoteImage, radii, spacing, useTheme } from '#app/components';
import type { AppAdMetadata } from '#app/player';
import { StarRating } from './star-rating';

const messages = defineMessages({
  install: { id: 'AppAdCompanion.install', defaultMessage: 'Install' },
  rating: { id: 'AppAdCompanion.rating', defaultMessage: 'Rated {rating, number} out of 5' },
});

function InstallButton({ label }: { label: string }) {
  const backgroundColor = useTheme().colors.backgroundBody;
  return (
    <View style={[styles.install, { backgroundColor }]}>
      <CoreText type="caption" bold numberOfLines={1}>
        {label}
      </CoreText>
    </View>
  );
}

interface AppAdCompanionProps {
  app: AppAdMetadata;
  /** The card's layout: "pinned" takes the full width. */
  variant: 'floating' | 'pinned';
  onPress(): void;
}

/** The card of an app that an ad promotes. The whole card is the install button. */
export function AppAdCompanion({ app, variant, onPress }: AppAdCompanionProps) {
  const { formatMessage } = useIntl();
  const backgroundColor = useTheme().colors.backgroundAlt;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityHint={app.rating > 0 ? formatMessage(messages.rating, { rating: app.rating }) : undefined}
      onPress={onPress}
      style={[styles.card, styles[variant], { backgroundColor }]}
      testID="theatre-ad-companion"
    >
      {app.brandLogoURL !== '' && (
        <RemoteImage source={{ uri: app.brandLogoURL }} style={styles.logo} aria-hidden />
      )}
      <View style={styles.details}>
        <CoreText bold numberOfLines={1}>
          {app.title}
        </CoreText>
        <CoreText type="caption" color="alt" numberOfLines={1}>
          {app.description}
        </CoreText>
        {app.rating > 0 && <StarRating rating={app.rating} testID="theatre-ad-companion-rating" />}
      </View>
      <InstallButton label={formatMessage(messages.install)} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100, padding: spacing.s0100 },
  floating: { width: 360, maxWidth: '100%', borderRadius: radii.large },
  pinned: { width: '100%' },
  logo: { width: 48, height: 48, borderRadius: radii.medium },
  details: { flex: 1, minWidth: 0 },
  install: { flexShrink: 0, padding: spacing.s0100, borderRadius: radii.small },
});

import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BackIcon, CoreText, commonColors, defineMessages, IconButton, spacing } from '#app/components';

const BAR_HEIGHT = 44;

const messages = defineMessages({ back: { id: 'ChannelProfile.back', defaultMessage: 'Back' } });

/** The height of the top bar, with the status bar. */
export const useTopBarHeight = (): number => useSafeAreaInsets().top + BAR_HEIGHT;

/** The bar over the banner. Without `onBack` it leaves space for the host's own back button. */
export function ProfileTopBar({ onBack }: { onBack?: () => void }) {
  const { formatMessage } = useIntl();
  const { top, left, right } = useSafeAreaInsets();
  return (
    <View
      pointerEvents="box-none"
      style={[styles.bar, { marginTop: top, marginHorizontal: Math.max(left, right) }]}
    >
      {onBack && (
        <View style={styles.scrim}>
          <IconButton
            variant="overlay"
            icon={<BackIcon size={20} fillColor={commonColors.white} />}
            accessibilityLabel={formatMessage(messages.back)}
            onPress={onBack}
            testID="channel-profile-back"
          />
        </View>
      )}
    </View>
  );
}

/** The channel's name in the top bar, once the header has collapsed. */
export function CollapsedTitle({ title }: { title: string }) {
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.title, { marginTop: top }]}>
      <CoreText bold numberOfLines={1} textAlign="center">
        {title}
      </CoreText>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { height: BAR_HEIGHT, flexDirection: 'row', alignItems: 'center', paddingHorizontal: spacing.s0100 },
  // Keeps the white glyph readable on any banner.
  scrim: { borderRadius: BAR_HEIGHT, backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  title: { height: BAR_HEIGHT, justifyContent: 'center', paddingHorizontal: BAR_HEIGHT + spacing.s0200 },
});

import { StyleSheet, View } from 'react-native';
import type { InlinePrivateCalloutLine } from '#app/chat';
import {
  Button,
  CoreImage,
  CoreText,
  createThemeStyles,
  IconLock,
  radii,
  spacing,
  useTheme,
} from '#app/components';

const EMOTE_CHEST_TRACKING_TYPE = 'emote-levels-prompt';

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    card: {
      margin: spacing.s0050,
      borderWidth: 1,
      borderColor: colors.borderBase,
      borderRadius: radii.medium,
      backgroundColor: 'rgba(0, 0, 0, 0.16)',
      overflow: 'hidden',
    },
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacing.s0050,
      paddingVertical: spacing.s0050,
      paddingHorizontal: spacing.s0100,
      borderBottomWidth: 1,
      borderBottomColor: colors.borderBase,
    },
    body: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacing.s0100,
      paddingVertical: spacing.s0200,
      paddingHorizontal: spacing.s0100,
    },
    backing: {
      width: 30,
      height: 30,
      borderRadius: 15,
      flexShrink: 0,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.backgroundAlt,
    },
    thumbnail: { width: 14, height: 14 },
    chest: { width: 40, height: 40 },
    title: { flex: 1, minWidth: 0 },
    action: { maxWidth: '40%' },
  }),
);

interface InlineCalloutCardProps {
  line: InlinePrivateCalloutLine;
  lockLabel: string;
  onPressCta: (() => void) | undefined;
  testID: string;
}

/** The card of an echo. A chest's art shows large; any other icon sits small on a disc. */
export function CorvaleInlineCalloutCard({ line, lockLabel, onPressCta, testID }: InlineCalloutCardProps) {
  const styles = stylesOf(useTheme());
  const isChest = line.trackingType === EMOTE_CHEST_TRACKING_TYPE;
  return (
    <View style={styles.card} testID={testID}>
      <View style={styles.header}>
        <IconLock size={12} fillColor="textBase" />
        <CoreText type="caption" testID={`${testID}-lock-label`}>
          {lockLabel}
        </CoreText>
      </View>
      <View style={styles.body}>
        {line.iconUrl ? (
          <View style={!isChest && styles.backing}>
            <CoreImage
              src={line.iconUrl}
              alt=""
              resizeMode="contain"
              style={isChest ? styles.chest : styles.thumbnail}
              testID={`${testID}-thumbnail`}
            />
          </View>
        ) : null}
        <View style={styles.title}>
          <CoreText bold numberOfLines={2} testID={`${testID}-title`}>
            {line.title}
          </CoreText>
        </View>
        {onPressCta && (
          <View style={styles.action}>
            <Button size="small" onPress={onPressCta} testID={`${testID}-action`}>
              {line.cta}
            </Button>
          </View>
        )}
      </View>
    </View>
  );
}

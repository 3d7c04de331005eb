import { useState } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, IconClose, Pill, radii, useTheme } from '#app/components';
import { recapsShelfFtueSeen } from '#app/settings';
import { useStorage } from '#app/storage';

const messages = defineMessages({
  // A new feature.
  pill: { id: 'RecapsShelfFtue.pill', defaultMessage: 'New' },
  title: { id: 'RecapsShelfFtue.title', defaultMessage: 'Missed a stream?' },
  body: {
    id: 'RecapsShelfFtue.body',
    defaultMessage: 'Recaps play the best clips from channels you follow.',
  },
  dismiss: { id: 'RecapsShelfFtue.dismiss', defaultMessage: 'Dismiss tip' },
});

const FTUE_CARET_WIDTH = 16;
const FTUE_CARET_HEIGHT = 8;
const FTUE_CARET_BORDER = 1;

/**
 * Whether the tip shows. It pushes the feed down, so it only comes up while the feed is out of sight, and is there when
 * the viewer returns.
 */
export function useRecapsShelfFtue(eligible: boolean, feedVisible: boolean) {
  const { value: isSeen, isHydrated, setValue } = useStorage(recapsShelfFtueSeen);
  const [wasVisible, setVisible] = useState(false);
  const visible = eligible && isHydrated && !isSeen && (wasVisible || !feedVisible);
  if (visible !== wasVisible) setVisible(visible);
  return { visible, dismiss: () => setValue(true) };
}

const triangle = (color: string, grow: number) => ({
  borderLeftWidth: FTUE_CARET_WIDTH / 2 + grow,
  borderRightWidth: FTUE_CARET_WIDTH / 2 + grow,
  borderBottomWidth: FTUE_CARET_HEIGHT + grow,
  borderColor: 'transparent',
  borderBottomColor: color,
});

/** The tooltip under the row of cards that introduces recaps. */
export function RecapsShelfFtue({ onDismiss }: { onDismiss(): void }) {
  const { formatMessage } = useIntl();
  const { backgroundFloat: backgroundColor, borderBase: borderColor } = useTheme().colors;
  return (
    <View style={styles.tooltip} testID="recaps-shelf-ftue">
      <View style={styles.caret}>
        <View style={triangle(borderColor, FTUE_CARET_BORDER)} />
        <View style={[styles.caretFill, triangle(backgroundColor, 0)]} />
      </View>
      <View style={[styles.card, { backgroundColor, borderColor }]}>
        <View style={styles.header}>
          <Pill label={formatMessage(messages.pill)} />
          <View style={styles.title}>
            <CoreText bold>{formatMessage(messages.title)}</CoreText>
          </View>
          <Pressable
            onPress={onDismiss}
            accessibilityRole="button"
            accessibilityLabel={formatMessage(messages.dismiss)}
            hitSlop={10}
            style={styles.dismiss}
          >
            <IconClose size={16} />
          </Pressable>
        </View>
        <CoreText color="alt">{formatMessage(messages.body)}</CoreText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  tooltip: { alignItems: 'center', marginTop: 8, paddingHorizontal: 8 },
  caret: { alignItems: 'center', zIndex: 1 },
  caretFill: { position: 'absolute', bottom: 0 },
  card: {
    width: '100%',
    maxWidth: 320,
    marginTop: -FTUE_CARET_BORDER,
    padding: 12,
    gap: 4,
    borderWidth: 1,
    borderRadius: radii.large,
    boxShadow: '0 4px 12px rgba(0, 0, 0, 0.5)',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
  dismiss: { padding: 4 },
});

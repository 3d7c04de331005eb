import { useState } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { PaidPinnedMessage } from '#app/community/highlights/pinned-chat/model';
import {
  Button,
  CoreInteractive,
  CoreText,
  createThemeStyles,
  defineMessages,
  formatCompactNumber,
  formatWholeNumber,
  radii,
  spacing,
  useTheme,
} from '#app/components';

const messages = defineMessages({
  pill: { id: 'PaidPinnedChat.pill', defaultMessage: 'Pinned by {name} for {amount} Zibs' },
  amount: { id: 'PaidPinnedChat.amount', defaultMessage: 'Pinned for {amount} Zibs' },
  buy: { id: 'PaidPinnedChat.buy', defaultMessage: 'Pin yours' },
});

/** The accent of each paid level, from the lowest. */
const LEVEL_COLORS = ['#6b8afd', '#1fa8c9', '#1fae7a', '#8aa81f', '#d99a1b', '#e8702a', '#e5484d', '#d6409f'];

const accentOf = ({ paidLevel }: PaidPinnedMessage): string => LEVEL_COLORS[paidLevel - 1] ?? '#6b8afd';
const initialsOf = (name: string): string => [...name].slice(0, 2).join('').toUpperCase();

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    pinned: { gap: spacing.s0100, padding: spacing.s0100 },
    rail: { gap: spacing.s0100 },
    row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
    fill: { flex: 1 },
    pill: { minHeight: 32, paddingHorizontal: spacing.s0150, borderWidth: 2, borderRadius: radii.rounded },
    selected: { backgroundColor: colors.backgroundAlt2 },
    card: {
      gap: spacing.s0050,
      padding: spacing.s0150,
      borderStartWidth: 4,
      borderRadius: radii.large,
      backgroundColor: colors.backgroundAlt,
    },
    senderDot: { width: 8, height: 8, borderRadius: radii.rounded },
  }),
);

const GLYPH = { width: 10, height: 10, transform: [{ rotate: '45deg' }] };

export const ZibsGlyph = ({ color }: { color: string }) => (
  <View style={[GLYPH, { backgroundColor: color }]} aria-hidden testID="zibs-glyph" />
);

export interface PaidPinnedChatProps {
  /** The pinned messages, newest first. */
  pinned: readonly PaidPinnedMessage[];
  onBuy(): void;
}

/** A rail of the messages that viewers pinned with Zibs, and a card for the selected one: at first the newest. */
export function PaidPinnedChat({ pinned, onBuy }: PaidPinnedChatProps) {
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  const [selectedId, select] = useState<string | null>(null);
  const selected = pinned.find(({ id }) => id === selectedId) ?? pinned[0];
  if (!selected) return null;
  return (
    <View style={styles.pinned} testID="paid-pinned-chat">
      <ScrollView
        accessibilityRole="tablist"
        horizontal
        nestedScrollEnabled
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.rail}
      >
        {pinned.map((message) => (
          <CoreInteractive
            key={message.id}
            onPress={() => select(message.id)}
            accessibilityRole="tab"
            accessibilityHint={intl.formatMessage(messages.pill, {
              name: message.senderDisplayName,
              amount: formatWholeNumber(intl, message.zibsAmount),
            })}
            accessibilityState={{ selected: message === selected }}
            style={[
              styles.row,
              styles.pill,
              message === selected && styles.selected,
              { borderColor: accentOf(message) },
            ]}
          >
            <CoreText type="caption" bold>
              {initialsOf(message.senderDisplayName)}
            </CoreText>
            <ZibsGlyph color={accentOf(message)} />
            <CoreText type="caption" tabularNums>
              {formatCompactNumber(intl, message.zibsAmount)}
            </CoreText>
          </CoreInteractive>
        ))}
      </ScrollView>
      <View style={[styles.card, { borderStartColor: accentOf(selected) }]} testID="paid-pinned-chat-card">
        <View style={styles.row}>
          <View style={[styles.senderDot, { backgroundColor: selected.senderColor ?? accentOf(selected) }]} />
          <CoreText bold numberOfLines={1}>
            {selected.senderDisplayName}
          </CoreText>
        </View>
        <CoreText>{selected.body}</CoreText>
        <View style={styles.row}>
          <ZibsGlyph color={accentOf(selected)} />
          <View style={styles.fill}>
            <CoreText type="caption" color="alt-2">
              {intl.formatMessage(messages.amount, { amount: formatWholeNumber(intl, selected.zibsAmount) })}
            </CoreText>
          </View>
          <Button size="small" variant="secondary" onPress={() => onBuy()}>
            {intl.formatMessage(messages.buy)}
          </Button>
        </View>
      </View>
    </View>
  );
}

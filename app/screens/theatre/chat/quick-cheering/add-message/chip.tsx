/*
 * Draws a button that adds one tier's Zibs and confirms it for a moment. A press reports the
 * amount through `onAddZibs`, then puts a deadline into state. While the deadline is set, a check
 * mark and "Added" replace the art and the amount, until `useDeadline` clears it.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import type { CheermoteTier } from '#app/commerce/quick-cheering';
import {
  CoreInteractive,
  CoreText,
  defineMessages,
  IconCheck,
  radii,
  spacing,
  useTheme,
} from '#app/components';
import { clock, useDeadline } from '#app/platform';
import { TierArt } from '../tier-art';

const ADDED_VISIBLE_MS = 2300;

const messages = defineMessages({
  amount: { id: 'AddZibsChip.amount', defaultMessage: '+{zibs, number}' },
  label: { id: 'AddZibsChip.label', defaultMessage: '{zibs, plural, one {Add # Zib} other {Add # Zibs}}' },
  added: { id: 'AddZibsChip.added', defaultMessage: 'Added' },
});

export function AddZibsChipButton({
  chip,
  onAddZibs,
}: {
  chip: CheermoteTier;
  onAddZibs(zibs: number): void;
}) {
  const { zibs } = chip;
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  // The clock time in milliseconds when the confirmation ends, or null while the chip shows its
  // amount.
  const [addedUntilMs, setAddedUntilMs] = useState<number | null>(null);
  useDeadline(addedUntilMs, () => setAddedUntilMs(null));
  const isAdded = addedUntilMs !== null;
  return (
    <CoreInteractive
      onPress={() => {
        onAddZibs(zibs);
        // A press during the confirmation adds its Zibs too but keeps the first deadline: after
        // presses at 1000 and 2000, the confirmation still ends at 3300.
        setAddedUntilMs(addedUntilMs ?? clock().now() + ADDED_VISIBLE_MS);
      }}
      accessibilityLabel={formatMessage(messages.label, { zibs })}
      labelReplacesText
      style={({ pressed }) => [
        styles.chip,
        { backgroundColor: isAdded ? colors.backgroundButtonSuccess : colors.backgroundAlt },
        pressed && styles.pressed,
      ]}
      testID={`quick-cheer-add-chip-${zibs}`}
    >
      {isAdded ? <IconCheck size={20} fillColor="textButtonOnSuccess" /> : <TierArt tier={chip} size={24} />}
      <CoreText bold numberOfLines={1} colorOverride={isAdded ? 'textButtonOnSuccess' : undefined}>
        {isAdded ? formatMessage(messages.added) : formatMessage(messages.amount, { zibs })}
      </CoreText>
    </CoreInteractive>
  );
}

const styles = StyleSheet.create({
  chip: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0050,
    borderRadius: radii.large,
  },
  pressed: { opacity: 0.7 },
});

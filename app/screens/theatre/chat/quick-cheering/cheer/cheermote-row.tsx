/*
 * Draws a scrolling row of cheermotes that work as radio buttons. The row holds no selection
 * itself: a press passes the prefix to `onSelect`, and the border moves once the parent returns it
 * as `selectedPrefix`.
 */
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet } from 'react-native';
import type { CheermoteGroup } from '#app/commerce/quick-cheering';
import { CoreInteractive, defineMessages, radii, spacing, useTheme } from '#app/components';
import { TierArt } from '../tier-art';

const messages = defineMessages({
  select: { id: 'QuickCheer.selectCheermote', defaultMessage: 'Select {prefix} cheermote' },
});

interface CheermoteRowProps {
  /**
   * Prefixes must be unique, since they serve as keys and decide which tile is selected.
   */
  cheermotes: readonly CheermoteGroup[];
  /**
   * Compared with case. If no group has this prefix, no tile is marked.
   */
  selectedPrefix: string;
  onSelect(prefix: string): void;
}

export function CheermoteRow({ cheermotes, selectedPrefix, onSelect }: CheermoteRowProps) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  return (
    <ScrollView
      horizontal
      nestedScrollEnabled
      showsHorizontalScrollIndicator={false}
      style={styles.row}
      contentContainerStyle={styles.tiles}
      testID="quick-cheer-cheermote-row"
    >
      {cheermotes.map(({ prefix, tiers }) => {
        const selected = prefix === selectedPrefix;
        // The still art of the first tier stands for the whole group. An unselected tile keeps a
        // transparent border, so its art doesn't shift when it is selected.
        return (
          <CoreInteractive
            key={prefix}
            onPress={() => onSelect(prefix)}
            accessibilityRole="radio"
            accessibilityState={{ checked: selected }}
            accessibilityLabel={formatMessage(messages.select, { prefix })}
            style={[styles.tile, { borderColor: selected ? colors.borderBrand : 'transparent' }]}
            testID={`quick-cheer-cheermote-${prefix}`}
          >
            <TierArt tier={tiers[0]} size={28} isStatic />
          </CoreInteractive>
        );
      })}
    </ScrollView>
  );
}

/**
 * A scroll view grows and shrinks with its parent by default, so `row` turns off both to keep the
 * height of its tiles.
 */
const styles = StyleSheet.create({
  row: { flexGrow: 0, flexShrink: 0 },
  tiles: { gap: spacing.s0050 },
  tile: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: radii.large,
  },
});

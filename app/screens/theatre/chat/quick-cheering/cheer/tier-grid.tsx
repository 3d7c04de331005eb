/*
 * Lays out the amounts of a cheermote in three columns and shows on the chosen tile how far its
 * cheer has got. The grid compares each tier with the selection: the matching tile takes the
 * selection's state, and the others are collapsed. Tiles hold no state of their own; a press hands
 * the amount to the parent, and the outcome comes back through the selection prop.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, Text, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { getAmountColor } from '#app/commerce/cheermotes';
import type { CheermoteTier, QuickCheerSelection, QuickCheerState } from '#app/commerce/quick-cheering';
import {
  CoreInteractive,
  CoreText,
  createThemeStyles,
  defineMessages,
  formatWholeNumber,
  MAX_FONT_SIZE_MULTIPLIER,
  radii,
  spacing,
  useTheme,
} from '#app/components';
import { amountStyle, TierArt } from '../tier-art';

/**
 * Apart from amount, the keys are the values of QuickCheerState other than 'collapsed', because a
 * tile looks up its strip text by state. A new state needs a message here.
 */
const messages = defineMessages({
  amount: { id: 'QuickCheer.tierAmount', defaultMessage: '{zibs, plural, one {# Zib} other {# Zibs}}' },
  selected: { id: 'QuickCheer.tierSelected', defaultMessage: 'Tap to cheer' },
  stacking: { id: 'QuickCheer.tierStacking', defaultMessage: 'Tap to add' },
  processing: { id: 'QuickCheer.tierProcessing', defaultMessage: 'Sending…' },
  sent: { id: 'QuickCheer.tierSent', defaultMessage: 'Sent!' },
});

/**
 * Used for the strip's height and for how far the art moves up, so that the two stay in step.
 */
const STRIP_HEIGHT = 22;

interface CheermoteTierGridProps {
  tiers: readonly CheermoteTier[];
  selection: QuickCheerSelection;
  onTierPress(zibs: number): void;
}

export function CheermoteTierGrid({ tiers, selection, onTierPress }: CheermoteTierGridProps) {
  const styles = stylesOf(useTheme());
  return (
    <View style={styles.grid} testID="quick-cheer-tier-grid">
      {tiers.map((tier) => {
        // With 100 selected in the state 'stacking', the tile for 100 gets 'stacking' and the one
        // for 500 gets 'collapsed'. The amount identifies a tile, and is its key too, so amounts
        // must be unique within tiers.
        const state = tier.zibs === selection.zibValue ? selection.state : 'collapsed';
        return (
          <View key={tier.zibs} style={[styles.cell, state !== 'collapsed' && styles.raised]}>
            <CheermoteTierButton tier={tier} state={state} onPress={() => onTierPress(tier.zibs)} />
          </View>
        );
      })}
    </View>
  );
}

interface CheermoteTierButtonProps {
  tier: CheermoteTier;
  state: QuickCheerState;
  onPress(): void;
}

function CheermoteTierButton({ tier, state, onPress }: CheermoteTierButtonProps) {
  const intl = useIntl();
  const theme = useTheme();
  const styles = stylesOf(theme);
  // Null stands for a collapsed tile, and the accent border, the shift of the art and the strip
  // all hang on it.
  const action = state === 'collapsed' ? null : intl.formatMessage(messages[state]);
  const isSent = state === 'sent';
  const { fillBrand, backgroundButtonSuccess } = theme.colors;
  const accent = isSent ? backgroundButtonSuccess : fillBrand;
  // The strip covers the lowest 22 of the tile's 84, which leaves 62. Moving the art up by 22 / 2
  // = 11 centres it again in that remainder. The visible text is a bare number, so the
  // accessibility hint carries the amount with its unit.
  return (
    <CoreInteractive
      onPress={onPress}
      accessibilityHint={intl.formatMessage(messages.amount, { zibs: tier.zibs })}
      style={({ pressed }) => [
        styles.tile,
        action !== null && { borderColor: accent },
        pressed && styles.pressed,
      ]}
      testID={`quick-cheer-tier-${tier.zibs}`}
    >
      <Animated.View
        style={{
          alignItems: 'center',
          transform: [{ translateY: action ? -STRIP_HEIGHT / 2 : 0 }],
          transitionProperty: 'transform',
          transitionDuration: 150,
        }}
      >
        <TierArt tier={tier} size={34} />
        <Text
          style={amountStyle(theme, getAmountColor(tier.zibs))}
          maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        >
          {formatWholeNumber(intl, tier.zibs)}
        </Text>
      </Animated.View>
      {action && (
        <View style={[styles.strip, { backgroundColor: accent }]}>
          <CoreText
            type="caption"
            bold
            numberOfLines={1}
            adjustsFontSizeToFit
            maxFontSizeMultiplier={1.2}
            colorOverride={isSent ? 'textButtonOnSuccess' : 'buttonPrimaryTextColor'}
          >
            {action}
          </CoreText>
        </View>
      )}
    </CoreInteractive>
  );
}

/**
 * Three cells of 33.333% stay just under the full width, while a figure rounded up could push the
 * third one onto the next row. The tile's border is 2 wide even when transparent, so selecting a
 * tile changes its colour and not its size. Absolute offsets count from inside that border, which
 * is why the strip needs -2 to cover it.
 */
const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    grid: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start' },
    cell: { width: '33.333%', padding: spacing.s0050 },
    raised: { zIndex: 1 },
    tile: {
      height: 84,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 2,
      borderColor: 'transparent',
      borderRadius: radii.large,
      backgroundColor: colors.backgroundAlt,
    },
    pressed: { transform: [{ scale: 0.96 }] },
    strip: {
      position: 'absolute',
      start: -2,
      end: -2,
      bottom: -2,
      height: STRIP_HEIGHT,
      paddingHorizontal: spacing.s0050,
      alignItems: 'center',
      justifyContent: 'center',
      borderBottomLeftRadius: radii.large,
      borderBottomRightRadius: radii.large,
    },
  }),
);

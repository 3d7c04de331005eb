/*
 * Lays out one button per reaction, with its glyph, name, count and a dot for the selected one. It
 * keeps no state: counts and selection come in as props, and a pick goes out through the callback.
 * Unknown counts and unselected dots are hidden by opacity and still take up room, so the options
 * keep their height when these appear.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { CoreInteractive, CoreText, commonColors, defineMessages, radii, spacing } from '#app/components';
import { ReactionGlyph } from './glyph';
import { getReactionLabel, type ReactionBreakdown, sortReactionsForDisplay } from './model';
import type { Reaction, ReactionType } from './queries';

/**
 * The placeholder takes the reaction's translated name, so a screen reader hears more than the
 * bare word.
 */
const messages = defineMessages({ option: { id: 'ClipReaction.option', defaultMessage: '{type} reaction' } });

/**
 * Options shrink to share the row, but not below this. Six of them need at least 324, before the
 * balloon's padding.
 */
const MIN_OPTION_WIDTH = 54;

interface ReactionBalloonProps {
  reactions: readonly Reaction[];
  /** Undefined while the counts aren't known. Their places then stay empty. */
  breakdown: ReactionBreakdown | undefined;
  selected: Reaction['type'] | undefined;
  /**
   * Also called for the reaction that is already selected, so the caller decides what a repeated
   * pick means.
   */
  onPick(type: ReactionType): void;
  testID: string;
}

/** The row of reactions, laid over the control from its outer edge. */
export function ReactionBalloon({ reactions, breakdown, selected, onPick, testID }: ReactionBalloonProps) {
  const { formatMessage, formatNumber } = useIntl();
  // Read through the hook, so the row follows a rotation or a resized window.
  const { width } = useWindowDimensions();
  return (
    // An explicit width: the narrow parent would otherwise squeeze the row.
    <View style={[styles.room, { width: width - 2 * spacing.s0150 }]} pointerEvents="box-none">
      <View style={styles.balloon}>
        {sortReactionsForDisplay(reactions).map((reaction) => {
          const { type } = reaction;
          // The type serves as key, name and count lookup, so a reaction without one gets no
          // option. It also keeps an undefined selection from matching anything.
          if (!type) return null;
          const label = getReactionLabel(type, formatMessage);
          const isSelected = type === selected;
          return (
            <CoreInteractive
              key={type}
              onPress={() => onPick(type)}
              accessibilityLabel={formatMessage(messages.option, { type: label })}
              labelReplacesText
              accessibilityState={{ selected: isSelected }}
              style={styles.option}
              testID={`${testID}-option-${type}`}
            >
              <ReactionGlyph reaction={reaction} isSelected={isSelected} />
              {/* All names share a row, which they don't fit in some languages, and larger ones in most. */}
              <CoreText
                type="caption"
                bold
                numberOfLines={1}
                adjustsFontSizeToFit
                maxFontSizeMultiplier={1.2}
              >
                {label}
              </CoreText>
              <View style={{ opacity: Number(breakdown !== undefined) }}>
                <CoreText type="caption">
                  {formatNumber(breakdown?.[type] ?? 0, { maximumFractionDigits: 0, useGrouping: false })}
                </CoreText>
              </View>
              <View style={[styles.dot, { opacity: Number(isSelected) }]} />
            </CoreInteractive>
          );
        })}
      </View>
    </View>
  );
}

/**
 * The room is pinned to its parent's end and bottom edges, so its explicit width reaches out
 * towards the start, and the balloon sits at the end of it. Since end follows the writing
 * direction, the layout mirrors in right-to-left languages. The room can be wider than the
 * balloon, and its box-none lets touches on the empty part reach what lies beneath.
 */
const styles = StyleSheet.create({
  room: { position: 'absolute', end: 0, bottom: 0, flexDirection: 'row', justifyContent: 'flex-end' },
  balloon: {
    flexDirection: 'row',
    flexShrink: 1,
    padding: spacing.s0100,
    borderRadius: radii.large,
    backgroundColor: commonColors.hintedGrey1,
  },
  option: { flexShrink: 1, minWidth: MIN_OPTION_WIDTH, paddingHorizontal: 4, alignItems: 'center' },
  dot: { width: 4, height: 4, marginTop: 2, borderRadius: 2, backgroundColor: commonColors.white },
});

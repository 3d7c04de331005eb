/*
 * Draws two wrapping rows of pressable emote images: the variants of one emote under a caption,
 * and the emotes that an offer includes. Neither keeps state; a press hands the whole emote object
 * back to the parent, which decides what happens next. The images are hidden from screen readers,
 * so each button has to carry the name itself.
 */
import { StyleSheet, View } from 'react-native';
import { emoteDisplayToken } from '#app/chat';
import { CoreInteractive, CoreText, spacing } from '#app/components';
import type { EmoteImageOptions } from '../images';
import type { PickerEmote, SectionEmote } from '../model';
import { EmoteImage } from './emote-image';

const IMAGE_SIZE = 36;
/**
 * Extends the touch area on each side, so a 36-point image responds over 36 + 2 × 4 = 44 points.
 */
const HIT_SLOP = 4;

interface ModifiedVariantsRowProps {
  variants: readonly SectionEmote[];
  render: EmoteImageOptions;
  label: string;
  onSelect(variant: SectionEmote): void;
}

/**
 * React keys and test IDs come from the variant's id, so ids must be unique within the row. The
 * label shows the display form of the token, which can differ from the stored one.
 */
export const ModifiedVariantsRow = ({ variants, render, label, onSelect }: ModifiedVariantsRowProps) => (
  <View style={styles.variants} testID="emote-variants-row">
    <CoreText type="caption" color="alt-2" bold>
      {label}
    </CoreText>
    <View style={[styles.wrap, styles.centred]}>
      {variants.map((variant) => (
        <CoreInteractive
          key={variant.id}
          accessibilityRole="button"
          accessibilityLabel={emoteDisplayToken(variant.token)}
          hitSlop={HIT_SLOP}
          onPress={() => onSelect(variant)}
          testID={`emote-variant-tile-${variant.id}`}
        >
          <EmoteImage id={variant.id} render={render} size={IMAGE_SIZE} />
        </CoreInteractive>
      ))}
    </View>
  </View>
);

/**
 * Takes full PickerEmote objects, not SectionEmote, so the handler also receives the owner and set
 * details.
 */
interface IncludedEmoteGridProps {
  emotes: readonly PickerEmote[];
  render: EmoteImageOptions;
  onSelectGridEmote(emote: PickerEmote): void;
}

/** The emotes that an offer includes. */
export const IncludedEmoteGrid = ({ emotes, render, onSelectGridEmote }: IncludedEmoteGridProps) => (
  <View style={styles.wrap} testID="emote-upsell-included-grid">
    {emotes.map((emote) => (
      <CoreInteractive
        key={emote.id}
        accessibilityRole="button"
        accessibilityLabel={emote.token}
        hitSlop={HIT_SLOP}
        onPress={() => onSelectGridEmote(emote)}
        testID={`emote-upsell-grid-tile-${emote.id}`}
      >
        <EmoteImage id={emote.id} render={render} size={IMAGE_SIZE} />
      </CoreInteractive>
    ))}
  </View>
);

/**
 * Both layouts share the wrapping style, and only the variants are also centred.
 */
const styles = StyleSheet.create({
  variants: { alignItems: 'center', gap: spacing.s0050, paddingVertical: spacing.s0100 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s0100 },
  centred: { justifyContent: 'center', paddingHorizontal: spacing.s0050 },
});

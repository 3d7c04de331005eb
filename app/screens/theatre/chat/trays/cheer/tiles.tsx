/*
 * Draws the two kinds of tile that the palette lays out, one that adds an amount to the message
 * and one that selects a cheermote. Both are memoised and show the image URL they are given, so
 * the choice between moving and still art is the caller's and arrives as a changed prop. On a
 * press each tile hands its own data to the callback, which lets one stable function serve a whole
 * section.
 */
import { memo } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, Text, View } from 'react-native';
import { type CheerOption, getReadableAmountColor } from '#app/commerce/cheermotes';
import {
  CoreImage,
  CoreInteractive,
  CoreText,
  createThemeStyles,
  defineMessages,
  radii,
  spacing,
  useTheme,
} from '#app/components';

const messages = defineMessages({
  amount: {
    id: 'CheerTile.label',
    defaultMessage: '{amount, plural, one {# Zib, add to your message} other {# Zibs, add to your message}}',
  },
  prefix: { id: 'PrefixTile.label', defaultMessage: '{prefix} cheermote' },
});

/**
 * The border is present but transparent until a tile is chosen, so choosing changes a colour and
 * does not shift the layout.
 */
const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    tile: { padding: spacing.s0050, borderWidth: 2, borderColor: 'transparent', borderRadius: radii.large },
    chosen: { borderColor: colors.textLink },
    pressed: { opacity: 0.6 },
    content: { alignItems: 'center' },
    image: { width: 44, height: 44 },
  }),
);

/**
 * Without a URL, an empty view of the same 44 by 44 size holds the place, so the amount below does
 * not jump.
 */
function TileImage({ url, testID }: { url: string | null; testID: string }) {
  const { image } = stylesOf(useTheme());
  return url ? (
    <CoreImage src={url} alt="" resizeMode="contain" fadeDuration={0} style={image} testID={testID} />
  ) : (
    <View style={image} />
  );
}

/**
 * The tier index is the option's position within its family, counted from 0 in the order the
 * palette shows.
 */
export type SelectCheer = (token: string, amount: number, tierIndex: number) => void;

interface CheerTileProps {
  option: CheerOption;
  tierIndex: number;
  imageURL: string | null;
  onSelect: SelectCheer;
}

/**
 * The amount is written without grouping, so 10000 does not become 10,000, and it shrinks to stay
 * on one line in a narrow cell.
 */
export const CheerTile = memo(function CheerTile({ option, tierIndex, imageURL, onSelect }: CheerTileProps) {
  const { formatMessage, formatNumber } = useIntl();
  const theme = useTheme();
  const styles = stylesOf(theme);
  const { key, token, amount } = option;
  return (
    <CoreInteractive
      accessibilityLabel={formatMessage(messages.amount, { amount })}
      labelReplacesText
      onPress={() => onSelect(token, amount, tierIndex)}
      style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
      testID={`cheer-tile-${key}`}
    >
      <View style={styles.content}>
        <TileImage url={imageURL} testID={`cheer-image-${key}`} />
        <CoreText type="caption" bold numberOfLines={1} adjustsFontSizeToFit testID={`cheer-amount-${key}`}>
          <Text style={{ color: getReadableAmountColor(amount, theme) }}>
            {formatNumber(amount, { useGrouping: false })}
          </Text>
        </CoreText>
      </View>
    </CoreInteractive>
  );
});

interface PrefixTileProps {
  prefix: string;
  imageURL: string | null;
  isChosen: boolean;
  onSelect(prefix: string): void;
}

/**
 * The chosen state is given twice, as a border colour and as the selected state for accessibility.
 * When the choice moves, isChosen changes for the old and the new tile alone.
 */
export const PrefixTile = memo(function PrefixTile({
  prefix,
  imageURL,
  isChosen,
  onSelect,
}: PrefixTileProps) {
  const { formatMessage } = useIntl();
  const styles = stylesOf(useTheme());
  return (
    <CoreInteractive
      accessibilityLabel={formatMessage(messages.prefix, { prefix })}
      accessibilityState={{ selected: isChosen }}
      onPress={() => onSelect(prefix)}
      style={({ pressed }) => [styles.tile, isChosen && styles.chosen, pressed && styles.pressed]}
      testID={`cheer-prefix-${prefix}`}
    >
      <TileImage url={imageURL} testID={`cheer-prefix-image-${prefix}`} />
    </CoreInteractive>
  );
});

/*
 * Draws a selectable sample of a caption style, and supplies the border rule that marks a tile as
 * selected. Colours come from the theme, while the sample's own look comes ready resolved from the
 * caller.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { CoreInteractive, menuChoiceProps, type Theme, useTheme } from '#app/components';
import type { ResolvedCaptionStyle } from '#app/theatre-session';

const SELECTED_TILE_BORDER_WIDTH = 2;

/** Added to an unselected tile's padding, so that its content stays put when the border grows. */
export const TILE_BORDER_REST_PADDING = SELECTED_TILE_BORDER_WIDTH - StyleSheet.hairlineWidth;

/**
 * Covers the border only. A tile that uses it has to add `TILE_BORDER_REST_PADDING` itself while
 * it is unselected.
 */
export const selectableTileBorderStyle = (selected: boolean, { colors }: Theme): ViewStyle => ({
  borderWidth: selected ? SELECTED_TILE_BORDER_WIDTH : StyleSheet.hairlineWidth,
  borderColor: selected ? colors.borderBrand : colors.borderInput,
});

const TILE_PADDING = 6;

interface SampleTileProps {
  /**
   * Only its `lineBox` and `text` are drawn, so a style's window doesn't show on the tile.
   */
  sample: ResolvedCaptionStyle;
  label: string;
  selected: boolean;
  onPress(): void;
  backgroundColor?: string;
  testID: string;
  /** Content over the sample. */
  children?: ReactNode;
}

/** A selectable square that shows "Aa" in a caption style. */
export function SampleTile({ sample, selected, backgroundColor, ...tile }: SampleTileProps) {
  // Border and padding add up to 8 in both states: 2 + 6 when selected, and hairline + 6 + (2 -
  // hairline) when not.
  const padding = TILE_PADDING + (selected ? 0 : TILE_BORDER_REST_PADDING);
  return (
    <CoreInteractive
      {...menuChoiceProps(selected)}
      accessibilityLabel={tile.label}
      onPress={tile.onPress}
      style={[styles.tile, selectableTileBorderStyle(selected, useTheme()), { padding, backgroundColor }]}
      testID={tile.testID}
    >
      <View aria-hidden style={[styles.box, sample.lineBox]}>
        <Text allowFontScaling={false} style={sample.text}>
          Aa
        </Text>
      </View>
      {tile.children}
    </CoreInteractive>
  );
}

const styles = StyleSheet.create({
  tile: { width: 64, height: 64, borderRadius: 8, overflow: 'hidden' },
  box: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: 4 },
});

import { StyleSheet, View } from 'react-native';
import { CoreInteractive, commonColors, RemoteImage, useTheme } from '#app/components';
import { type EmoteImageOptions, type LegendaryTier, makeEmoteURL, rarityBorderColor } from '#app/emotes';

export const TILE_GAP = 6;
const TILES_PER_ROW = 5;
const COLLECTIBLE_TILE_SIZE = 50;
const ART_SHARE = 0.72;

export const collectibleTileSizeFor = (width: number): number =>
  width > 0 ? Math.floor((width - (TILES_PER_ROW - 1) * TILE_GAP) / TILES_PER_ROW) : COLLECTIBLE_TILE_SIZE;

const styles = StyleSheet.create({
  cell: { borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  silhouette: { tintColor: commonColors.black },
  faint: { opacity: 0.25 },
});

interface CollectibleEmoteTileProps {
  emoteId: string;
  token: string;
  tier: LegendaryTier;
  state: 'owned' | 'mystery';
  render: EmoteImageOptions;
  size: number;
  accessibilityHint?: string;
  onPress?(): void;
}

/** An owned emote in a border of its rarity's colour, or the silhouette of one that is still to be found. */
export function CollectibleEmoteTile(props: CollectibleEmoteTileProps) {
  const { emoteId, token, tier, state, render, size, accessibilityHint, onPress } = props;
  const { colors, name: themeName } = useTheme();
  const isOwned = state === 'owned';
  const cell = [
    styles.cell,
    { width: size, height: size, backgroundColor: colors.backgroundAlt2 },
    isOwned && { borderWidth: 1, borderColor: rarityBorderColor(tier) },
  ];
  const art = (
    <RemoteImage
      source={{ uri: makeEmoteURL(emoteId, { ...render, scale: 3, ...(!isOwned && { animated: false }) }) }}
      resizeMode="contain"
      fadeDuration={0}
      style={[
        { width: size * ART_SHARE, height: size * ART_SHARE },
        // On a dark cell a faint silhouette would vanish.
        !isOwned && [styles.silhouette, themeName === 'light' && styles.faint],
      ]}
      aria-hidden
    />
  );
  const named = { accessibilityLabel: token, accessibilityHint, testID: `collectible-tile-${emoteId}` };
  return onPress ? (
    <CoreInteractive {...named} onPress={onPress} style={({ pressed }) => [cell, pressed && styles.pressed]}>
      {art}
    </CoreInteractive>
  ) : (
    <View {...named} accessible accessibilityRole="image" style={cell}>
      {art}
    </View>
  );
}

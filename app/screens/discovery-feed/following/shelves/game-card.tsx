import { memo, useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { PixelRatio, StyleSheet, View } from 'react-native';
import {
  ChannelStatusIndicator,
  CoreImage,
  CoreInteractive,
  CoreText,
  formatCompactNumber,
  useTheme,
} from '#app/components';
import { BOX_ART_ASPECT, boxArtUrl } from '#app/screens/shared/media-cards';
import { LatencyNode } from '#app/telemetry';
import { type SectionImpressions, useFollowingFirstViewportGate } from '../impressions';
import { CATEGORY_A11Y_LABEL, formatViewers, useFollowingCardTracking } from '../rows';
import type { FollowingCategory } from './fragments';

export const CARD_GAP = 16;

interface GameCardProps {
  game: FollowingCategory;
  width: number;
  itemPosition: number;
  /** Whether the shelf has been scrolled far enough to show this card. */
  isReached: boolean;
  gatesAppLoad: boolean;
  impressions: SectionImpressions;
  onOpenCategory(slug: string): void;
}

export const GameCard = memo(function GameCard(props: GameCardProps) {
  const { game, width, itemPosition, isReached, gatesAppLoad, impressions } = props;
  const intl = useIntl();
  const { colors } = useTheme();
  const id = `category-${game.id}`;
  const categoryName = game.displayName ?? '';
  const viewers = game.viewersCount ?? 0;
  const { trackDisplay, trackClick } = useFollowingCardTracking('followed_categories', {
    content: 'game',
    itemPosition,
    gameID: game.id,
    category: categoryName,
    itemViewCount: viewers,
  });

  const [isSettled, setSettled] = useState(false);
  const gating = useFollowingFirstViewportGate({
    id,
    inset: 0,
    inFirstPass: gatesAppLoad && isReached,
    hasContent: true,
    settled: isSettled,
  });
  const settle = gating ? () => setSettled(true) : undefined;

  // The tab tracks only the vertical axis, so a card registers once it has come into the shelf's view.
  const height = width / BOX_ART_ASPECT;
  useEffect(() => {
    if (!isReached) return;
    impressions.registerRow(id, { nativeEvent: { layout: { y: 0, height } } }, trackDisplay);
    return () => impressions.unregisterRow(id);
  }, [isReached, impressions, id, height, trackDisplay]);

  function open(): void {
    trackClick('box_art');
    if (game.slug) props.onOpenCategory(game.slug);
  }

  return (
    <CoreInteractive
      onPress={open}
      accessibilityLabel={intl.formatMessage(CATEGORY_A11Y_LABEL, { categoryName })}
      labelReplacesText
      accessibilityHint={formatViewers(intl, viewers)}
      style={({ pressed }) => [styles.card, { width }, pressed && styles.pressed]}
      testID={`following-category-${game.slug}`}
    >
      {gating && <LatencyNode name="FollowingCategoryBoxArt" ready={isSettled} />}
      <CoreImage
        src={boxArtUrl(game.boxArtURL, width, PixelRatio.get())}
        alt=""
        onLoad={settle}
        onError={settle}
        style={[styles.boxArt, { width, height, backgroundColor: colors.backgroundElevation1 }]}
      />
      <CoreText bold numberOfLines={1}>
        {categoryName}
      </CoreText>
      <View style={styles.live}>
        <ChannelStatusIndicator />
        <CoreText type="caption" muted>
          {formatCompactNumber(intl, viewers)}
        </CoreText>
      </View>
    </CoreInteractive>
  );
});

const styles = StyleSheet.create({
  card: { marginEnd: CARD_GAP },
  pressed: { opacity: 0.7 },
  boxArt: { borderRadius: 4, marginBottom: 8 },
  live: { flexDirection: 'row', alignItems: 'baseline', gap: 4, marginTop: 2 },
});

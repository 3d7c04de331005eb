/*
 * Draws one recap card as a small stack: two sheets peeking out behind a face that holds the
 * picture, the video, and the creator's name and clip count. It keeps no state; the row decides
 * the size, the slope and whether there is a preview. The layers rely on their order in the tree,
 * because later siblings paint over earlier ones.
 */
import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, View } from 'react-native';
import {
  Avatar,
  CoreImage,
  CoreText,
  commonColors,
  defineMessages,
  GradientScrim,
  type GradientStops,
  Pill,
} from '#app/components';
import { StreamThumbnailPlaceholder } from '../../cards';
import {
  CARD_CORNER_RADIUS,
  CARD_SHADOW_ALPHA,
  CARD_SHADOW_OFFSET_Y_IOS,
  CARD_SHADOW_RADIUS_IOS,
  CREATOR_AVATAR_SIZE,
  CREATOR_INFO_PADDING,
  CREATOR_NAME_GAP,
  GRADIENT_END_ALPHA,
  GRADIENT_HEIGHT,
  GRADIENT_MID_ALPHA,
  GRADIENT_MID_STOP,
  type RecapCard,
  type RecapSlope,
  STACK_BACK_INSET,
  STACK_FRONT_INSET,
  STACK_FRONT_OFFSET,
  STACK_SHEET_HEIGHT,
  STACK_TOP_PADDING,
  stackSheetInsets,
} from '../../model';
import { formatRecapClipCount } from './texts';

const messages = defineMessages({ pill: { id: 'RecapStoryCard.pill', defaultMessage: 'Recap' } });

/**
 * Pairs of position and opacity, from clear at 0 to the strongest at 1. Both scrims share them,
 * one at the top behind the pill and one behind the creator's details.
 */
const SCRIM: GradientStops = [
  [0, 0],
  [GRADIENT_MID_STOP, GRADIENT_MID_ALPHA],
  [1, GRADIENT_END_ALPHA],
];

interface RecapStoryCardProps {
  card: RecapCard;
  width: number;
  /**
   * The height of the face alone. The cell adds `STACK_TOP_PADDING` above it, and `recapRowHeight`
   * counts that padding for each line.
   */
  height: number;
  /**
   * Passed to `stackSheetInsets`, which places both sheets, so the two follow the same slope.
   */
  slope: RecapSlope;
  /** The video, while this card plays. */
  preview: ReactNode;
  onPress(): void;
}

/**
 * The thumbnail stays mounted beneath the preview, so there is a picture before the video starts
 * and again when the turn moves on. The scrims, pill and text come after the preview in order to
 * stay readable over a moving video.
 */
export function RecapStoryCard({ card, width, height, slope, preview, onPress }: RecapStoryCardProps) {
  const intl = useIntl();
  return (
    <Pressable
      onPress={onPress}
      accessibilityRole="button"
      style={[styles.cell, { width }]}
      testID="recap-story-card"
    >
      <View style={[styles.sheet, styles.back, stackSheetInsets(slope, STACK_BACK_INSET)]} />
      <View style={[styles.sheet, styles.front, stackSheetInsets(slope, STACK_FRONT_INSET)]} />
      <View style={[styles.face, { height }]}>
        <View style={styles.clip}>
          {card.thumbnailUrl ? (
            <CoreImage src={card.thumbnailUrl} alt="" style={styles.cover} />
          ) : (
            <StreamThumbnailPlaceholder />
          )}
          {preview}
          <GradientScrim edge="top" height={GRADIENT_HEIGHT} stops={SCRIM} />
          <GradientScrim height={GRADIENT_HEIGHT} stops={SCRIM} />
          <View style={styles.pill}>
            <Pill label={intl.formatMessage(messages.pill)} />
          </View>
          <View style={styles.info}>
            <View style={styles.creator}>
              <Avatar
                size={CREATOR_AVATAR_SIZE}
                alt=""
                userLogin={card.creatorLogin}
                src={card.creatorAvatarUrl}
              />
              <View style={styles.name}>
                <CoreText color="overlay" bold numberOfLines={1}>
                  {card.creatorDisplayName}
                </CoreText>
              </View>
            </View>
            <CoreText type="caption" color="overlay" numberOfLines={2}>
              {formatRecapClipCount(intl, card.clipCount, card.latestClipAtMs)}
            </CoreText>
          </View>
        </View>
      </View>
    </Pressable>
  );
}

/**
 * The sheets are absolute and add nothing to the cell's height, which is the top padding plus the
 * face. The shadow belongs to `face` and the cutting of corners to `clip` inside it, so `overflow:
 * 'hidden'` is set on a different view from the shadow. In `clip`, the cover and the pill are out
 * of the flow, and `flex-end` puts the creator's details at the bottom. `flexShrink` on `name`
 * lets a long name be cut short; React Native doesn't shrink views by default.
 */
const styles = StyleSheet.create({
  cell: { paddingTop: STACK_TOP_PADDING },
  sheet: { position: 'absolute', height: STACK_SHEET_HEIGHT, borderRadius: CARD_CORNER_RADIUS },
  back: { top: 0, backgroundColor: commonColors.hintedGrey6 },
  front: { top: STACK_FRONT_OFFSET, backgroundColor: commonColors.hintedGrey7 },
  face: {
    borderRadius: CARD_CORNER_RADIUS,
    backgroundColor: commonColors.hintedGrey2,
    boxShadow: `0 ${CARD_SHADOW_OFFSET_Y_IOS}px ${CARD_SHADOW_RADIUS_IOS}px rgba(0, 0, 0, ${CARD_SHADOW_ALPHA})`,
  },
  clip: { flex: 1, justifyContent: 'flex-end', borderRadius: CARD_CORNER_RADIUS, overflow: 'hidden' },
  cover: { position: 'absolute', width: '100%', height: '100%' },
  pill: { position: 'absolute', top: 8, end: 8 },
  info: { padding: CREATOR_INFO_PADDING },
  creator: { flexDirection: 'row', alignItems: 'center', gap: CREATOR_NAME_GAP },
  name: { flexShrink: 1 },
});

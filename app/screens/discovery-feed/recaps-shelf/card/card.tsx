/*
 * Renders one card of the recaps shelf: two sheets that peek out above a pressable face, which
 * carries the thumbnail, a scrim, the creator, the title and the time. The outer component handles
 * presses, while a memoised inner one holds the content and redraws when the item, time or variant
 * changes. The thumbnail hook decides which picture is tried and whether the placeholder takes its
 * place. The Edit pill is a sibling of the face and not its child, so each handles its own
 * presses.
 */
import { memo } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import {
  Avatar,
  CoreImage,
  CoreText,
  clipThumbnailOrientation,
  commonColors,
  defineMessages,
  GradientScrim,
  type GradientStops,
  IconEdit,
} from '#app/components';
import { StreamThumbnailPlaceholder } from '../../cards';
import type { RecapsShelfItem } from '../data';
import { RecapsShelfCardBottomBlur } from './bottom-blur';
import { CARD_CORNER_RADIUS, CARD_HEIGHT, CARD_TOP_RESERVE, CARD_WIDTH } from './metrics';
import { formatRecapsShelfPostedAt, formatRecapsShelfStreamedAt } from './time';
import { useRecapsShelfCardThumbnail } from './use-thumbnail';

const messages = defineMessages({
  edit: { id: 'RecapsShelfCard.edit', defaultMessage: 'Edit' },
  editLabel: { id: 'RecapsShelfCard.editLabel', defaultMessage: 'Edit your recap' },
});

/**
 * Stops for the scrim that is half as high as the card. The keys also define which variants the
 * card accepts; `profile` ends at 0.8 where `default` ends at 0.5.
 */
const SCRIMS: Record<'default' | 'profile', GradientStops> = {
  default: [
    [0, 0],
    [1, 0.5],
  ],
  profile: [
    [0, 0],
    [0.43, 0.4],
    [1, 0.8],
  ],
};
/**
 * The width of a 16:9 picture at the card's height: 177 * 16 / 9 is about 314.7. The poster then
 * starts at (118 - 314.7) / 2, about -98.3, which centres it and leaves the clip to cut off both
 * sides.
 */
const FALLBACK_POSTER_WIDTH = (CARD_HEIGHT * 16) / 9;
/**
 * About 8.4. The poster is taller than the card by twice this and is anchored at the bottom, so
 * its centre rises by exactly this much.
 */
const FALLBACK_POSTER_RISE = CARD_HEIGHT * 0.0475;
/**
 * Shared by all the card's texts. Props that differ, such as the title's two lines, must come
 * after the spread to win over it.
 */
const CAPTION = { type: 'caption', color: 'overlay', overMediaShadow: true, numberOfLines: 1 } as const;

function Thumbnail({ item, testID }: { item: RecapsShelfItem; testID: string }) {
  const { src, failed, settled, imageKey, onLoad, onError } = useRecapsShelfCardThumbnail(item);
  // An item without a thumbnail has no `src`, and one whose candidates have all failed still has
  // the last, so both need a check.
  if (!src || failed) return <StreamThumbnailPlaceholder testID={`${testID}-placeholder`} />;
  // Decided from the URL alone, before the picture has loaded. A landscape picture gets the wide
  // centred frame; any other fills the face.
  const frame = clipThumbnailOrientation(src) === 'landscape' ? styles.poster : styles.fill;
  // The key changes with each candidate, so the next one mounts a new image. The blur waits until
  // the picture has settled, as a candidate that is still loading may yet be replaced.
  return (
    <>
      <CoreImage key={imageKey} src={src} alt="" onLoad={onLoad} onError={onError} style={frame} />
      {settled && <RecapsShelfCardBottomBlur thumbnailUrl={src} testID={`${testID}-blur`} />}
    </>
  );
}

interface RecapsShelfCardProps {
  item: RecapsShelfItem;
  /**
   * The moment that the card's age is counted from. A new value redraws the memoised face, so
   * cards should get a steady one and not the current time at each render.
   */
  nowMs: number;
  variant?: keyof typeof SCRIMS;
  onPress(): void;
  /** Called when the Edit pill is pressed. Without this callback there is no pill. */
  onEdit?(): void;
  /**
   * Also the stem for the IDs of the pill, the placeholder and the blur, which add `-edit`,
   * `-placeholder` and `-blur`.
   */
  testID: string;
}

/**
 * Everything is required here, because the card fills in the default variant before it renders the
 * face.
 */
type CardFaceProps = Required<Pick<RecapsShelfCardProps, 'item' | 'nowMs' | 'variant' | 'testID'>>;

/** Memoised, because the shelf re-renders whenever a theatre opens over the feed. */
const CardFace = memo(function CardFace({ item, nowMs, variant, testID }: CardFaceProps) {
  const intl = useIntl();
  // A story tells when it was posted, both kinds of recap when they were streamed. Either
  // formatter gives null for an unknown time, and the line is then left out.
  const formatTime = item.kind === 'story' ? formatRecapsShelfPostedAt : formatRecapsShelfStreamedAt;
  const time = formatTime(intl, item.atMs, nowMs);
  return (
    <>
      <Thumbnail item={item} testID={testID} />
      <GradientScrim height={CARD_HEIGHT / 2} stops={SCRIMS[variant]} />
      <View style={styles.texts}>
        {item.creatorDisplayName !== null && (
          <View style={styles.creator}>
            <Avatar size={24} alt="" userLogin={item.creatorLogin ?? undefined} src={item.creatorAvatarUrl} />
            <View style={styles.name}>
              <CoreText {...CAPTION} bold>
                {item.creatorDisplayName}
              </CoreText>
            </View>
          </View>
        )}
        {item.title !== '' && (
          <CoreText {...CAPTION} numberOfLines={2}>
            {item.title}
          </CoreText>
        )}
        {time && (
          <CoreText {...CAPTION} adjustsFontSizeToFit minimumFontScale={0.8}>
            <Text style={styles.time}>{time}</Text>
          </CoreText>
        )}
      </View>
    </>
  );
});

/**
 * The callbacks stay out of the memoised face, so a caller may pass new functions at each render
 * without redrawing the content. Pressing just adds a dark layer over it.
 */
export function RecapsShelfCard({
  item,
  nowMs,
  variant = 'default',
  onPress,
  onEdit,
  testID,
}: RecapsShelfCardProps) {
  const intl = useIntl();
  return (
    <View style={styles.card}>
      <View style={[styles.sheet, styles.outerSheet]} />
      <View style={[styles.sheet, styles.innerSheet]} />
      <Pressable onPress={onPress} accessibilityRole="button" style={styles.face} testID={testID}>
        {({ pressed }) => (
          <View style={styles.clip}>
            <CardFace item={item} nowMs={nowMs} variant={variant} testID={testID} />
            {pressed && <View style={[styles.fill, styles.pressed]} />}
          </View>
        )}
      </Pressable>
      {onEdit && (
        <Pressable
          onPress={onEdit}
          accessibilityRole="button"
          accessibilityLabel={intl.formatMessage(messages.editLabel)}
          hitSlop={10}
          style={({ pressed }) => [styles.edit, pressed && styles.editPressed]}
          testID={`${testID}-edit`}
        >
          <IconEdit size={16} fillColor={commonColors.white} />
          <CoreText {...CAPTION} bold>
            {intl.formatMessage(messages.edit)}
          </CoreText>
        </Pressable>
      )}
    </View>
  );
}

/**
 * The sheets start at 0 and 5 and the face at 10, so each sheet shows a strip 5 high and the face
 * covers the rest of it. The order in the markup matters: what comes later is painted on top.
 */
const styles = StyleSheet.create({
  card: { width: CARD_WIDTH, paddingTop: CARD_TOP_RESERVE },
  sheet: { position: 'absolute', height: 24, borderRadius: CARD_CORNER_RADIUS },
  outerSheet: { top: 0, left: 10, right: 10, backgroundColor: commonColors.hintedGrey6 },
  innerSheet: { top: 5, left: 5, right: 5, backgroundColor: commonColors.hintedGrey7 },
  face: {
    height: CARD_HEIGHT,
    borderRadius: CARD_CORNER_RADIUS,
    backgroundColor: commonColors.hintedGrey4,
    boxShadow: '0 6px 8px rgba(0, 0, 0, 0.22)',
  },
  clip: { flex: 1, justifyContent: 'flex-end', borderRadius: CARD_CORNER_RADIUS, overflow: 'hidden' },
  fill: { position: 'absolute', width: '100%', height: '100%' },
  // Raises a landscape thumbnail a little, so that its middle stays clear of the texts.
  poster: {
    position: 'absolute',
    bottom: 0,
    start: (CARD_WIDTH - FALLBACK_POSTER_WIDTH) / 2,
    width: FALLBACK_POSTER_WIDTH,
    height: CARD_HEIGHT + 2 * FALLBACK_POSTER_RISE,
  },
  pressed: { backgroundColor: 'rgba(0, 0, 0, 0.3)' },
  texts: { paddingHorizontal: 8, paddingBottom: 6, gap: 2 },
  creator: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: { flexShrink: 1 },
  // Smaller than a caption, so that "Streamed Yesterday" fits on one line.
  time: { fontSize: 10.5 },
  edit: {
    position: 'absolute',
    top: CARD_TOP_RESERVE + 4,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 999,
    backgroundColor: commonColors.opacBlack8,
  },
  editPressed: { opacity: 0.8 },
});

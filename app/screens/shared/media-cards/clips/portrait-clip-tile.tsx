/*
 * Draws one clip as a pressable portrait tile in the size that its parent passes in. The portrait
 * cut is preferred, and the landscape thumbnail or its generic replacement steps in without one.
 * That choice also decides the resize mode and whether a blurred background is drawn. The layers
 * are stacked in render order: background, picture, scrim, then badge and text.
 */
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import {
  ClipBlurredBackground,
  CoreImage,
  CoreText,
  commonColors,
  defineMessages,
  formatCompactNumber,
  IconPlay,
  IconStar,
  SVG_FILL,
  spacing,
  useSvgId,
  useTheme,
} from '#app/components';
import { type ClipCard, clipLandscapeThumbnailURL, portraitThumbnailURL } from './clip-card';

const ICON_SIZE = 14;

const messages = defineMessages({
  // Clips that the channel has picked.
  featured: { id: 'ClipTile.featured', defaultMessage: 'Featured' },
  views: { id: 'ClipTile.views', defaultMessage: '{count, plural, one {# view} other {# views}}' },
});

/** Darkens the bottom of a tile, so that its text can be read on any thumbnail. */
function Scrim() {
  // The rectangle's fill finds the gradient through this id, so both have to use the same value.
  const id = useSvgId('clip-scrim');
  return (
    <Svg {...SVG_FILL} style={StyleSheet.absoluteFill}>
      <Defs>
        <LinearGradient id={id} x1={0} y1={0} x2={0} y2={1}>
          <Stop offset={0.55} stopColor={commonColors.black} stopOpacity={0} />
          <Stop offset={1} stopColor={commonColors.black} stopOpacity={0.85} />
        </LinearGradient>
      </Defs>
      <Rect width="100%" height="100%" fill={`url(#${id})`} />
    </Svg>
  );
}

/**
 * The image fills whatever width and height are given, so the caller has to keep the portrait
 * ratio.
 */
interface PortraitClipTileProps {
  clip: ClipCard;
  width: number;
  height: number;
  onPress(): void;
  testID?: string;
}

/** A clip's thumbnail with its title and views. A clip without a portrait cut is letterboxed over a blurred copy. */
export function PortraitClipTile({
  clip,
  width,
  height,
  onPress,
  testID = `clip-tile-${clip.id}`,
}: PortraitClipTileProps) {
  const intl = useIntl();
  const { colors } = useTheme();
  // Undefined when no asset qualifies, which switches the picture from "cover" to "contain" and
  // adds the blurred layer behind it.
  const portrait = portraitThumbnailURL(clip);
  const thumbnail = portrait ?? clipLandscapeThumbnailURL(clip.thumbnailURL);
  // An unknown view count is shown as 0, both on the tile and in the hint.
  const count = clip.viewCount ?? 0;
  // Holds the label itself or a falsy value, so one check further down both decides on the badge
  // and supplies its text.
  const featured = clip.isFeatured && intl.formatMessage(messages.featured);
  // A missing broadcaster name is filtered out before joining, so the hint then has only the
  // views, without a leading comma.
  const hint = [clip.broadcaster?.displayName, intl.formatMessage(messages.views, { count })];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityHint={hint.filter(Boolean).join(', ')}
      onPress={onPress}
      style={[styles.tile, { width, height, backgroundColor: colors.backgroundElevation1 }]}
      testID={testID}
    >
      {!portrait && <ClipBlurredBackground thumbnailURL={thumbnail} />}
      <CoreImage src={thumbnail} alt="" resizeMode={portrait ? 'cover' : 'contain'} style={styles.image} />
      <Scrim />
      {featured && (
        <View style={[styles.badge, { backgroundColor: colors.backgroundOverlay }]}>
          <IconStar size={ICON_SIZE} fillColor={commonColors.white} />
          <View style={styles.badgeText}>
            <CoreText type="caption" bold color="overlay" numberOfLines={1}>
              {featured}
            </CoreText>
          </View>
        </View>
      )}
      <View style={styles.metadata}>
        <CoreText type="caption" bold color="overlay" numberOfLines={2}>
          {clip.title}
        </CoreText>
        <View style={styles.views}>
          <IconPlay size={ICON_SIZE} fillColor={commonColors.white} />
          <CoreText type="caption" color="overlay">
            {formatCompactNumber(intl, count)}
          </CoreText>
        </View>
      </View>
    </Pressable>
  );
}

/**
 * The badge grows with its text up to 90% of the tile. The text may shrink, so a long translation
 * is cut off on one line while the star keeps its size.
 */
const styles = StyleSheet.create({
  tile: { overflow: 'hidden' },
  image: { width: '100%', height: '100%' },
  badge: {
    position: 'absolute',
    top: spacing.s0050,
    start: spacing.s0050,
    maxWidth: '90%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: spacing.s0050,
    paddingVertical: 2,
    borderRadius: 4,
  },
  badgeText: { flexShrink: 1 },
  metadata: { position: 'absolute', bottom: 0, width: '100%', gap: 2, padding: spacing.s0100 },
  views: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050 },
});

import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  defineMessages,
  spacing,
  useLivePicture,
  useTheme,
} from '#app/components';
import { type ChannelProfileHeroItem, isLiveHeroItem } from '../data';
import { Thumbnail } from './thumbnail';
import { videoFactsOf } from './video-facts';

const messages = defineMessages({
  // On air now.
  live: { id: 'd2vRo8', defaultMessage: 'Live' },
  trailer: { id: '41GTjw', defaultMessage: "{displayName}''s Channel Trailer" },
});

function titleOf({ formatMessage }: IntlShape, item: ChannelProfileHeroItem, displayName: string): string {
  if (isLiveHeroItem(item)) return item.stream.game?.displayName ?? formatMessage(messages.live);
  return item.kind === 'trailer'
    ? formatMessage(messages.trailer, { displayName })
    : (item.video.videoTitle ?? '');
}

interface HeroCardProps {
  item: ChannelProfileHeroItem;
  displayName: string;
  large: boolean;
  /** Shares a row with another card. */
  compact?: boolean;
  onPress(): void;
}

export function ChannelProfileHomeHeroCard({
  item,
  displayName,
  large,
  compact = false,
  onPress,
}: HeroCardProps) {
  const intl = useIntl();
  const isLight = useTheme().appearance === 'light';
  const title = titleOf(intl, item, displayName);
  const video = isLiveHeroItem(item) ? null : item.video;
  const livePicture = useLivePicture(isLiveHeroItem(item) ? item.stream.previewImageURL : null);
  const image = video ? video.previewThumbnailURL : livePicture;
  const facts = video && videoFactsOf(intl, video);
  const size = compact ? styles.compactImage : large ? styles.largeImage : styles.smallImage;
  return (
    <CoreInteractive
      onPress={onPress}
      accessibilityLabel={title}
      labelReplacesText
      style={compact ? styles.cell : styles.inset}
      testID={`channel-profile-home-hero-${item.kind}`}
    >
      {!!image && <Thumbnail src={image} lengthSeconds={video?.lengthSeconds} size={size} />}
      <View style={styles.metadata}>
        <CoreText bold>{title}</CoreText>
        {!!facts && <CoreText colorOverride={isLight ? 'textAlt2' : 'hintedGrey9'}>{facts}</CoreText>}
      </View>
    </CoreInteractive>
  );
}

interface HeroGridProps {
  items: readonly ChannelProfileHeroItem[];
  displayName: string;
  onPress(item: ChannelProfileHeroItem): void;
}

/** A row of two compact cards. A lone card takes half of it. */
export function ChannelProfileHomeHeroGrid({ items, displayName, onPress }: HeroGridProps) {
  if (items.length === 0) return null;
  return (
    <View style={[styles.grid, styles.inset]}>
      {items.map((item) => (
        <ChannelProfileHomeHeroCard
          key={`${item.kind}-${isLiveHeroItem(item) ? item.stream.id : item.video.id}`}
          item={item}
          displayName={displayName}
          large={false}
          compact
          onPress={() => onPress(item)}
        />
      ))}
      {items.length === 1 && <View style={styles.cell} />}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.s0100, marginTop: spacing.s0100 },
  cell: { flex: 1, minWidth: 0 },
  inset: { paddingHorizontal: spacing.s0200 },
  metadata: { gap: 4, paddingVertical: 8 },
  compactImage: { aspectRatio: 16 / 9 },
  largeImage: { height: 196 },
  smallImage: { height: 120 },
});

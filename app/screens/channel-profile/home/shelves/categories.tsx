import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreImage,
  CoreInteractive,
  CoreText,
  defineMessages,
  radii,
  spacing,
  useTheme,
} from '#app/components';
import { hostNavigation } from '#app/host';
import type { ChannelProfileHomeData } from '../data';
import { useChannelProfileHomeTracking } from '../visibility';
import { RowShelf, type ShelfProps } from './shelf';

const messages = defineMessages({
  title: { id: 'ProfileHome.categories', defaultMessage: 'Recently streamed categories' },
});

export function CategoryShelf({
  data: { games },
  registerShelf,
}: ShelfProps & { data: ChannelProfileHomeData }) {
  const { formatMessage } = useIntl();
  const backgroundColor = useTheme().colors.backgroundAlt;
  const { trackClick } = useChannelProfileHomeTracking();
  if (games.length === 0) return null;

  function open(slug: string | null | undefined): void {
    trackClick('category_cell');
    if (slug) hostNavigation.openCategory(slug);
  }

  return (
    <RowShelf itemName="category_shelf" registerShelf={registerShelf} title={formatMessage(messages.title)}>
      {games.map(({ id, slug, displayName, boxArtURL }) => (
        <CoreInteractive
          key={id}
          onPress={() => open(slug)}
          style={styles.card}
          testID={`channel-profile-home-category-${id}`}
        >
          <View style={[styles.boxArt, { backgroundColor }]}>
            {!!boxArtURL && <CoreImage src={boxArtURL} alt="" style={StyleSheet.absoluteFill} />}
          </View>
          <CoreText type="caption" bold numberOfLines={2}>
            {displayName}
          </CoreText>
        </CoreInteractive>
      ))}
    </RowShelf>
  );
}

const styles = StyleSheet.create({
  card: { width: 96, gap: spacing.s0050 },
  boxArt: { aspectRatio: 3 / 4, borderRadius: radii.small, overflow: 'hidden' },
});

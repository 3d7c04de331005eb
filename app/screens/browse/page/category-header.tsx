import { useIntl } from 'react-intl';
import { PixelRatio, StyleSheet, View } from 'react-native';
import {
  CoreImage,
  CoreText,
  defineMessages,
  formatCompactNumber,
  IconController,
  shortCount,
  spacing,
  UserGeneratedTag,
  useTheme,
} from '#app/components';
import { BOX_ART_ASPECT, boxArtUrl } from '#app/screens/shared/media-cards';
import type { CategoryGame } from '../category';

const BOX_ART_WIDTH = 72;

const messages = defineMessages({
  viewers: {
    id: 'CategoryHeader.viewers',
    defaultMessage: '{count, plural, one {{short} viewer} other {{short} viewers}}',
  },
  followers: {
    id: 'CategoryHeader.followers',
    defaultMessage: '{count, plural, one {{short} follower} other {{short} followers}}',
  },
});

interface CategoryHeaderProps {
  game?: CategoryGame;
  onTagPress(tag: string): void;
}

export function CategoryHeader({ game, onTagPress }: CategoryHeaderProps) {
  if (game) return <LoadedCategoryHeader game={game} onTagPress={onTagPress} />;
  return (
    <View style={styles.row} testID="category-header-loading">
      <BoxArt />
    </View>
  );
}

function LoadedCategoryHeader({ game, onTagPress }: Required<CategoryHeaderProps>) {
  const intl = useIntl();
  const counts = (
    [
      [messages.viewers, game.viewersCount],
      [messages.followers, game.followersCount],
    ] as const
  ).flatMap(([message, count]) =>
    typeof count === 'number'
      ? intl.formatMessage(message, { count: shortCount(count), short: formatCompactNumber(intl, count) })
      : [],
  );
  return (
    <View style={styles.row} testID="category-header">
      <BoxArt uri={boxArtUrl(game.boxArtURL, BOX_ART_WIDTH, PixelRatio.get())} />
      <View style={styles.texts}>
        <CoreText type="heading" bold numberOfLines={2} accessibilityRole="header">
          {game.displayName ?? game.name}
        </CoreText>
        <CoreText color="alt-2">{counts.join(' · ')}</CoreText>
        <View style={styles.tags}>
          {game.tags?.map(
            ({ id, localizedName, tagName }) =>
              !!localizedName && (
                <UserGeneratedTag
                  key={id}
                  label={localizedName}
                  onPress={() => onTagPress(tagName || localizedName)}
                  testID={`category-header-tag-${id}`}
                />
              ),
          )}
        </View>
      </View>
    </View>
  );
}

function BoxArt({ uri }: { uri?: string }) {
  const { colors } = useTheme();
  return (
    <View
      aria-hidden
      style={[styles.boxArt, { backgroundColor: colors.backgroundAlt2 }]}
      testID="category-header-box-art"
    >
      <IconController size={24} fillColor="textAlt2" />
      {uri && <CoreImage src={uri} alt="" style={StyleSheet.absoluteFill} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.s0200, padding: spacing.s0200 },
  texts: { flex: 1, justifyContent: 'center', gap: spacing.s0050 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s0050 },
  boxArt: {
    width: BOX_ART_WIDTH,
    height: BOX_ART_WIDTH / BOX_ART_ASPECT,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 4,
    overflow: 'hidden',
  },
});

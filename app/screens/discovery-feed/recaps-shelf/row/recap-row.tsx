/*
 * Draws the recap row of the feed: a heading, the story cards in lines, and a divider. One `turn`
 * counter picks which card with a video gets the preview, and a preview that ends or fails
 * advances it. A second counter holds the failures since a video last played to its end, and stops
 * the rotation once it reaches the number of playable cards. Card sizes come from the metrics
 * functions, so the lines built here must hold as many cards as those functions assume.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, IconClip, useTheme } from '#app/components';
import { useRepeat } from '#app/platform';
import { useCardLayout, useIsCardObstructed } from '../../card-kit';
import { type FeedContainerProps, useFeedServices, useFeedVisible } from '../../context';
import {
  useFeedAutoplayDisabled,
  useFeedRowRole,
  useFirstMountLatch,
  useRowAccessibilityTarget,
} from '../../focus';
import {
  chunkRecapRows,
  DIVIDER_HEIGHT,
  DIVIDER_VERTICAL_SPACING,
  DIVIDER_WIDTH,
  type FeedNodeOf,
  GRID_COLUMN_GAP,
  GRID_HORIZONTAL_PADDING,
  GRID_ROW_GAP,
  HEADER_ICON_GAP,
  HEADER_ICON_SIZE,
  recapSlopeFor,
} from '../../model';
import { useShownRecapCards } from '../../store';
import { recapCardSize, recapHeadingHeight } from './metrics';
import { RecapPreview, type RecapPreviewProps } from './preview';
import { RecapStoryCard } from './story-card';

const messages = defineMessages({
  heading: { id: 'RecapRow.heading', defaultMessage: 'While you were away' },
});

/** A separate component, so that the row doesn't re-render when a theatre opens and hides the feed. */
const ShownPreview = (props: RecapPreviewProps) => useFeedVisible() && <RecapPreview {...props} />;

/** Up to four recap stories. While the row is active their previews take turns, so it needs one player. */
export function RecapRow({
  container: { index: rowIndex, feedTab },
}: FeedContainerProps<FeedNodeOf<'FeedRecap'>>) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const { tracking, navigation } = useFeedServices();
  const layout = useCardLayout();
  const cards = useShownRecapCards();
  const { width, height } = recapCardSize(cards.length, layout);
  // In a wide list all cards share one line, as `recapCardSize` assumes when it takes the count as
  // its number of columns. The position serves only as the React key of the line.
  const lines = layout.isBeside ? [{ position: 'top', cards }] : chunkRecapRows(cards);

  const { active, mountEligible } = useFeedRowRole(rowIndex, feedTab);
  const isReached = useFirstMountLatch(active, active, mountEligible);
  const isObstructed = useIsCardObstructed();
  // The autoplay hook stands first in this chain. Behind an `&&` it would be skipped in some
  // renders, which breaks React's order of hooks.
  const mayPlay = !useFeedAutoplayDisabled() && isReached && !isObstructed;
  const [turn, setTurn] = useState(0);
  const [failuresInARow, setFailuresInARow] = useState(0);
  // Cards without a video URL never get a turn, and don't count towards the failures needed to
  // stop.
  const playable = cards.filter(({ videoUrl }) => videoUrl);
  // A video that fails passes its turn on. Once all have failed, they wait for a while.
  const haveAllFailed = failuresInARow > 0 && failuresInARow >= playable.length;
  // Clearing the count makes `haveAllFailed` false again, so the card whose turn it now is gets
  // another try.
  useRepeat(haveAllFailed, () => setFailuresInARow(0));
  // With three playable cards, turn 4 gives 4 % 3 = 1, the second of them. With none, the
  // remainder is NaN and the lookup gives undefined, so nothing plays. The result is one of the
  // objects in `cards`, which is why the cards below can be compared by identity.
  const playing = mayPlay && !haveAllFailed ? playable[turn % playable.length] : undefined;

  // An ended video passes 0 and a failed one passes the count plus one. With three playable cards,
  // three failures in a row stop the rotation, while one video that plays to its end in between
  // starts the count afresh.
  function passTurn(failures: number): void {
    setFailuresInARow(failures);
    // `turn` is the value from the render that made the callback, so a preview that reports twice
    // before the next render still advances by one. The turn is also the preview's key: a lone
    // playable card stays the same card, but its video is mounted anew and starts over.
    setTurn(turn + 1);
  }

  return (
    <View testID="recap-row">
      <View
        ref={useRowAccessibilityTarget()}
        accessible
        tabIndex={-1}
        style={[styles.heading, { height: recapHeadingHeight(layout) }]}
      >
        <IconClip size={HEADER_ICON_SIZE} />
        <CoreText type="heading" numberOfLines={1}>
          {formatMessage(messages.heading)}
        </CoreText>
      </View>
      <View style={styles.grid}>
        {lines.map((line) => (
          <View key={line.position} style={[styles.line, layout.isBeside && styles.wideLine]}>
            {line.cards.map((card, column) => (
              <RecapStoryCard
                key={card.storyId}
                card={card}
                width={width}
                height={height}
                slope={recapSlopeFor(column, cards.length === 1)}
                preview={
                  card === playing &&
                  card.videoUrl && (
                    <ShownPreview
                      key={turn}
                      card={card}
                      url={card.videoUrl}
                      rowIndex={rowIndex}
                      onEnded={() => passTurn(0)}
                      onFailed={() => passTurn(failuresInARow + 1)}
                    />
                  )
                }
                onPress={() => {
                  tracking.trackRecapStoryCardClick(rowIndex, card);
                  // The story opens with the whole list and the card's place in it. `column`
                  // wouldn't do as that place, since it starts from 0 again in each line.
                  navigation.openRecapStory(cards, cards.indexOf(card));
                }}
              />
            ))}
          </View>
        ))}
      </View>
      <View style={[styles.divider, { backgroundColor: colors.borderBase }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HEADER_ICON_GAP,
    paddingHorizontal: GRID_HORIZONTAL_PADDING,
  },
  grid: { gap: GRID_ROW_GAP },
  line: { flexDirection: 'row', justifyContent: 'center', gap: GRID_COLUMN_GAP },
  // Under its heading: in a wide list, few cards fill a line.
  wideLine: { justifyContent: 'flex-start', paddingHorizontal: GRID_HORIZONTAL_PADDING },
  divider: {
    alignSelf: 'center',
    width: DIVIDER_WIDTH,
    height: DIVIDER_HEIGHT,
    marginVertical: DIVIDER_VERTICAL_SPACING,
  },
});

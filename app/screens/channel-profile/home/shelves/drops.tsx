/*
 * Draws the viewer's unclaimed drops as a row of cards under a heading with counts and a link. The
 * items arrive from useChannelProfileDrops already sorted and cut to length. A tap on a card or on
 * the link takes one path: it is tracked, the visit is noted in a ref, and the inventory opens.
 * That note makes the next return from the background fetch the drops again, since a reward may
 * have been claimed meanwhile.
 */
import { useApolloClient } from '@apollo/client/react';
import { useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { openDropsInventoryOrWeb } from '#app/community/drops';
import { CoreImage, CoreInteractive, CoreText, defineMessages, ProgressBar, useTheme } from '#app/components';
import { refetchMounted } from '#app/graphql';
import { useFactRead, useOnReturnFromBackground } from '#app/platform';
import { useChannelProfileHomeTracking } from '../visibility';
import { RowShelf, type ShelfProps } from './shelf';
import { type ChannelProfileDropItem, useChannelProfileDrops } from './use-drops';

/**
 * Both the width of a card and the height of its image, which makes the image square.
 */
const CARD_SIZE = 80;
const MAX_TITLE_LINES = 2;
const MAX_LINES = 3;

const messages = defineMessages({
  title: { id: 'ProfileHome.drops', defaultMessage: 'Your drops' },
  counts: {
    id: 'ProfileHome.dropCounts',
    defaultMessage: '{inProgress, number} in progress · {claimed, number} claimed',
  },
  inventory: { id: 'ProfileHome.dropsInventory', defaultMessage: 'Inventory' },
  claim: { id: 'ProfileHome.dropClaim', defaultMessage: 'Claim' },
});

/** A drop's title and subtitle. The subtitle gets the lines that the title leaves free. */
function DropLabels({ title, subtitle }: { title: string | null; subtitle: string | null }) {
  const isLight = useTheme().appearance === 'light';
  // Assumes one line until the title has been laid out, so the subtitle starts with two lines.
  const [measuredLines, setMeasuredLines] = useState(1);
  // The cap leaves the subtitle at least 3 - 2 = 1 line. It matters because React Native takes
  // numberOfLines of 0 as no limit. Without a title, the subtitle gets all three lines.
  const titleLines = title ? Math.min(measuredLines, MAX_TITLE_LINES) : 0;
  return (
    <View>
      {!!title && (
        <CoreText
          type="caption"
          bold
          numberOfLines={MAX_TITLE_LINES}
          onTextLayout={({ nativeEvent }) => setMeasuredLines(nativeEvent.lines.length)}
        >
          {title}
        </CoreText>
      )}
      {!!subtitle && (
        <CoreText
          type="caption"
          colorOverride={isLight ? 'textAlt2' : 'hintedGrey9'}
          numberOfLines={MAX_LINES - titleLines}
        >
          {subtitle}
        </CoreText>
      )}
    </View>
  );
}

/**
 * The item's progress is a fraction and the bar is given a percentage, so 0.5 becomes 50. A null
 * progress draws no bar, while 0 draws an empty one.
 */
function DropCard({ item, onPress }: { item: ChannelProfileDropItem; onPress(): void }) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  return (
    <CoreInteractive onPress={onPress} style={styles.card} testID={`channel-profile-home-drop-${item.id}`}>
      <View style={[styles.image, { backgroundColor: colors.backgroundAlt }]}>
        {item.imageURL && <CoreImage src={item.imageURL} alt="" style={StyleSheet.absoluteFill} />}
        {item.isClaimable && (
          <View style={[styles.badge, { backgroundColor: colors.fillBrand }]}>
            <CoreText type="caption" bold colorOverride="buttonPrimaryTextColor">
              {formatMessage(messages.claim)}
            </CoreText>
          </View>
        )}
      </View>
      {item.progress !== null && <ProgressBar value={item.progress * 100} size="sm" borderRadius="rounded" />}
      <DropLabels title={item.title} subtitle={item.gameName} />
    </CoreInteractive>
  );
}

/** Reads the drops again once the viewer is back from the inventory. Returns a function to call when it opens. */
function useInventoryReturn(): () => void {
  const client = useApolloClient();
  // The query is named by a string, which has to match the operation name in use-drops.ts.
  const read = useFactRead(() => refetchMounted(client, ['ChannelProfileDrops']));
  // A ref is enough, as noting a visit changes nothing on screen.
  const isOpen = useRef(false);
  // A return that follows no visit starts no read. Clearing the flag each time limits one visit to
  // one read.
  useOnReturnFromBackground(() => {
    if (isOpen.current) read.start();
    isOpen.current = false;
  });
  return () => {
    isOpen.current = true;
  };
}

/** The viewer's drops in progress. Every tap opens the inventory, where rewards are claimed. */
export function ChannelProfileDropsShelf({ registerShelf }: ShelfProps) {
  const { formatMessage } = useIntl();
  const { trackClick } = useChannelProfileHomeTracking();
  const { items, inProgressItemCount: inProgress, claimedDropCount: claimed } = useChannelProfileDrops();
  // Called above the early return, so the listener stays in place while the shelf is empty.
  const noteInventory = useInventoryReturn();
  if (items.length === 0) return null;

  function openInventory(itemName: string): void {
    trackClick(itemName);
    // Noted before the inventory opens, so the flag is already set if opening it sends the app to
    // the background.
    noteInventory();
    openDropsInventoryOrWeb();
  }

  return (
    <RowShelf
      itemName="drops_shelf"
      registerShelf={registerShelf}
      title={formatMessage(messages.title)}
      subtitle={formatMessage(messages.counts, { inProgress, claimed })}
      link={{ label: formatMessage(messages.inventory), onPress: () => openInventory('drops_inventory') }}
    >
      {items.map((item) => (
        <DropCard key={item.id} item={item} onPress={() => openInventory('drop_cell')} />
      ))}
    </RowShelf>
  );
}

const styles = StyleSheet.create({
  card: { width: CARD_SIZE, gap: 4 },
  image: { height: CARD_SIZE, borderRadius: 8, overflow: 'hidden' },
  badge: {
    position: 'absolute',
    top: 4,
    start: 4,
    paddingHorizontal: 4,
    paddingVertical: 2,
    borderRadius: 4,
  },
});

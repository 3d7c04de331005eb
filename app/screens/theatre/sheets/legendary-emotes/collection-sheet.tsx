import { useState } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import {
  BottomSheet,
  type BottomSheetProps,
  CoreInteractive,
  CoreText,
  defineMessages,
  LoadingSpinner,
  loadFailureMessages,
  spacing,
} from '#app/components';
import type { EmoteImageOptions } from '#app/emotes';
import {
  type CollectibleEmote,
  type CollectionGroup,
  collectibleStateFor,
  type LegendaryCollection,
} from '#app/emotes/chests';
import { CollectionHeader } from './collection-header';
import { CollectibleEmoteTile, collectibleTileSizeFor, TILE_GAP } from './tile';

const TEST_ID = 'legendary-emotes-sheet';
/** The tiles' maximum width. Five across a phone in landscape would each be half the screen high. */
const MAX_BODY_WIDTH = 440;

const legendaryEmotesSheetDetent = (isLandscape: boolean): number => (isLandscape ? 90 : 70);

const messages = defineMessages({
  title: { id: 'LegendaryEmotesSheet.title', defaultMessage: 'Legendary Emotes' },
  owned: { id: 'LegendaryEmotesSheet.owned', defaultMessage: 'Collected' },
  unowned: { id: 'LegendaryEmotesSheet.unowned', defaultMessage: 'Not collected' },
  ungrouped: { id: 'LegendaryEmotesSheet.ungrouped', defaultMessage: "This season's emotes" },
  failed: { id: 'LegendaryEmotesSheet.failed', defaultMessage: "Your collection didn't load" },
  noSeason: { id: 'LegendaryEmotesSheet.noSeason', defaultMessage: 'No season is running in this channel.' },
});

const styles = StyleSheet.create({
  body: {
    width: '100%',
    maxWidth: MAX_BODY_WIDTH,
    alignSelf: 'center',
    gap: spacing.s0200,
    paddingVertical: spacing.s0100,
  },
  group: { gap: spacing.s0100 },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: TILE_GAP },
  status: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  retry: { padding: spacing.s0200 },
});

interface TileOptions {
  render: EmoteImageOptions;
  /** Called with the tapped emote; absent while there is no composer to take it. */
  onSelectEmote?(emote: CollectibleEmote): void;
}

function CollectionGroupRow(props: TileOptions & { group: CollectionGroup; tileSize: number }) {
  const { group, tileSize, render, onSelectEmote } = props;
  const { formatMessage } = useIntl();
  return (
    <View style={styles.group} testID={`collection-group-${group.key}`}>
      <CoreText type="caption" bold>
        {group.name ?? formatMessage(messages.ungrouped)}
      </CoreText>
      <View style={styles.tiles}>
        {group.emotes.map((emote) => (
          <CollectibleEmoteTile
            key={emote.id}
            emoteId={emote.id}
            token={emote.token}
            tier={emote.tier}
            state={collectibleStateFor(emote)}
            render={render}
            size={tileSize}
            accessibilityHint={formatMessage(emote.isOwned ? messages.owned : messages.unowned)}
            onPress={emote.isOwned && onSelectEmote ? () => onSelectEmote(emote) : undefined}
          />
        ))}
      </View>
    </View>
  );
}

function CollectionBody({ collection, ...tiles }: TileOptions & { collection: LegendaryCollection }) {
  const { formatMessage } = useIntl();
  const [width, setWidth] = useState(0);
  return (
    <ScrollView nestedScrollEnabled>
      <View style={styles.body} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
        <CollectionHeader collection={collection} title={formatMessage(messages.title)} testID={TEST_ID} />
        {collection.groups.map((group) => (
          <CollectionGroupRow
            {...tiles}
            key={group.key}
            group={group}
            tileSize={collectibleTileSizeFor(width)}
          />
        ))}
      </View>
    </ScrollView>
  );
}

interface LoadState {
  loading: boolean;
  failed: boolean;
  onRetry(): void;
}

function RetryRow({ onRetry }: Pick<LoadState, 'onRetry'>) {
  const { formatMessage } = useIntl();
  return (
    <CoreInteractive onPress={onRetry} style={styles.retry} testID={`${TEST_ID}-retry`}>
      <CoreText color="link">{formatMessage(loadFailureMessages.retry)}</CoreText>
    </CoreInteractive>
  );
}

function CollectionStatus({ loading, failed, onRetry }: LoadState) {
  const { formatMessage } = useIntl();
  if (loading) return <LoadingSpinner fillContent />;
  return (
    <View style={styles.status}>
      <CoreText color="alt" textAlign="center">
        {formatMessage(failed ? messages.failed : messages.noSeason)}
      </CoreText>
      {failed && <RetryRow onRetry={onRetry} />}
    </View>
  );
}

interface LegendaryEmotesSheetProps
  extends Pick<BottomSheetProps, 'visible' | 'onClose' | 'onClosed'>,
    LoadState,
    TileOptions {
  collection: LegendaryCollection | undefined;
  isLandscape: boolean;
}

/** The season's emotes by collection, with the viewer's progress. */
export function LegendaryEmotesSheet(props: LegendaryEmotesSheetProps) {
  const { collection, loading, failed, onRetry, render, onSelectEmote, isLandscape, ...sheet } = props;
  const title = useIntl().formatMessage(messages.title);
  const isReady = collection !== undefined && !loading && !failed;
  const detent = legendaryEmotesSheetDetent(isLandscape);
  return (
    <BottomSheet
      {...sheet}
      title={isReady ? undefined : title}
      titleAlignment="center"
      headerActionsEnd={isReady ? undefined : <BottomSheet.HeaderCloseAction onPress={sheet.onClose} />}
      accessibilityLabel={title}
      resizable
      scrollable={false}
      initialDetent={detent}
      maximumDetent={detent}
      testID={TEST_ID}
    >
      {isReady ? (
        <CollectionBody collection={collection} render={render} onSelectEmote={onSelectEmote} />
      ) : (
        <CollectionStatus loading={loading} failed={failed} onRetry={onRetry} />
      )}
    </BottomSheet>
  );
}

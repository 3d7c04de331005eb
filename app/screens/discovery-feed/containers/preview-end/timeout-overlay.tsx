import { useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { type HostInstance, Pressable, StyleSheet, View } from 'react-native';
import {
  Avatar,
  Button,
  ContentMetadataTag,
  CoreText,
  defineMessages,
  formatCompactNumber,
  moveScreenReaderTo,
  useTheme,
} from '#app/components';
import { useIsOwnChannel, useScreenReaderEnabled } from '#app/platform';
import { LivePillDotIcon, OpaqueTheme } from '../../card-kit';
import { BroadcasterName, followMessages, useFollow, useFollowLoginGate } from '../../cards';
import { type FeedEdge, type FeedNodeOf, type StreamContent, useViewerCount } from '../../model';
import { type CardChannel, useCardFollow } from '../card-follow';

const messages = defineMessages({ watch: { id: 'Feed.keepWatching', defaultMessage: 'Keep watching' } });

const TEST_ID = 'watch-timer-timeout';
const TAG_BACKGROUND = 'rgba(83, 83, 95, 0.38)';

interface TimeoutOverlayProps {
  node: FeedNodeOf<'FeedStream' | 'FeedVideo'>;
  edge: FeedEdge;
  /** Whether the overlay covers a card as high as the page. */
  paged?: boolean;
  onWatch(): void;
  /** Called once a follow from the overlay has succeeded or failed. */
  onFollowFromTimeout(): void;
}

/** Takes a screen reader's focus where the overlay covers the page. In a list, somebody may be reading another card. */
function TimeoutOverlayNameHeader({
  channel: { login, displayName, profileImageURL },
  paged,
}: {
  channel: CardChannel;
  paged: boolean;
}) {
  const header = useRef<HostInstance>(null);
  const isScreenReaderOn = useScreenReaderEnabled();
  useEffect(() => {
    if (!isScreenReaderOn || !paged) return;
    const frame = requestAnimationFrame(() => header.current && moveScreenReaderTo(header.current));
    return () => cancelAnimationFrame(frame);
  }, [isScreenReaderOn, paged]);
  return (
    <View
      ref={header}
      accessible
      role="heading"
      tabIndex={-1}
      style={styles.row}
      testID={`${TEST_ID}-name-header`}
    >
      <Avatar size={32} alt="" userLogin={login} src={profileImageURL} />
      <BroadcasterName
        displayName={displayName ?? login ?? ''}
        login={login ?? ''}
        nameVariant={paged ? 'body' : 'heading'}
        shrinkName
      />
    </View>
  );
}

const SCRIMS = {
  dark: { paged: 'rgba(0, 0, 0, 0.85)', freeScroll: 'rgba(14, 14, 16, 0.9)' },
  light: { paged: 'rgba(247, 247, 248, 0.92)', freeScroll: 'rgba(247, 247, 248, 0.95)' },
};

function LiveViewers({ stream }: { stream: StreamContent }) {
  const intl = useIntl();
  return (
    <View style={styles.live}>
      <LivePillDotIcon />
      <CoreText bold maxFontSizeMultiplier={1}>
        {formatCompactNumber(intl, useViewerCount(stream))}
      </CoreText>
    </View>
  );
}

/** How many watch a live channel, and what the video is about. */
function TimeoutOverlayDetails({ node, paged }: { node: TimeoutOverlayProps['node']; paged: boolean }) {
  const category = node.content?.game?.displayName;
  const tags = node.__typename === 'FeedStream' ? node.content?.freeformTags : null;
  return (
    <View style={[styles.details, !paged && styles.oneLine]}>
      {node.__typename === 'FeedStream' && node.content && <LiveViewers stream={node.content} />}
      {category && <ContentMetadataTag background={TAG_BACKGROUND}>{category}</ContentMetadataTag>}
      {tags?.map(({ id, name }) => (
        <ContentMetadataTag key={id} background={TAG_BACKGROUND}>
          {name ?? ''}
        </ContentMetadataTag>
      ))}
    </View>
  );
}

function TimeoutOverlay({
  node,
  edge,
  paged = false,
  channel,
  title,
  onWatch,
  onFollowFromTimeout,
}: TimeoutOverlayProps & { channel: CardChannel; title: string | null | undefined }) {
  const { formatMessage } = useIntl();
  const backgroundColor = SCRIMS[useTheme().appearance][paged ? 'paged' : 'freeScroll'];
  const { isFollowing, ...options } = useCardFollow({ node, edge, channel, src: 'feed_preview_end' });
  const { follow } = useFollow(options);
  const canFollow = !useIsOwnChannel(channel.id) && !isFollowing;
  const gate = useFollowLoginGate();
  return (
    <View
      style={[StyleSheet.absoluteFill, styles.overlay, paged && styles.paged, { backgroundColor }]}
      accessibilityViewIsModal={paged}
      testID={TEST_ID}
    >
      {/* The button below does the same for a screen reader. */}
      <Pressable
        style={StyleSheet.absoluteFill}
        onPress={onWatch}
        accessible={false}
        tabIndex={-1}
        aria-hidden
      />
      <View pointerEvents="none" style={styles.info}>
        <TimeoutOverlayNameHeader channel={channel} paged={paged} />
        <CoreText color="alt" numberOfLines={1}>
          {title}
        </CoreText>
        <TimeoutOverlayDetails node={node} paged={paged} />
      </View>
      <View pointerEvents="box-none" style={[styles.row, paged && styles.cells]}>
        <View style={paged && styles.cell}>
          <Button
            variant={canFollow ? 'secondary' : 'primary'}
            onPress={onWatch}
            fullWidth={paged}
            testID={`${TEST_ID}-watch`}
          >
            {formatMessage(messages.watch)}
          </Button>
        </View>
        {canFollow && (
          <View style={paged && styles.cell}>
            <Button
              onPress={() => gate(() => follow().then(onFollowFromTimeout))}
              accessibilityLabel={formatMessage(followMessages.followLabel, {
                displayName: options.displayName,
              })}
              fullWidth={paged}
              testID={`${TEST_ID}-follow`}
            >
              {formatMessage(followMessages.follow)}
            </Button>
          </View>
        )}
      </View>
    </View>
  );
}

/** Covers a card whose preview has run out, and offers to watch on or to follow. */
export function WatchTimerTimeoutOverlay(props: TimeoutOverlayProps) {
  const { node } = props;
  const [channel, title] =
    node.__typename === 'FeedVideo'
      ? [node.content?.owner, node.content?.title]
      : [node.content?.broadcaster, node.content?.broadcaster?.broadcastSettings?.title];
  if (!channel) return null;
  return (
    <OpaqueTheme>
      <TimeoutOverlay {...props} channel={channel} title={title} />
    </OpaqueTheme>
  );
}

const styles = StyleSheet.create({
  overlay: { alignItems: 'center', justifyContent: 'center', gap: 8, paddingHorizontal: 16 },
  // Above the page's own text.
  paged: { zIndex: 3, gap: 24 },
  info: { width: '100%', maxWidth: 349, alignItems: 'center', gap: 4 },
  row: { flexDirection: 'row', alignItems: 'center', maxWidth: '100%', gap: 8 },
  details: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', alignItems: 'center', gap: 4 },
  // Tags that don't fit wrap onto a clipped line.
  oneLine: { height: 24, overflow: 'hidden' },
  live: { flexDirection: 'row', alignItems: 'center', gap: 4, marginEnd: 4 },
  cells: { width: '100%', maxWidth: 349 },
  cell: { flex: 1 },
});

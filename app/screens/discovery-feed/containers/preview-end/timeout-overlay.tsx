import { useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, View } from 'react-native';
import { Avatar, Button, CoreText, defineMessages, moveScreenReaderTo, useTheme } from '#app/components';
import { useScreenReaderEnabled } from '#app/platform';
import { BroadcasterName, followMessages, useFollow, useFollowLoginGate } from '../../cards';
import type { FeedEdge, FeedNodeOf } from '../../model';
import { type CardChannel, useCardFollow } from '../card-follow';

const messages = defineMessages({ watch: { id: 'Feed.keepWatching', defaultMessage: 'Keep watching' } });

const TEST_ID = 'watch-timer-timeout';

interface TimeoutOverlayProps {
  node: FeedNodeOf<'FeedStream' | 'FeedVideo'>;
  edge: FeedEdge;
  onWatch(): void;
  /** Called once a follow from here has been answered, also if it failed. */
  onFollowFromTimeout(): void;
}

/** Takes a screen reader's focus, since the player's controls have gone. */
function TimeoutOverlayNameHeader({
  channel: { login, displayName, profileImageURL },
}: {
  channel: CardChannel;
}) {
  const header = useRef<View>(null);
  const isScreenReaderOn = useScreenReaderEnabled();
  useEffect(() => {
    if (!isScreenReaderOn) return;
    const frame = requestAnimationFrame(() => header.current && moveScreenReaderTo(header.current));
    return () => cancelAnimationFrame(frame);
  }, [isScreenReaderOn]);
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
        nameVariant="heading"
        shrinkName
      />
    </View>
  );
}

function TimeoutOverlay({
  node,
  edge,
  channel,
  title,
  onWatch,
  onFollowFromTimeout,
}: TimeoutOverlayProps & { channel: CardChannel; title: string | null | undefined }) {
  const { formatMessage } = useIntl();
  const backgroundColor =
    useTheme().appearance === 'light' ? 'rgba(247, 247, 248, 0.95)' : 'rgba(14, 14, 16, 0.9)';
  const { isFollowing, ...options } = useCardFollow({ node, edge, channel, src: 'feed_preview_end' });
  const { follow } = useFollow(options);
  const gate = useFollowLoginGate();
  return (
    <View style={[StyleSheet.absoluteFill, styles.overlay, { backgroundColor }]} testID={TEST_ID}>
      {/* The button below does the same for a screen reader. */}
      <Pressable
        style={StyleSheet.absoluteFill}
        onPress={onWatch}
        accessible={false}
        tabIndex={-1}
        aria-hidden
      />
      <View pointerEvents="none" style={styles.info}>
        <TimeoutOverlayNameHeader channel={channel} />
        <CoreText color="alt" numberOfLines={1}>
          {title}
        </CoreText>
      </View>
      <View pointerEvents="box-none" style={styles.row}>
        <Button variant={isFollowing ? 'primary' : 'secondary'} onPress={onWatch} testID={`${TEST_ID}-watch`}>
          {formatMessage(messages.watch)}
        </Button>
        {!isFollowing && (
          <Button
            onPress={() => gate(() => follow().then(onFollowFromTimeout))}
            accessibilityLabel={formatMessage(followMessages.followLabel, {
              displayName: options.displayName,
            })}
            testID={`${TEST_ID}-follow`}
          >
            {formatMessage(followMessages.follow)}
          </Button>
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
  return channel ? <TimeoutOverlay {...props} channel={channel} title={title} /> : null;
}

const styles = StyleSheet.create({
  overlay: { alignItems: 'center', justifyContent: 'center', gap: 12, paddingHorizontal: 16 },
  info: { width: '100%', maxWidth: 349, alignItems: 'center', gap: 4 },
  row: { flexDirection: 'row', alignItems: 'center', maxWidth: '100%', gap: 8 },
});

import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Avatar, Button, CoreImage, CoreText, defineMessages, spacing } from '#app/components';
import { useUses24HourClock } from '#app/host';
import type { ShoutoutEvent } from '#app/pubsub';
import { useChannel } from '#app/theatre-session';
import { NoticeCard } from '../notice';
import type { HighlightRendererProps } from '../registry';
import { useShoutoutContent } from './content';
import { shoutoutMessages, useShoutoutFollow } from './follow';

const messages = defineMessages({
  title: { id: 'Shoutout.title', defaultMessage: 'Check out {name}' },
  streams: { id: 'Shoutout.streams', defaultMessage: 'Streams {category}' },
  invitation: { id: 'Shoutout.invitation', defaultMessage: 'Follow to see when they are live!' },
  nextStream: { id: 'Shoutout.nextStream', defaultMessage: 'Next stream: {when}' },
});

const WHEN = {
  weekday: 'short',
  month: 'short',
  day: 'numeric',
  hour: 'numeric',
  minute: '2-digit',
} as const;

export function ShoutoutHighlightRenderer(card: HighlightRendererProps<ShoutoutEvent>) {
  const shoutout = card.highlight.event.payload;
  const { formatMessage, formatDate } = useIntl();
  const hourCycle = useUses24HourClock() ? 'h23' : 'h12';
  const { viewer, requireLogin } = useChannel();
  const { isFollowing, toggle } = useShoutoutFollow(shoutout);
  const { categories, nextStream } = useShoutoutContent(shoutout.targetLogin);
  const [firstCategory] = categories;
  return (
    <NoticeCard
      card={card}
      picture={
        <Avatar size={36} alt="" userLogin={shoutout.targetLogin} src={shoutout.targetProfileImageURL} />
      }
      title={formatMessage(messages.title, { name: shoutout.targetDisplayName })}
      subtitle={
        firstCategory
          ? formatMessage(messages.streams, { category: firstCategory.displayName })
          : formatMessage(messages.invitation)
      }
      action={
        <Button
          size="small"
          variant={isFollowing ? 'secondary' : 'primary'}
          onPress={() => (viewer.isLoggedIn ? toggle() : requireLogin())}
          testID="highlight-shoutout-follow"
        >
          {formatMessage(isFollowing ? shoutoutMessages.following : shoutoutMessages.follow)}
        </Button>
      }
      testID="highlight-shoutout"
    >
      {firstCategory && (
        <View style={styles.categories}>
          {categories.map(({ id, boxArtURL, displayName }) => (
            <View key={id} style={styles.category} testID="highlight-shoutout-category">
              {!!boxArtURL && <CoreImage src={boxArtURL} alt="" style={styles.boxArt} />}
              <CoreText type="caption" numberOfLines={1}>
                {displayName}
              </CoreText>
            </View>
          ))}
        </View>
      )}
      {nextStream && (
        <View testID="highlight-shoutout-next-stream">
          <CoreText bold>
            {formatMessage(messages.nextStream, {
              when: formatDate(nextStream.startsAtMs, { ...WHEN, hourCycle }),
            })}
          </CoreText>
          <CoreText type="caption" color="alt-2" numberOfLines={2}>
            {nextStream.title}
          </CoreText>
        </View>
      )}
    </NoticeCard>
  );
}

const styles = StyleSheet.create({
  categories: { flexDirection: 'row', gap: spacing.s0100 },
  category: { flex: 1, minWidth: 0, gap: spacing.s0025 },
  boxArt: { width: 47, height: 62.5, borderRadius: 4 },
});

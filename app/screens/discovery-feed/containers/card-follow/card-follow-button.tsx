import { useIsOwnChannel } from '#app/platform';
import { FeedFollowButton } from '../../cards';
import type { FeedContainerContext } from '../../context';
import type { FeedNodeOf } from '../../model';
import { FEED_SCREEN_NAME, type FollowedChannel, useCardFollow } from './use-card-follow';

interface CardFollowButtonProps {
  node: FeedNodeOf<'FeedStream' | 'FeedClip'>;
  container: FeedContainerContext;
  channel: FollowedChannel;
  testID: string;
}

/**
 * A live or clip card's follow button; none on the viewer's own channel. Re-renders only when the viewer follows or
 * unfollows the channel.
 */
export function CardFollowButton({ node, container, channel, testID }: CardFollowButtonProps) {
  const follow = useCardFollow({ node, edge: container.edge, channel });
  if (useIsOwnChannel(channel.id)) return null;
  return (
    <FeedFollowButton
      {...follow}
      rowIndex={container.index}
      feedTab={container.feedTab}
      screenName={FEED_SCREEN_NAME}
      cellName={channel.login}
      testID={testID}
    />
  );
}

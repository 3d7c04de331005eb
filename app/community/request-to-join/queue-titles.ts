import type { IntlShape } from 'react-intl';
import { defineMessages, formatWholeNumber } from '#app/components';
import { isQueueTerminal } from '#app/pubsub';
import { isQueueFull, isQueuePaused, type RtjQueue } from './model';

const messages = defineMessages({
  invited: { id: 'RequestToJoin.invited', defaultMessage: "You''re in! Join the stream" },
  ended: { id: 'CallInSheet.ended', defaultMessage: 'Requests have ended' },
  full: { id: 'RequestToJoin.full', defaultMessage: 'Requests are full' },
  paused: { id: 'RequestToJoin.paused', defaultMessage: 'Requests are paused' },
  people: {
    id: 'RequestToJoin.people',
    defaultMessage: '{count, plural, one {# person has requested} other {# people have requested}}',
  },
  subscribers: {
    id: 'RequestToJoin.subscribers',
    defaultMessage: 'Subscribers can request to join the stream',
  },
  followers: { id: 'RequestToJoin.followers', defaultMessage: 'Followers can request to join the stream' },
  followersAndSubs: {
    id: 'RequestToJoin.followersAndSubs',
    defaultMessage: 'Followers and subscribers can request to join the stream',
  },
  plain: { id: 'RequestToJoin.plain', defaultMessage: 'You can request to join the stream' },
  count: {
    id: 'RequestToJoin.count',
    defaultMessage: '{size, plural, one {There is # request} other {There are # requests}}',
  },
  countOfMaximum: {
    id: 'RequestToJoin.countOfMaximum',
    defaultMessage: 'There are {size}/{maximumSize} requests',
  },
});

type RtjTitleKind = 'followersAndSubs' | 'subscribers' | 'followers' | 'plain';

function titleKindForPayload({ isFollowersEnabled, isSubsEnabled }: RtjQueue): RtjTitleKind {
  if (isSubsEnabled) return isFollowersEnabled ? 'followersAndSubs' : 'subscribers';
  return isFollowersEnabled ? 'followers' : 'plain';
}

/** Why a queue takes no requests now; null if it does. */
export function closedTitle({ formatMessage }: IntlShape, queue: RtjQueue): string | null {
  if (isQueueTerminal(queue.status) || queue.status === 'CLOSED_FOR_REQUESTS')
    return formatMessage(messages.ended);
  if (isQueueFull(queue)) return formatMessage(messages.full);
  return isQueuePaused(queue) ? formatMessage(messages.paused) : null;
}

/** The headline of the card and the sheet. `canRequest`: the viewer is neither in the queue nor invited. */
export function headerTitle(
  intl: IntlShape,
  queue: RtjQueue & { isViewerInvited: boolean },
  canRequest: boolean,
  showCount: boolean,
): string {
  const { formatMessage } = intl;
  if (queue.isViewerInvited) return formatMessage(messages.invited);
  const closed = canRequest && closedTitle(intl, queue);
  if (closed) return closed;
  if (showCount) return formatMessage(messages.people, { count: queue.size });
  return formatMessage(messages[titleKindForPayload(queue)]);
}

export const requestsCount = (intl: IntlShape, size: number, maximumSize: number): string =>
  maximumSize <= 0
    ? intl.formatMessage(messages.count, { size })
    : intl.formatMessage(messages.countOfMaximum, {
        size: formatWholeNumber(intl, size),
        maximumSize: formatWholeNumber(intl, maximumSize),
      });

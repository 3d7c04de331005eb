/*
 * Joins two sources of a channel's poll, a query and pushed messages, into one value. A pushed
 * poll takes precedence until the query is read again. A fetched status that PollStatus doesn't
 * know becomes ARCHIVED.
 */
import { useQuery } from '@apollo/client/react';
import { useState } from 'react';
import { type DocumentType, graphql } from '#app/graphql';
import { channelPoll } from '#app/pubsub/topics';
import { type Poll, PollStatus, pollFromPush, readPollMessage } from '#web/features/polls';
import { usePushedFact } from '#web/platform';

const RUNNING_POLL_QUERY = graphql(`
  query SceneRunningPoll($channelID: ID!) {
    user(id: $channelID) {
      id
      viewablePoll {
        id
        title
        status
        totalVotes
        remainingDurationMilliseconds
        choices { id title totalVotes }
        settings { communityPointsVotes { cost } }
      }
    }
  }
`);

/**
 * Derived from the query, so a changed selection shows up as a type error in the converter. Both
 * the user and the poll can be null, hence the two unwrappings.
 */
type FetchedPoll = NonNullable<NonNullable<DocumentType<typeof RUNNING_POLL_QUERY>['user']>['viewablePoll']>;

/** The schema's poll has other fields than a pushed one, so the response goes through the push's converter. */
const fromResponse = (poll: FetchedPoll): Poll =>
  pollFromPush({
    poll_id: poll.id,
    title: poll.title,
    status: Object.values(PollStatus).find((status) => status === poll.status) ?? PollStatus.ARCHIVED,
    votes: { total: poll.totalVotes },
    remaining_duration_milliseconds: poll.remainingDurationMilliseconds,
    choices: poll.choices.map(({ id, title, totalVotes }) => ({
      choice_id: id,
      title,
      votes: { total: totalVotes },
    })),
    settings: { channel_points_votes: { cost: poll.settings?.communityPointsVotes?.cost } },
  });

/** The poll that runs when the page opens, then each pushed one. Remount the caller for another channel. */
export function useChannelPoll(channelID: string): { poll: Poll | null; hasLoadFailed: boolean } {
  // With 'no-cache' the response neither comes from the Apollo cache nor is written to it.
  const query = useQuery(RUNNING_POLL_QUERY, {
    variables: { channelID },
    fetchPolicy: 'no-cache',
  });
  // Null means that nothing was pushed since the mount or the last reread.
  const [pushedPoll, setPushedPoll] = useState<Poll | null>(null);
  usePushedFact({
    topic: channelPoll(channelID).topic,
    // A message that yields no poll leaves the current one in place.
    fold(message) {
      const pushed = readPollMessage(message);
      if (pushed) setPushedPoll(pushed);
    },
    query,
    // Without this, an older push would keep hiding the newer response.
    onReread: () => setPushedPoll(null),
  });
  const { data, error } = query;
  const fetched = data?.user?.viewablePoll;
  const poll = pushedPoll ?? (fetched ? fromResponse(fetched) : null);
  // An error counts only when there is nothing to show: a failed query followed by a push gives
  // the poll and false.
  return { poll, hasLoadFailed: Boolean(error) && !poll };
}

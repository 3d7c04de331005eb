/*
 * Turns poll messages pushed over pubsub into objects shaped like GraphQL records. A message
 * passes a check of its type, then the valibot schema, and then a mapping from snake case to the
 * camel case names of the records. The record types are inferred from the schema and the mapping,
 * so a field added to one has to be carried through the other by hand.
 */
import * as v from 'valibot';
import { type PubsubMessage, readPushData } from '#web/platform';
import { PollStatus } from './status';

/**
 * A message of another type is ignored before its data is read, so a new kind of poll message has
 * to be listed here.
 */
const MESSAGE_TYPES = [
  'POLL_CREATE',
  'POLL_UPDATE',
  'POLL_COMPLETE',
  'POLL_TERMINATE',
  'POLL_ARCHIVE',
  'POLL_MODERATE',
];

/**
 * These accept a value, null or a missing field. A value of the wrong type still fails the whole
 * poll.
 */
const number = v.nullish(v.number());
const text = v.nullish(v.string());
const flag = v.nullish(v.boolean());

/**
 * Spread into both the choice and the poll schema, since both carry the same counts.
 */
const TALLY = {
  tokens: v.nullish(v.object({ channel_points: number })),
  votes: v.nullish(v.object({ total: number, base: number, channel_points: number })),
  total_voters: number,
};

const CHOICE = v.object({ choice_id: v.string(), title: v.string(), ...TALLY });

/**
 * Only the ID, the title and the status are required at the top level. A status outside
 * `PollStatus` makes the whole poll invalid.
 */
const POLL = v.object({
  poll_id: v.string(),
  title: v.string(),
  status: v.enum(PollStatus),
  choices: v.nullish(v.array(CHOICE)),
  duration_seconds: number,
  remaining_duration_milliseconds: number,
  owned_by: text,
  created_by: text,
  started_at: text,
  ended_at: text,
  settings: v.nullish(
    v.object({
      multi_choice: v.nullish(v.object({ is_enabled: flag })),
      channel_points_votes: v.nullish(v.object({ is_enabled: flag, cost: number })),
    }),
  ),
  top_channel_points_contributor: v.nullish(
    v.object({ user_id: v.string(), display_name: text, channel_points_contributed: number }),
  ),
  ...TALLY,
});

const POLL_DATA = v.object({ poll: POLL });

export type PollPayload = v.InferOutput<typeof POLL>;

/**
 * The token and vote breakdowns reuse the choice's ID, which stays distinct through `__typename`.
 * Null and missing counts both become 0: `votes: { total: 3 }` gives a total of 3, a base of 0 and
 * 0 community points.
 */
function choiceFromPush({ choice_id: id, title, tokens, votes, total_voters }: v.InferOutput<typeof CHOICE>) {
  return {
    __typename: 'PollChoice',
    id,
    title,
    tokens: { __typename: 'PollTokenBreakdown', id, communityPoints: tokens?.channel_points ?? 0 },
    totalVoters: total_voters ?? 0,
    votes: {
      __typename: 'PollVoteBreakdown',
      id,
      total: votes?.total ?? 0,
      base: votes?.base ?? 0,
      communityPoints: votes?.channel_points ?? 0,
    },
  } as const;
}

/** A pushed poll as a GraphQL record. A missing number is 0 in a choice, and stays missing in the poll itself. */
export function pollFromPush(payload: PollPayload) {
  // The poll's ID is reused for its breakdowns and its settings, as in a choice.
  const { poll_id: id, tokens, votes, settings, top_channel_points_contributor: contributor } = payload;
  // Missing choices become an empty list, and a missing contributor becomes null. Other gaps pass
  // through as null or undefined, so a reader must not take the poll's own counts for numbers
  // without a check.
  return {
    __typename: 'Poll',
    id,
    title: payload.title,
    status: payload.status,
    choices: payload.choices?.map(choiceFromPush) ?? [],
    durationSeconds: payload.duration_seconds,
    remainingDurationMilliseconds: payload.remaining_duration_milliseconds,
    ownedBy: { __typename: 'User', id: payload.owned_by },
    createdBy: { __typename: 'User', id: payload.created_by },
    startedAt: payload.started_at,
    endedAt: payload.ended_at,
    tokens: { __typename: 'PollTokenBreakdown', id, communityPoints: tokens?.channel_points },
    votes: {
      __typename: 'PollVoteBreakdown',
      id,
      total: votes?.total,
      base: votes?.base,
      communityPoints: votes?.channel_points,
    },
    totalVoters: payload.total_voters,
    settings: {
      __typename: 'PollSettings',
      id,
      multichoice: { __typename: 'PollSettingsMultichoice', isEnabled: settings?.multi_choice?.is_enabled },
      communityPointsVotes: {
        __typename: 'PollSettingsCommunityPointsVotes',
        isEnabled: settings?.channel_points_votes?.is_enabled,
        cost: settings?.channel_points_votes?.cost,
      },
    },
    topCommunityPointsContributor: contributor
      ? {
          __typename: 'PollTopCommunityPointsContributor',
          communityPointsAmount: contributor.channel_points_contributed,
          user: { __typename: 'User', id: contributor.user_id, displayName: contributor.display_name },
        }
      : null,
  };
}

export type Poll = ReturnType<typeof pollFromPush>;

/** The poll in a message of the poll topic. Null for another message, and for a broken one, which is reported. */
export function readPollMessage(message: PubsubMessage): Poll | null {
  // An unlisted type gives null without a call to `readPushData`, so it is skipped silently.
  const data = MESSAGE_TYPES.includes(message.type) ? readPushData(message, message.type, POLL_DATA) : null;
  return data && pollFromPush(data.poll);
}

/** Sorts in place, most votes first. Choices with equal totals keep their order. */
export const sortPollChoicesByVotes = <Choice extends { votes: { total: number } }>(
  choices: Choice[],
): Choice[] => choices.sort((a, b) => b.votes.total - a.votes.total);

/*
 * Turns push messages about a channel's polls and predictions, and about one viewer's own
 * predictions, into typed objects, and builds the topics that carry them. Each parser is a
 * constant put together from the readers in `wire` and handed to `pushTopic`, so topics for
 * different ids share it. `factTopic` then marks the topics as facts, whose state a query can also
 * answer when a message was missed. A payload without a required part, such as an id or a known
 * status, becomes null; other fields fall back to a default or null, or are left out.
 */
import { factTopic, pushTopic } from './push-topic';
import {
  choice,
  filledText,
  from,
  id,
  inside,
  jsonBoolean,
  jsonNumber,
  list,
  type MessageOf,
  map,
  maybe,
  message,
  need,
  number,
  shape,
  text,
  truthy,
} from './wire';

/**
 * Used for the poll and for each of its choices, because the path is resolved against whichever
 * record the reader is given. A missing count reads as 0.
 */
const totalVotes = number('votes.total');

/**
 * A status outside the list rejects the whole message, but a choice without an id is only dropped
 * from `choices`. The contributor's `user` is read from the same flat record as the points;
 * without a user id or name, the contributor becomes null and the poll stays.
 */
const parsePollMessage = message(
  ['POLL_CREATE', 'POLL_UPDATE', 'POLL_COMPLETE', 'POLL_TERMINATE', 'POLL_ARCHIVE', 'POLL_MODERATE'],
  from('data.poll', {
    pollID: id('poll_id', 'id'),
    title: text('title'),
    status: need(choice(['ACTIVE', 'COMPLETED', 'TERMINATED', 'ARCHIVED', 'MODERATED'], 'status')),
    choices: list('choices', shape({ id: id('choice_id', 'id'), title: text('title'), totalVotes })),
    totalVotes,
    durationSeconds: number('duration_seconds'),
    remainingDurationMilliseconds: number('remaining_duration_milliseconds'),
    startedAt: maybe(filledText('started_at')),
    settings: inside(
      'settings',
      shape({
        communityPointsVotes: inside(
          'channel_points_votes',
          shape({ isEnabled: truthy('is_enabled'), cost: number('cost') }),
        ),
      }),
    ),
    topCommunityPointsContributor: inside(
      'top_channel_points_contributor',
      shape({
        communityPointsAmount: number('channel_points_contributed'),
        user: need(shape({ id: id('user_id'), displayName: id('display_name') })),
      }),
    ),
  }),
);

type PollMessage = MessageOf<typeof parsePollMessage>;

/** A channel's poll, from a push message or a query. */
export interface ChannelPollEvent
  extends Omit<PollMessage, 'type' | 'status' | 'settings' | 'topCommunityPointsContributor'> {
  /**
   * Any text fits here, although the push parser lets only its five statuses through, so a reader
   * that branches on it needs a case for the rest.
   */
  status: string;
  settings: {
    communityPointsVotes?: { isEnabled?: boolean | null; cost?: number | null } | null;
  } | null;
  topCommunityPointsContributor: {
    communityPointsAmount?: number | null;
    user?: { id: string; displayName?: string | null } | null;
  } | null;
  /** True for the message that starts the poll. */
  created: boolean;
}

/**
 * `type` is consumed here: it survives only as `created`, so a POLL_UPDATE and a POLL_COMPLETE
 * both give false and differ by `status`.
 */
const parsePoll = map(
  parsePollMessage,
  ({ type, ...poll }): ChannelPollEvent => ({ ...poll, created: type === 'POLL_CREATE' }),
);

export const channelPoll = factTopic(pushTopic('channel-poll-v1.', parsePoll));

/**
 * `as const` keeps the literal texts, which become the type of `status`. An event with a status
 * that isn't listed is rejected, so a new one has to be added here first.
 */
const PREDICTION_STATUSES = [
  'ACTIVE',
  'LOCKED',
  'RESOLVE_PENDING',
  'RESOLVED',
  'CANCEL_PENDING',
  'CANCELED',
] as const;

/**
 * `timestamp` lies beside the event in `data`, not in it, so it stays outside `from`. An outcome
 * or predictor without an id is skipped without rejecting the event.
 */
const parsePredictionEvent = message(['event-created', 'event-updated'], {
  ...from('data.event', {
    id: id('id'),
    title: text('title'),
    status: need(choice(PREDICTION_STATUSES, 'status')),
    outcomes: list(
      'outcomes',
      shape({
        id: id('id'),
        title: text('title'),
        color: text('color'),
        totalPoints: number('total_points'),
        totalUsers: number('total_users'),
        topPredictors: list(
          'top_predictors',
          shape({
            id: id('id'),
            points: number('points'),
            userID: text('user_id'),
            displayName: maybe(filledText('user_display_name')),
          }),
        ),
      }),
    ),
    winningOutcomeID: maybe(filledText('winning_outcome_id')),
    createdAt: maybe(filledText('created_at', 'createdAt')),
    endedAt: maybe(filledText('ended_at', 'endedAt')),
    predictionWindowSeconds: maybe(jsonNumber('prediction_window_seconds', 'predictionWindowSeconds')),
  }),
  timestamp: maybe(filledText('data.timestamp')),
});

export type PredictionEventMessage = MessageOf<typeof parsePredictionEvent>;
export const communityPrediction = factTopic(pushTopic('community-prediction-v1.', parsePredictionEvent));

/**
 * `pointsWon` is null until the result holds a JSON number, so a lost prediction with 0 points won
 * stays distinct from one without a result. Unlike `points`, it doesn't convert a number sent as
 * text.
 */
const parseViewerPrediction = message(['prediction-placed', 'prediction-updated', 'prediction-result'], {
  ...from('data.prediction', {
    id: id('id'),
    eventID: id('event_id', 'eventID'),
    outcomeID: text('outcome_id', 'outcomeID'),
    points: number('points'),
    pointsWon: jsonNumber('result.points_won'),
    isResultAcknowledged: jsonBoolean('result.is_acknowledged'),
  }),
  timestamp: text('data.timestamp'),
});

export type ViewerPredictionMessage = MessageOf<typeof parseViewerPrediction>;
export const predictionsUser = factTopic(pushTopic('predictions-user-v1.', parseViewerPrediction));

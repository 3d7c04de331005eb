/**
 * Channel events as queries return them; the scenes store these records in the world. Next to each is its
 * push message.
 */
import type { WorldUser } from '../world';

/**
 * An empty list gives 0.
 */
const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);
/**
 * Rounds down to whole epoch seconds: "1970-01-01T00:01:30.900Z" gives 90. Text that is no date
 * gives NaN, which JSON writes as null.
 */
export const inSeconds = (time: string) => Math.floor(Date.parse(time) / 1000);

export interface Poll {
  id: string;
  title: string;
  status: 'ACTIVE' | 'COMPLETED' | 'TERMINATED' | 'ARCHIVED';
  choices: { id: string; title: string; totalVotes: number }[];
  durationSeconds: number;
  /**
   * Goes out as it is stored. The payload builder has no clock, so whoever sends a later message
   * must bring this up to date first.
   */
  remainingDurationMilliseconds: number;
  startedAt: string;
  settings: { communityPointsVotes: { isEnabled: boolean; cost: number } };
  /**
   * While nobody has contributed this is undefined, and JSON.stringify then leaves the field out
   * of the message instead of sending null.
   */
  topCommunityPointsContributor?: { user: WorldUser; communityPointsAmount: number };
}

/**
 * Adds up the total from the choices, so it cannot disagree with them: votes of 3 and 5 give 8.
 * The type is the caller's to choose and is not checked against the status of the poll.
 */
export const pollPayload = (type: string, poll: Poll) => ({
  type,
  data: {
    poll: {
      poll_id: poll.id,
      title: poll.title,
      status: poll.status,
      choices: poll.choices.map(({ id, title, totalVotes }) => ({
        choice_id: id,
        title,
        votes: { total: totalVotes },
      })),
      votes: { total: sum(poll.choices.map(({ totalVotes }) => totalVotes)) },
      duration_seconds: poll.durationSeconds,
      remaining_duration_milliseconds: poll.remainingDurationMilliseconds,
      started_at: poll.startedAt,
      top_channel_points_contributor: poll.topCommunityPointsContributor && {
        user_id: poll.topCommunityPointsContributor.user.id,
        display_name: poll.topCommunityPointsContributor.user.displayName,
        channel_points_contributed: poll.topCommunityPointsContributor.communityPointsAmount,
      },
      settings: {
        channel_points_votes: {
          is_enabled: poll.settings.communityPointsVotes.isEnabled,
          cost: poll.settings.communityPointsVotes.cost,
        },
      },
    },
  },
});

export interface Prediction {
  id: string;
  title: string;
  status: 'ACTIVE' | 'LOCKED' | 'RESOLVED' | 'CANCELED';
  createdAt: string;
  /**
   * For queries only; the push message does not carry it.
   */
  lockedAt: string | null;
  endedAt: string | null;
  predictionWindowSeconds: number;
  outcomes: {
    id: string;
    title: string;
    color: 'BLUE' | 'PINK';
    totalPoints: number;
    totalUsers: number;
    /**
     * The user is nested here, but the message flattens it to an id and a display name beside the
     * points.
     */
    topPredictors: { id: string; points: number; user: WorldUser }[];
  }[];
  /**
   * An object here, a bare id on the wire. It stays null there too until an outcome has won.
   */
  winningOutcome: { id: string } | null;
}

/**
 * Takes the time in epoch milliseconds from the caller instead of reading a clock, so a world with
 * its own time stays consistent. A now of 0 gives "1970-01-01T00:00:00.000Z", and NaN makes
 * toISOString throw.
 */
export const predictionPayload = (type: string, prediction: Prediction, now: number) => ({
  type,
  data: {
    timestamp: new Date(now).toISOString(),
    event: {
      id: prediction.id,
      title: prediction.title,
      status: prediction.status,
      created_at: prediction.createdAt,
      ended_at: prediction.endedAt,
      prediction_window_seconds: prediction.predictionWindowSeconds,
      winning_outcome_id: prediction.winningOutcome?.id ?? null,
      outcomes: prediction.outcomes.map((outcome) => ({
        id: outcome.id,
        title: outcome.title,
        color: outcome.color,
        total_points: outcome.totalPoints,
        total_users: outcome.totalUsers,
        top_predictors: outcome.topPredictors.map(({ id, points, user }) => ({
          id,
          points,
          user_id: user.id,
          user_display_name: user.displayName,
        })),
      })),
    },
  },
});

export interface CreatorGoal {
  id: string;
  contributionType: 'FOLLOWERS' | 'NEW_SUBS' | 'NEW_ZIBS';
  description: string;
  currentContributions: number;
  targetContributions: number;
  /**
   * Kept for queries; goalPayload takes it out, so listeners learn of the end from the type of the
   * message.
   */
  state: 'ACTIVE' | 'FINISHED';
}

/**
 * Copies the goal without its state, so a payload that is already built keeps its numbers when the
 * scene raises currentContributions afterwards. The other fields keep their own names, unlike
 * those of a poll. The partial goal is a percentage, such as 50 when half is reached, and null
 * when this step passed no mark.
 */
export const goalPayload = (
  type: string,
  { state: _state, ...goal }: CreatorGoal,
  contributor: WorldUser | null = null,
  partialGoalReached: number | null = null,
) => ({
  type,
  data: {
    goal,
    contributor: contributor && { isAnonymous: false, displayName: contributor.displayName },
    partialGoalReached,
  },
});

export interface Pin {
  id: string;
  type: 'MOD' | 'PAID';
  /** What a paid pin cost. */
  metadata?: { zibsAmount: number; level: string };
  startsAt: string;
  updatedAt: string;
  /**
   * Without an end the message says 0, not null, so a reader must not take 0 for a time.
   */
  endsAt?: string;
  pinnedBy: WorldUser;
  pinnedMessage: {
    id: string;
    sentAt: string;
    sender: WorldUser;
    content: {
      text: string;
      /**
       * The key that is present tells the two kinds of content apart: "id" makes an emoticon,
       * "prefix" a cheermote. Null or no content leaves plain text, and it has to be ruled out
       * first because "in" throws on null.
       */
      fragments: { text: string; content?: { id: string } | { prefix: string; zibsAmount: number } | null }[];
    };
  };
}

/**
 * Picks four fields by name, so whatever else a user record holds stays out of the message. The
 * sender of a pinned message gets badges on top of these; the one who pinned it does not.
 */
const chatter = ({ id, login, displayName, chatColor }: WorldUser) => ({
  id,
  login,
  display_name: displayName,
  chat_color: chatColor,
});

/** `badges` are the sender's, as "moderator/1". */
export const pinPayload = (
  { id, type, metadata, pinnedBy, pinnedMessage, ...times }: Pin,
  badges: string[] = [],
) => ({
  type: 'pin-message',
  data: {
    id,
    pinned_by: chatter(pinnedBy),
    message: {
      id: pinnedMessage.id,
      type,
      sent_at: inSeconds(pinnedMessage.sentAt),
      starts_at: inSeconds(times.startsAt),
      updated_at: inSeconds(times.updatedAt),
      ends_at: times.endsAt ? inSeconds(times.endsAt) : 0,
      content: {
        text: pinnedMessage.content.text,
        fragments: pinnedMessage.content.fragments.map(({ text, content: piece }) => ({
          text,
          ...(piece && 'id' in piece && { emoticon: { emoticonID: piece.id } }),
          ...(piece &&
            'prefix' in piece && { cheermote: { prefix: piece.prefix, zibs_amount: piece.zibsAmount } }),
        })),
      },
      sender: {
        ...chatter(pinnedMessage.sender),
        badges: badges.map((badge) => badge.split('/')).map(([id, version]) => ({ id, version })),
      },
      metadata,
    },
  },
});

/**
 * One record lives through the whole raid: the scene changes the viewers and the seconds left,
 * then builds a new payload from it for each message.
 */
export interface Raid {
  id: string;
  source: WorldUser;
  target: WorldUser;
  viewers: number;
  remainingSeconds: number;
  /** When the raid was started, in epoch milliseconds. */
  createdAt: number;
}

/**
 * The body stands under "raid" beside the type, not under "data" as in a poll or a goal. The
 * creator and the source are both the channel that raids, so no moderator is named as the one who
 * began it.
 */
export const raidPayload = (
  type: string,
  { id, source, target, viewers, remainingSeconds, createdAt }: Raid,
) => ({
  type,
  raid: {
    id,
    creator_id: source.id,
    source_id: source.id,
    target_id: target.id,
    target_login: target.login,
    target_display_name: target.displayName,
    target_profile_image: target.profileImageURL,
    viewer_count: viewers,
    remaining_duration_seconds: remainingSeconds,
    force_raid_now_seconds: 90,
    transition_jitter_seconds: 5,
    raid_created_at: Math.floor(createdAt / 1000),
  },
});

/**
 * Three users take part: the channel where it happens, the caller who gives it, and the target who
 * is recommended. The caller may be the channel itself, as when the scene finds no moderator.
 */
export const shoutoutPayload = (id: string, channel: WorldUser, caller: WorldUser, target: WorldUser) => ({
  type: 'create',
  data: {
    shoutoutID: id,
    broadcasterUserID: channel.id,
    sourceUserID: caller.id,
    sourceUserLogin: caller.login,
    targetUserID: target.id,
    targetLogin: target.login,
    targetUserDisplayName: target.displayName,
    targetUserProfileImageURL: target.profileImageURL,
    targetUserPrimaryColorHex: target.primaryColorHex,
  },
});

/**
 * Flat, with neither "data" nor a nested user. The user_name is the login, and the tier is the
 * same for every gift, whatever the count.
 */
export const giftPayload = (uuid: string, gifter: WorldUser, count: number) => ({
  type: 'mystery-gift-purchase',
  uuid,
  count,
  tier: '1000',
  user_id: gifter.id,
  user_name: gifter.login,
  display_name: gifter.displayName,
});

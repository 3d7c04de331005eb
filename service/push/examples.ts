/*
 * Builds sample push messages, one named entry per situation, for code that needs a realistic
 * message without a live source. castOf picks the people, clips and time from a world and returns
 * them as a Cast; an entry of examples takes that Cast and returns a topic paired with the payload
 * to send on it. The small factories above the table produce families of entries that differ only
 * in type, numbers or status. Nothing here sends a message or changes the world, and entries that
 * describe one story share fixed ids, such as example-pin, so that a later message refers to an
 * earlier one.
 */
import * as topics from '#app/pubsub/topics';
import { requireUser, type World, type WorldClip, type WorldUser } from '../world';
import { GRANTED_EMOTES, ZELVANE_EMOTES } from '../world/data/emotes';
import {
  type CreatorGoal,
  giftPayload,
  goalPayload,
  type Pin,
  type Poll,
  type Prediction,
  pinPayload,
  pollPayload,
  predictionPayload,
  type Raid,
  raidPayload,
  shoutoutPayload,
} from './payloads';

/** The users that the examples refer to. */
export interface Cast {
  /**
   * The channel on which the examples take place. Its id keys the topics of channel-wide messages,
   * while messages meant for one person use the viewer's id, and some moderation topics take both.
   */
  channel: WorldUser;
  /** Another channel: raided, recommended, invited. */
  other: WorldUser;
  /** A third channel, which joins a shared chat. */
  third: WorldUser;
  /**
   * The person who receives the personal messages: balances, strikes, grants and invitations are
   * keyed by this id. For moderation topics the same user is the reader whose id comes before the
   * channel's.
   */
  viewer: WorldUser;
  /**
   * The user who acts in chat: redeems rewards, gives gifts, leads the cheer board and conducts
   * the zelvane. Also the default target of moderator actions, so it stands for someone other than
   * the viewer in those entries.
   */
  chatter: WorldUser;
  /**
   * Named as the creator of moderation actions, as the one who pins the ordinary pin and as the
   * second entry of the cheer board.
   */
  moderator: WorldUser;
  /** The channel's clips. */
  clips: WorldClip[];
  /**
   * The moment the examples are built for, in milliseconds since the epoch. Timestamps and expiry
   * times are offsets from it, and some ids contain it, so one Cast gives the same output each
   * time while a later one gives new ids there.
   */
  now: number;
}

/**
 * A function rather than a finished pair, because ids and times are known only once a Cast exists.
 * The payload is unknown on purpose of typing: the compiler checks that there is a topic and a
 * second element, but not that the payload's shape suits that topic, so a mistyped field passes
 * unnoticed.
 */
type Example = (cast: Cast) => readonly [topics.PushTopic<unknown>, payload: unknown];

/**
 * In milliseconds, the unit of Cast.now, so it can be added to it directly. Fields that count in
 * seconds need a division first, as in pin-longer, where 60 * MINUTE is added before dividing by
 * 1000.
 */
const MINUTE = 60_000;
/**
 * Takes epoch milliseconds and returns a UTC string in ISO 8601 form. A NaN or out-of-range number
 * makes toISOString throw a RangeError, so a bad Cast.now fails here instead of travelling on in a
 * payload.
 */
const at = (ms: number) => new Date(ms).toISOString();

/**
 * The votes argument is the count of the second choice; the first gets three times as many, so 12
 * gives 36 against 12 and the harbour leads by a fixed ratio unless votes is 0. The remaining time
 * is the full minute while ACTIVE and 0 for any other status. MINUTE and durationSeconds describe
 * the same length in different units, so change them together. The id is fixed, which ties the
 * start, votes and end messages to one poll.
 */
export const examplePoll = ({ now }: Pick<Cast, 'now'>, status: Poll['status'], votes: number): Poll => ({
  id: 'example-poll',
  title: 'Where to next?',
  status,
  choices: [
    { id: 'harbour', title: 'The harbour', totalVotes: votes * 3 },
    { id: 'quarry', title: 'The old quarry', totalVotes: votes },
  ],
  durationSeconds: 60,
  remainingDurationMilliseconds: status === 'ACTIVE' ? MINUTE : 0,
  startedAt: at(now),
  settings: { communityPointsVotes: { isEnabled: true, cost: 100 } },
});

/**
 * Starts from an open prediction and spreads change last, so a passed field wins over the default.
 * The merge is shallow: passing outcomes replaces the whole list, not one entry. A result must
 * name an outcome id that exists in that list, as prediction-result does with yes. The id is also
 * written out by hand in prediction-placed, so a new id has to be changed in both places.
 */
export const examplePrediction = (
  cast: Pick<Cast, 'now' | 'chatter'>,
  change: Partial<Prediction> = {},
): Prediction => ({
  id: 'example-prediction',
  title: 'Do we finish this tonight?',
  status: 'ACTIVE',
  createdAt: at(cast.now),
  lockedAt: null,
  endedAt: null,
  predictionWindowSeconds: 120,
  outcomes: [
    {
      id: 'yes',
      title: 'Of course',
      color: 'BLUE',
      totalPoints: 12_400,
      totalUsers: 48,
      topPredictors: [{ id: 'example-stake', points: 5_000, user: cast.chatter }],
    },
    { id: 'no', title: 'Never', color: 'PINK', totalPoints: 8_150, totalUsers: 31, topPredictors: [] },
  ],
  winningOutcome: null,
  ...change,
});

/** A cheer board's scores by user id, highest first. */
export const exampleCheers = (cast: Pick<Cast, 'chatter' | 'moderator' | 'viewer'>): [string, number][] => [
  [cast.chatter.id, 900],
  [cast.moderator.id, 400],
  [cast.viewer.id, 100],
];

/**
 * Most viewed first. toSorted returns a new array, so the Cast's clips keep their order. Number
 * converts the counts before subtracting, which makes the comparison numeric even for counts held
 * as text: 1000 ranks above 900, where comparing strings would put 900 first. Clips with equal
 * counts keep their relative order, because the sort is stable.
 */
export const byViews = (clips: WorldClip[]): WorldClip[] =>
  clips.toSorted((a, b) => Number(b.viewCount) - Number(a.viewCount));

/**
 * Only the current count varies; the target stays 100, so the argument reads as a percentage. The
 * entries step through 0, 50 and 100. The state is ACTIVE for any count, which leaves the message
 * type given to goalPayload to tell progress from a goal reached or finished.
 */
export const exampleGoal = (currentContributions: number): CreatorGoal => ({
  id: 'example-goal',
  contributionType: 'NEW_SUBS',
  description: 'A second camera',
  currentContributions,
  targetContributions: 100,
  state: 'ACTIVE',
});

/**
 * A moderator's pin of a message that the chatter sent one minute before now, ending 20 minutes
 * after it. The paid variant spreads this object and overrides id, type and pinnedBy, then adds
 * metadata. The entries pin-longer and unpin repeat the id example-pin as plain text, so they
 * affect this pin and not the paid one; renaming it here means renaming it there.
 */
export const examplePin = ({
  chatter,
  moderator,
  now,
}: Pick<Cast, 'chatter' | 'moderator' | 'now'>): Pin => ({
  id: 'example-pin',
  type: 'MOD',
  startsAt: at(now),
  updatedAt: at(now),
  endsAt: at(now + 20 * MINUTE),
  pinnedBy: moderator,
  pinnedMessage: {
    id: 'example-pinned-message',
    sentAt: at(now - MINUTE),
    sender: chatter,
    content: {
      text: 'We start again at nine, bring tea',
      fragments: [{ text: 'We start again at nine, bring tea' }],
    },
  },
});

/**
 * The raid runs from the channel to the other channel, and swapping the two would reverse it.
 * createdAt is a plain number of milliseconds, ten seconds before now, not an ISO string as in the
 * poll and prediction. The same raid serves for start, go and cancel, where only the message type
 * passed to raidPayload differs.
 */
export const exampleRaid = ({ channel, other, now }: Cast): Raid => ({
  id: 'example-raid',
  source: channel,
  target: other,
  viewers: 48,
  remainingSeconds: 80,
  createdAt: now - 10_000,
});

/** The id of every boost in the examples. */
export const EXAMPLE_BOOST_ID = 'example-boost';

/**
 * The target is fixed at 100, so progress is a percentage: 30 for boost-progress, 100 for a
 * fulfilled end and 40 for a cancelled one. Both endings use the same type and differ in
 * ending_reason, which change adds beside boost_orders. Since change is spread last, a
 * boost_orders key inside it would replace the order built here.
 */
const boost =
  (type: string, progress: number, change: object = {}): Example =>
  ({ channel }) => [
    topics.communityBoost(channel.id),
    {
      type,
      data: { boost_orders: [{ ID: EXAMPLE_BOOST_ID, GoalProgress: progress, GoalTarget: 100 }], ...change },
    },
  ];

/**
 * Points count towards a goal of 50,000, so the progress entry with 30,000 shows 60 percent and
 * the end entry shows a full bar. The type alone doesn't identify the phase:
 * community-goal-updated serves both the start and the end, and status tells them apart with
 * STARTED or ENDED.
 */
const challenge =
  (type: string, points: number, status: string): Example =>
  ({ channel }) => [
    topics.communityChallenge(channel.id),
    {
      type,
      data: {
        community_goal: {
          id: 'example-challenge',
          title: 'One song in another language',
          description: 'Chat picks the language.',
          points_contributed: points,
          goal_amount: 50_000,
          status,
          goal_type: 'COMMUNITY',
        },
      },
    },
  ];

/**
 * The third channel is a participant only for the type session-updated, which is how the change
 * entry shows someone joining: two participants at the start, three after the change, two again in
 * the end message. The flag ended sets the session to ENDED and its participants to LEFT together.
 * The channel itself is host, and also comes first among the participants.
 */
const sharedChat =
  (type: string, ended = false): Example =>
  ({ channel, other, third, now }) => [
    topics.sharedChatSession(channel.id),
    {
      type,
      data: {
        timestamp: at(now),
        session: {
          session_id: 'example-shared-chat',
          host_channel_id: channel.id,
          status: ended ? 'ENDED' : 'ACTIVE',
          participants: [channel, other, ...(type === 'session-updated' ? [third] : [])].map(({ id }) => ({
            participant_id: `participant-${id}`,
            channel_id: id,
            status: ended ? 'LEFT' : 'ACTIVE',
          })),
          created_at: at(now),
          updated_at: at(now),
        },
      },
    },
  ];

/**
 * Makes an entry from a topic function, an action name and the action's arguments. The topic
 * function must take the viewer's id first and the channel's id second; both are strings, so a
 * swapped order would compile. The target is the chatter unless a fourth argument picks someone
 * else, as own-message-delete does to aim at the viewer. args is a function since logins come from
 * the Cast, and its order matters: chatter-timeout gives login, 600, spam. The id comes from the
 * action, so repeated sends of one entry carry the same id.
 */
const moderation =
  (
    reader: (userID: string, channelID: string) => topics.PushTopic<unknown>,
    action: string,
    args: (cast: Cast) => string[],
    target: (cast: Cast) => WorldUser = ({ chatter }) => chatter,
  ): Example =>
  (cast) => [
    reader(cast.viewer.id, cast.channel.id),
    {
      type: 'moderation_action',
      data: {
        id: `example-${action}`,
        moderation_action: action,
        args: args(cast),
        created_by: cast.moderator.login,
        created_by_user_id: cast.moderator.id,
        target_user_id: target(cast).id,
        target_user_login: target(cast).login,
      },
    },
  ];

/** What a moderator did to the viewer. */
const strike =
  (action: string, change: object = {}): Example =>
  ({ viewer, channel }) => [
    topics.chatRoomsUser(viewer.id),
    {
      type: 'user_moderation_action',
      data: { action, target_id: viewer.id, channel_id: channel.id, id: `example-${action}`, ...change },
    },
  ];

/**
 * Derives the action from the type: moderator_added gives mod, and any other string gives unmod,
 * so a misspelt type turns silently into a removal. The viewer is the one whose role changes, and
 * the channel's own login is named as the creator, not the moderator's.
 */
const role =
  (type: string): Example =>
  ({ viewer, channel }) => [
    topics.selfRoleChange(viewer.id, channel.id),
    {
      type,
      data: {
        moderation_action: type === 'moderator_added' ? 'mod' : 'unmod',
        target_user_id: viewer.id,
        target_user_login: viewer.login,
        created_by: channel.login,
      },
    },
  ];

/**
 * Each level needs 1,600, and progression counts within the current level only. The total adds the
 * levels already completed: level 1 with 200 gives 200, level 2 with 0 gives 1,600, and level 3
 * with 400 gives 400 + 2 * 1,600 = 3,600. Levels start at 1; a 0 would make the total fall below
 * the progression. The 1,600 appears twice and must stay equal. Keys in change are added last, and
 * would replace progress whole if they named it.
 */
const zelvaneData = (level: number, progression: number, change: object = {}) => ({
  id: 'example-zelvane',
  progress: { level: { value: level }, progression, goal: 1_600, total: progression + (level - 1) * 1_600 },
  ...change,
});

/**
 * The extra fields of a start message, merged into zelvaneData by zelvane-start only; the
 * progress, level-up and end entries leave them out. The run expires five minutes after now. The
 * conductor's five SUBS match the SUBS line in participations, so change both if the quantity
 * changes.
 */
const zelvaneExecution = ({ chatter, now }: Cast) => ({
  startedAt: at(now),
  expiresAt: at(now + 5 * MINUTE),
  isActive: true,
  isGoldenPelkoTrain: false,
  isTreasureTrain: false,
  conductors: [
    {
      source: 'SUBS',
      user: { id: chatter.id, displayName: chatter.displayName },
      participation: [{ source: 'SUBS', quantity: 5 }],
    },
  ],
  participations: [
    { source: 'ZIBS', action: 'CHEER', quantity: 400 },
    { source: 'SUBS', action: 'TIER_1_SUB', quantity: 5 },
  ],
  config: {
    primaryHexColor: '1F69FF',
    calloutEmote: { id: '25', token: 'Grinny' },
    participationConversionRates: [],
    potentialRewards: [{ level: 1, value: { type: 'EMOTE', emote: { id: '25', token: 'Grinny' } } }],
  },
});

/**
 * Puts the type and the data on the channel's zelvane topic. data is a function so that it can
 * read the Cast when the entry runs; entries that need nothing from it, such as zelvane-level-up,
 * pass one without parameters. The trovik-start entry uses the same topic and the same type as
 * zelvane-start, and stands out by its variantTrainDetails.
 */
const zelvane =
  (type: string, data: (cast: Cast) => object): Example =>
  (cast) => [topics.zelvane(cast.channel.id), { type, data: data(cast) }];

/**
 * Returns an object with a single data key, so callers spread it beside their own type instead of
 * nesting it under data again. The chatter is the one who redeems. change is spread inside
 * redemption, at the level of id and user, which is where the callers put reward and, for a
 * celebration, redemption_metadata.
 */
const redemption = ({ chatter, channel, now }: Cast, change: object) => ({
  data: {
    redemption: {
      id: 'example-redemption',
      channel_id: channel.id,
      redeemed_at: at(now),
      user: { id: chatter.id, login: chatter.login, display_name: chatter.displayName },
      ...change,
    },
  },
});

/**
 * Shared by reward-new, which passes this very object, and reward-change, which copies it with
 * cost 750 in place of 500. Treat it as read-only: a consumer that altered the object from
 * reward-new would change later examples too. reward-gone and reward-redeemed repeat its id as
 * text and have to follow if it changes.
 */
const reward = {
  id: 'example-reward',
  title: 'Pick the next song',
  cost: 500,
  prompt: 'Which one?',
  background_color: '#3A86FF',
  is_enabled: true,
  is_in_stock: true,
  is_paused: false,
  is_user_input_required: true,
  is_sub_only: false,
};

/**
 * Reads the channel from the Cast and returns just the two fields common to the queue messages.
 * queue-opened uses them as the whole data, while queue-joined spreads them and adds its settings
 * and the viewer who joined.
 */
const queueData = ({ channel }: Cast, status: string) => ({ channel_id: channel.id, queue_status: status });

/** One or more for every kind of push message. */
export const examples = {
  // The stream
  'stream-up': ({ channel }) => [topics.videoPlayback(channel.id), { type: 'stream-up' }],
  'stream-down': ({ channel }) => [topics.videoPlayback(channel.id), { type: 'stream-down' }],
  // A channel without a stream gives 0 viewers instead of failing, which can happen when castOf
  // was given a channel that isn't live. The count is read when the entry runs, so it follows the
  // world's current value.
  viewcount: ({ channel }) => [
    topics.videoPlayback(channel.id),
    { type: 'viewcount', viewers: channel.stream?.viewersCount ?? 0, collaboration_viewers: null },
  ],
  // Goes out on the same topic as stream-up, stream-down and viewcount, so a receiver tells these
  // four apart by type alone.
  commercial: ({ channel }) => [topics.videoPlayback(channel.id), { type: 'commercial', length: 30 }],
  'branded-content': ({ channel }) => [
    topics.contentPolicyProperties(channel.id),
    { type: 'content-policy-updated', data: { has_branded_content: true } },
  ],
  'category-change': ({ channel }) => [
    topics.broadcastSettingsUpdate(channel.id),
    {
      type: 'broadcast_settings_update',
      channel_id: channel.id,
      game_id: '12',
      old_game_id: '11',
      game: 'Chess',
    },
  ],
  'content-labels': ({ channel }) => [
    topics.contentClassificationLabels(channel.id),
    {
      type: 'channel-ccls-updated',
      jitter: 2_000,
      content_classification_labels: [{ label_id: 'Gambling', localized_name: { en: 'Gambling' } }],
    },
  ],
  'new-video-token': ({ viewer, channel }) => [
    topics.refetchVideoToken(viewer.id),
    { type: 'refetch_video_token', data: { channel_id: channel.id } },
  ],

  // The chat room
  'chat-delay': ({ channel }) => [
    topics.streamChatRoomDelay(channel.id),
    {
      type: 'updated_room',
      data: { room: { channel_id: channel.id, modes: { chat_delay_duration_seconds: 2.5 } } },
    },
  ],
  'extension-message': ({ channel, now }) => [
    topics.extensionChatMessages(channel.id),
    {
      type: 'extension_message',
      data: {
        id: 'example-extension-message',
        sent_at: at(now),
        content: { text: 'Lap 12 of 40', fragments: [{ text: 'Lap 12 of 40' }] },
        sender: {
          extension_client_id: 'lap-counter',
          extension_version: '1.0',
          display_name: 'Lap counter',
          chat_color: '#008000',
          badges: [],
        },
      },
    },
  ],
  // The topic belongs to the viewer, although the text is about the channel. The channel appears
  // only by display name inside the body; the payload carries no channel id that a receiver could
  // use to look it up.
  notification: ({ viewer, channel }) => [
    topics.onsiteNotifications(viewer.id),
    {
      type: 'create',
      data: {
        notification: {
          id: 'example-notification',
          type: 'live',
          display_type: 'TOAST',
          read: false,
          data_blocks: [{ id: 'title', content: { body: `${channel.displayName} is live` } }],
        },
      },
    },
  ],
  'preference-change': ({ viewer }) => [
    topics.userPreferencesUpdate(viewer.id),
    {
      data: {
        setting_name: 'chat-ui-settings:accessibility:gifs-enabled',
        new_value: false,
        user_id: viewer.id,
      },
    },
  ],

  // Polls, predictions, goals
  'poll-start': (cast) => [
    topics.channelPoll(cast.channel.id),
    pollPayload('POLL_CREATE', examplePoll(cast, 'ACTIVE', 0)),
  ],
  'poll-votes': (cast) => [
    topics.channelPoll(cast.channel.id),
    pollPayload('POLL_UPDATE', examplePoll(cast, 'ACTIVE', 12)),
  ],
  'poll-end': (cast) => [
    topics.channelPoll(cast.channel.id),
    pollPayload('POLL_COMPLETE', examplePoll(cast, 'COMPLETED', 20)),
  ],
  'poll-gone': (cast) => [
    topics.channelPoll(cast.channel.id),
    pollPayload('POLL_ARCHIVE', examplePoll(cast, 'ARCHIVED', 20)),
  ],
  'prediction-start': (cast) => [
    topics.communityPrediction(cast.channel.id),
    predictionPayload('event-created', examplePrediction(cast), cast.now),
  ],
  'prediction-locked': (cast) => [
    topics.communityPrediction(cast.channel.id),
    predictionPayload('event-updated', examplePrediction(cast, { status: 'LOCKED' }), cast.now),
  ],
  'prediction-result': (cast) => [
    topics.communityPrediction(cast.channel.id),
    predictionPayload(
      'event-updated',
      examplePrediction(cast, { status: 'RESOLVED', endedAt: at(cast.now), winningOutcome: { id: 'yes' } }),
      cast.now,
    ),
  ],
  'prediction-placed': ({ viewer, now }) => [
    topics.predictionsUser(viewer.id),
    {
      type: 'prediction-placed',
      data: {
        timestamp: at(now),
        prediction: { id: 'example-stake', event_id: 'example-prediction', outcome_id: 'yes', points: 50 },
      },
    },
  ],
  'boost-start': boost('community-boost-start', 0),
  'boost-progress': boost('community-boost-progression', 30),
  'boost-end': boost('community-boost-end', 100, { ending_reason: 'FULFILLED' }),
  'boost-cancel': boost('community-boost-end', 40, { ending_reason: 'CANCELED' }),
  'goal-start': ({ channel }) => [
    topics.creatorGoal(channel.id),
    goalPayload('goal_created', exampleGoal(0)),
  ],
  'goal-progress': ({ channel, chatter }) => [
    topics.creatorGoal(channel.id),
    goalPayload('goal_updated', exampleGoal(50), chatter, 50),
  ],
  'goal-reached': ({ channel, chatter }) => [
    topics.creatorGoal(channel.id),
    goalPayload('goal_achieved', exampleGoal(100), chatter),
  ],
  'goal-end': ({ channel }) => [
    topics.creatorGoal(channel.id),
    goalPayload('goal_finished', exampleGoal(100)),
  ],
  'challenge-announced': challenge('community-goal-created', 0, 'UNSTARTED'),
  'challenge-start': challenge('community-goal-updated', 0, 'STARTED'),
  'challenge-progress': challenge('community-goal-contribution', 30_000, 'STARTED'),
  'challenge-end': challenge('community-goal-updated', 50_000, 'ENDED'),
  // The rank is the position plus one, so the list from exampleCheers must already be sorted from
  // highest to lowest: 900, 400, 100 become ranks 1, 2, 3. The rest pattern gathers moderator and
  // viewer in cast, and chatter is put back because it was taken out by name. Inside the callback,
  // at is the index and hides the time helper of the same name. The payload has no type field;
  // event names the chatter, who is also first in the list.
  leaderboard: ({ channel, chatter, ...cast }) => [
    topics.userLeaderboard(`${channel.id}-zibs`),
    {
      top: exampleCheers({ ...cast, chatter }).map(([id, score], at) => ({
        entry_key: id,
        rank: at + 1,
        score,
      })),
      event: {
        entry_key: chatter.id,
        metadata: { login: chatter.login, display_name: chatter.displayName },
      },
    },
  ],
  'clip-leaderboard': ({ channel, clips }) => [
    topics.clipLeaderboard(`${channel.id}-clips`),
    {
      new_leaderboard: byViews(clips).map((clip, at) => {
        // The cast only satisfies the compiler and checks nothing at run time. Each clip in the
        // Cast therefore needs a curator, since reading the id of a missing one throws and the
        // whole message fails to build.
        const curator = clip.curator as WorldUser;
        // The rank comes from the order byViews produced, starting at 1. The score is the clip's
        // viewCount as the world holds it, without the conversion to a number that the sort
        // applies. A channel with no clips yields an empty new_leaderboard, not an error.
        return {
          rank: at + 1,
          score: clip.viewCount,
          clip_slug: clip.slug,
          clip_title: clip.title,
          clip_thumbnail_url: clip.thumbnailURL,
          clip_url: clip.url,
          curator_id: curator.id,
          curator_login: curator.login,
          curator_display_name: curator.displayName,
        };
      }),
    },
  ],

  // Events of the channel
  pin: (cast) => [topics.pinnedChat(cast.channel.id), pinPayload(examplePin(cast))],
  'pin-paid': (cast) => [
    topics.pinnedChat(cast.channel.id),
    pinPayload({
      ...examplePin(cast),
      id: `example-paid-pin-${cast.now}`,
      type: 'PAID',
      pinnedBy: cast.chatter,
      metadata: { zibsAmount: 500, level: 'THREE' },
    }),
  ],
  'pin-longer': ({ channel, now }) => [
    topics.pinnedChat(channel.id),
    {
      type: 'update-message',
      data: {
        id: 'example-pin',
        ends_at: Math.floor((now + 60 * MINUTE) / 1000),
        updated_at: Math.floor(now / 1000),
      },
    },
  ],
  // Carries nothing but the id, which has to equal the one in examplePin for the pin to be found.
  // The paid pin gets an id that contains now, so this message doesn't name it.
  unpin: ({ channel }) => [
    topics.pinnedChat(channel.id),
    { type: 'unpin-message', data: { id: 'example-pin' } },
  ],
  'raid-start': (cast) => [topics.raid(cast.channel.id), raidPayload('raid_start_v2', exampleRaid(cast))],
  'raid-go': (cast) => [topics.raid(cast.channel.id), raidPayload('raid_go_v2', exampleRaid(cast))],
  'raid-cancel': (cast) => [topics.raid(cast.channel.id), raidPayload('raid_cancel_v2', exampleRaid(cast))],
  // The channel comes first, then the moderator, then the recommended channel. All three are
  // passed as WorldUser, so the compiler can't notice if two of them change places.
  shoutout: ({ channel, moderator, other }) => [
    topics.shoutout(channel.id),
    shoutoutPayload('example-shoutout', channel, moderator, other),
  ],
  // One purchase of five gifts by the chatter. The id is constant, so sending the entry twice
  // repeats the same purchase id, unlike the promotion entry, whose id contains the time.
  gifts: ({ channel, chatter }) => [
    topics.mysteryGiftPurchase(channel.id),
    giftPayload('example-gifts', chatter, 5),
  ],
  'shared-chat-start': sharedChat('session-started'),
  'shared-chat-change': sharedChat('session-updated'),
  'shared-chat-end': sharedChat('session-ended', true),

  // Zelvane
  'zelvane-approaching': ({ channel, now }) => [
    topics.zelvaneApproaching(channel.id),
    {
      type: 'zelvane-approaching',
      data: {
        channel_id: channel.id,
        goal: 6,
        events_remaining_durations: { 1: 30, 2: 90 },
        is_golden_pelko_train: false,
        zelvane_type: 'REGULAR',
        expires_at: at(now + 5 * MINUTE),
      },
    },
  ],
  'zelvane-start': zelvane('zelvane-start', (cast) => zelvaneData(1, 200, zelvaneExecution(cast))),
  'zelvane-progress': zelvane('zelvane-progression', ({ now }) => zelvaneData(1, 900, { sequence_id: now })),
  'zelvane-level-up': zelvane('zelvane-level-up', () => zelvaneData(2, 0)),
  'zelvane-end': zelvane('zelvane-end', () => zelvaneData(3, 400, { end_reason: 'COMPLETED' })),
  'trovik-start': zelvane('zelvane-start', ({ chatter }) =>
    zelvaneData(1, 100, {
      variantTrainDetails: {
        __typename: topics.TROVIK_TRAIN_DETAILS_TYPENAME,
        deteriorationStage: 'HEALTHY',
      },
      trovik_hits: [{ display_name: chatter.displayName, hit_size: 'SMALL' }],
    }),
  ),
  'zelvane-conductor': ({ channel, chatter }) => [
    topics.zelvaneConductors(channel.id),
    {
      type: 'zelvane-conductor-update',
      data: {
        id: 'example-conductor',
        source: 'SUBS',
        user: {
          id: chatter.id,
          login: chatter.login,
          display_name: chatter.displayName,
          profile_image_url: chatter.profileImageURL,
        },
        participations: [{ source: 'SUBS', quantity: 5 }],
      },
    },
  ],
  'zelvane-rewards': ({ viewer, channel }) => [
    topics.zelvaneRewards(viewer.id),
    {
      type: 'zelvane-rewards',
      data: {
        zelvane_id: 'example-zelvane',
        channel_id: channel.id,
        completed_level: 2,
        is_golden_pelko_train: false,
        rewards: [
          ...ZELVANE_EMOTES.map((emote) => ({ ...emote, type: 'EMOTE' })),
          { id: 'conductor', type: 'BADGE', badge_id: 'conductor/1' },
        ],
      },
    },
  ],
  'zelvane-eligibility': ({ viewer }) => [
    topics.zelvaneRewardEligibility(viewer.id),
    {
      type: 'zelvane-reward-eligibility',
      data: { zelvaneID: 'example-zelvane', userID: viewer.id, isEligibleForRewards: true },
    },
  ],

  // Moderation, as moderators see it and as it meets the viewer
  'chatter-timeout': moderation(topics.moderationActionNotices, 'timeout', ({ chatter }) => [
    chatter.login,
    '600',
    'spam',
  ]),
  'chatter-ban': moderation(topics.chatModerationActions, 'ban', ({ chatter }) => [chatter.login, 'spam']),
  'message-delete': moderation(topics.modLog, 'delete', ({ chatter }) => [
    chatter.login,
    'buy now',
    'example-message',
  ]),
  'own-message-delete': moderation(
    topics.selfModerationStatus,
    'delete_notification',
    () => ['my message'],
    ({ viewer }) => viewer,
  ),
  'chatter-warning': moderation(topics.moderationActionsStrikeStatus, 'warn', ({ chatter }) => [
    chatter.login,
    'Be kind',
  ]),
  'slow-mode': moderation(topics.modLog, 'slow', () => ['30']),
  'term-blocked': ({ viewer, channel, moderator }) => [
    topics.modLog(viewer.id, channel.id),
    {
      type: 'channel_terms_action',
      data: { type: 'add_blocked_term', requester_login: moderator.login, text: 'buy now' },
    },
  ],
  ban: strike('ban', { reason: 'spam' }),
  unban: strike('unban'),
  timeout: strike('timeout', { reason: 'spam', expires_in_ms: 600_000 }),
  untimeout: strike('untimeout'),
  warning: strike('warn', { reason: 'Be kind', chat_rules_cited: ['Be kind'] }),
  'made-moderator': role('moderator_added'),
  'no-moderator': role('moderator_removed'),
  'viewer-suspended': ({ viewer, now }) => [
    topics.userFLCIssued(viewer.id),
    { type: 'user-flc-update', data: { consequence_type: 'CHAT', expires_at: at(now + 1_440 * MINUTE) } },
  ],
  'channel-suspended': ({ channel, now }) => [
    topics.channelFLCIssued(channel.id),
    {
      type: 'channel-flc-update',
      data: { consequence_type: 'STREAMING', expires_at: at(now + 1_440 * MINUTE) },
    },
  ],
  'unban-request': ({ viewer, channel }) => [
    topics.unbanRequestUpdates(viewer.id, channel.id),
    {
      type: 'update_unban_request',
      data: { id: 'example-unban-request', status: 'APPROVED', resolver_message: 'Welcome back' },
    },
  ],
  'shield-mode': ({ channel }) => [
    topics.shieldMode(channel.id),
    { type: 'UPDATE_CHANNEL_MODERATION_MODE', data: { is_shield_mode_active: true } },
  ],
  'message-held': ({ viewer, channel, chatter, now }) => [
    topics.vodederQueue(viewer.id, channel.id),
    {
      type: 'caught_message',
      data: {
        id: `example-held-message-${now}`,
        status: 'PENDING',
        caught_message_reason: {
          reason: 'VodeDerCaughtMessageReason',
          vodeder_failure: { category: 'swearing' },
        },
        message: {
          sent_at: at(now),
          sender: { user_id: chatter.id, login: chatter.login, chat_color: chatter.chatColor },
          content: { text: 'darn laps', fragments: [{ text: 'darn', vodeder: {} }, { text: ' laps' }] },
        },
      },
    },
  ],
  'own-message-allowed': ({ viewer, channel }) => [
    topics.vodederMessageStatus(viewer.id, channel.id),
    { data: { message_id: 'example-held-message', status: 'ALLOWED' } },
  ],
  'low-trust-user': ({ viewer, channel, chatter, now }) => [
    topics.lowTrustUsers(viewer.id, channel.id),
    {
      type: 'low_trust_user_treatment_update',
      data: {
        target_user_id: chatter.id,
        target_user: chatter.login,
        target_user_display_name: chatter.displayName,
        low_trust_id: 'example-low-trust',
        channel_id: channel.id,
        treatment: 'RESTRICTED',
        types: ['MANUALLY_ADDED'],
        ban_evasion_evaluation: 'LIKELY_EVADER',
        updated_at: at(now),
      },
    },
  ],
  'low-trust-message': ({ viewer, channel, chatter, now }) => [
    topics.lowTrustUsers(viewer.id, channel.id),
    {
      type: 'low_trust_user_new_message',
      data: {
        message_id: 'example-low-trust-message',
        sent_at: at(now),
        message_content: { text: 'hello again' },
        low_trust_user: {
          id: chatter.id,
          channel_id: channel.id,
          treatment: 'RESTRICTED',
          types: ['MANUALLY_ADDED'],
          sender: {
            login: chatter.login,
            display_name: chatter.displayName,
            chat_color: chatter.chatColor,
            badges: [{ set_id: 'subscriber', version: '1' }],
          },
        },
      },
    },
  ],

  // Points and streaks
  'points-balance': ({ viewer, channel }) => [
    topics.communityPointsBalance(viewer.id),
    {
      type: 'points-balance',
      data: { balance: { channel_id: channel.id, user_id: viewer.id, balance: 1_200 } },
    },
  ],
  'points-earned': ({ viewer, channel }) => [
    topics.communityPointsAnimations(viewer.id),
    {
      type: 'points-earned',
      data: { point_gain: { channel_id: channel.id, total_points: 10, reason_code: 'WATCH' } },
    },
  ],
  'points-multiplied': ({ viewer, channel }) => [
    topics.communityPointsAnimations(viewer.id),
    {
      type: 'active-multipliers-updated',
      data: { active_multipliers: { channel_id: channel.id, multipliers: [{ factor: 0.2 }] } },
    },
  ],
  'bonus-available': ({ viewer, channel }) => [
    topics.communityPointsClaim(viewer.id),
    { type: 'claim-available', data: { claim: { id: 'example-bonus', channel_id: channel.id } } },
  ],
  'bonus-claimed': ({ viewer, channel }) => [
    topics.communityPointsClaim(viewer.id),
    { type: 'claim-claimed', data: { claim: { id: 'example-bonus', channel_id: channel.id } } },
  ],
  'reward-redeemed': (cast) => [
    topics.channelPointsRewardRedeemed(cast.channel.id),
    {
      type: 'reward-redeemed',
      ...redemption(cast, { reward: { id: 'example-reward', is_user_input_required: false } }),
    },
  ],
  // The reward is identified by reward_type and has no id, in contrast to reward-redeemed, which
  // names a custom reward. The emote sits in redemption_metadata next to reward, inside the
  // redemption, because that is the level at which redemption merges its second argument.
  celebration: (cast) => [
    topics.channelPointsCelebrationRedeemed(cast.channel.id),
    {
      type: 'automatic-reward-redeemed',
      ...redemption(cast, {
        reward: { reward_type: 'CELEBRATION' },
        redemption_metadata: { celebration_emote_metadata: { emote: { id: '25', token: 'Grinny' } } },
      }),
    },
  ],
  'reward-new': ({ channel }) => [
    topics.rewardSettings(channel.id),
    { type: 'custom-reward-created', data: { new_reward: reward } },
  ],
  'reward-change': ({ channel }) => [
    topics.rewardSettings(channel.id),
    { type: 'custom-reward-updated', data: { updated_reward: { ...reward, cost: 750 } } },
  ],
  'reward-gone': ({ channel }) => [
    topics.rewardSettings(channel.id),
    { type: 'custom-reward-deleted', data: { deleted_reward: { id: 'example-reward' } } },
  ],
  'automatic-reward-change': ({ channel }) => [
    topics.rewardSettings(channel.id),
    {
      type: 'automatic-reward-updated',
      data: {
        updated_reward: {
          reward_type: 'SEND_HIGHLIGHTED_MESSAGE',
          cost: 200,
          is_enabled: true,
          is_in_stock: true,
          default_zibs_cost: 0,
        },
      },
    },
  ],
  'points-settings': ({ channel }) => [
    topics.channelPointsSettings(channel.id),
    {
      type: 'channel-settings-update',
      data: { settings: { channel_id: channel.id, is_enabled: true, name: 'Shells' } },
    },
  ],
  'weekly-rewards': ({ viewer, channel }) => [
    topics.weeklyRewardsProgress(viewer.id, channel.id),
    { type: 'weekly-rewards', daysVisitedThisWeek: 3, accumulatedWeeks: 1, notificationType: 'VISIT' },
  ],
  'watch-streak': ({ viewer }) => [
    topics.watchStreak(viewer.id),
    {
      type: 'watch-streak',
      data: {
        milestone_id: 'example-streak',
        share_status: 'NONE',
        watch_streak_value: '5',
        watch_streak_threshold: 5,
        watch_streak_reset: false,
        watch_streak_reward: 450,
      },
    },
  ],
  'streak-recovered': ({ viewer, channel }) => [
    topics.streakRecovery(viewer.id),
    {
      type: 'streak-recovered',
      data: { channel_id: channel.id, watch_streak_value: '5', missed_streams: [] },
    },
  ],

  // What the viewer has and is offered
  'zibs-balance': ({ viewer }) => [
    topics.userZibsBalance(viewer.id),
    { type: 'balance_update', message_type: 'balance_update', data: { user_id: viewer.id, balance: 900 } },
  ],
  'cheer-settings': ({ channel }) => [
    topics.channelCheerSettings(channel.id),
    { type: 'channel_settings_update', updates: { minimum_zibs: 1, minimum_zibs_emote: 10 } },
  ],
  'emotes-granted': ({ viewer }) => [
    topics.userEmoteEntitlements(viewer.id),
    {
      action: 'GRANT',
      user_id: viewer.id,
      emote_sets: [{ id: GRANTED_EMOTES[0].setID, emotes: GRANTED_EMOTES }],
    },
  ],
  'drop-progress': ({ viewer, channel }) => [
    topics.userDropEvents(viewer.id),
    { type: 'drop-progress', data: { channel_id: channel.id, drop_id: 'example-drop' } },
  ],
  'chest-granted': ({ viewer }) => [
    topics.userChestGrants(viewer.id),
    { type: 'chest-granted', data: { chest_type: 'FREE', chests_granted: 1 } },
  ],
  'chest-opened': ({ viewer }) => [
    topics.userEmoteChestEvents(viewer.id),
    {
      type: 'OPEN',
      open: {
        results: [{ emote_id: '25', token: 'Grinny', tier: 'CHEST_TIER_2' }],
        duplicates_opened: 0,
        crafting_progress: 1,
        dupes_per_bonus: 5,
        token_id: 'example-chest',
      },
    },
  ],
  // The id contains now, so a Cast built at a later moment announces a new promotion instead of
  // repeating the old one. It expires one hour after now. The fields lie at the top level with
  // neither type nor data, and the offer id begins with the channel's id so that it belongs to the
  // same channel as channel_id.
  promotion: ({ viewer, channel, now }) => [
    topics.userPromotionActivation(viewer.id),
    {
      channel_id: channel.id,
      promotion_id: `example-promotion-${now}`,
      discount_percent: 15,
      expired_at: at(now + 60 * MINUTE),
      offer_ids_by_platform: { ANDROID: [`${channel.id}-1000-1m-ANDROID`] },
    },
  ],
  // The channel_id stands beside type, not inside a data object as in many other entries. The
  // subscriber isn't in the payload; only the topic, keyed by the viewer's id, tells who it is.
  subscribed: ({ viewer, channel }) => [
    topics.userSubscribe(viewer.id),
    { type: 'user-subscribed', channel_id: channel.id },
  ],
  'private-callout': ({ viewer, now }) => [
    topics.userPrivateCallouts(viewer.id),
    {
      type: 'send-private-callout',
      data: {
        private_callout: {
          id: `example-callout-${now}`,
          type: 'announcement',
          body: 'Thanks for watching tonight!',
        },
      },
    },
  ],
  // The target fields describe the channel that was followed. The follower is the viewer and
  // appears only through the topic, so the payload alone doesn't say who followed.
  followed: ({ viewer, channel, now }) => [
    topics.userFollows(viewer.id),
    {
      type: 'user-followed',
      timestamp: at(now),
      target_user_id: channel.id,
      target_username: channel.login,
      target_display_name: channel.displayName,
    },
  ],

  // Acting together
  'costream-joined': ({ channel, other }) => [
    topics.collaborationGroup(channel.id),
    {
      type: 'group-user-added',
      data: {
        group_id: 'example-group',
        users: [
          {
            user_id: other.id,
            login: other.login,
            display_name: other.displayName,
            status: 'ACTIVE',
            role: 'GUEST',
          },
        ],
      },
    },
  ],
  'costream-over': ({ channel }) => [
    topics.collaborationGroup(channel.id),
    { type: 'group-disbanded', data: { group_id: 'example-group' } },
  ],
  'costream-invitation': ({ viewer }) => [
    topics.collaborationGroupUser(viewer.id),
    {
      type: 'collaborator-updated',
      data: {
        operation: 'INVITED',
        user: {
          user_id: viewer.id,
          login: viewer.login,
          display_name: viewer.displayName,
          status: 'PENDING',
          role: 'GUEST',
        },
      },
    },
  ],
  'call-started': ({ channel }) => [
    topics.stagemateSession(channel.id),
    { type: 'call-started', data: { session_id: 'example-call' } },
  ],
  'call-ended': ({ channel }) => [topics.stagemateSession(channel.id), { type: 'call-ended' }],
  'queue-opened': (cast) => [
    topics.requestToJoin(cast.channel.id),
    { type: 'request-to-join-queue-update', data: queueData(cast, 'OPEN') },
  ],
  'queue-joined': (cast) => [
    topics.requestToJoin(cast.channel.id),
    {
      type: 'request-to-join-viewer-update',
      data: {
        ...queueData(cast, 'OPEN'),
        followers_enabled: false,
        subs_enabled: false,
        audio_only_enabled: false,
        minimum_sub_length: 0,
        minimum_follow_length: 0,
        updated_count: 1,
        viewer_added: [{ viewer_id: cast.viewer.id }],
        viewers_removed: [],
      },
    },
  ],
  'queue-cleared': ({ channel }) => [
    topics.requestToJoin(channel.id),
    { type: 'request-to-join-queue-cleared' },
  ],
  // The kind is given in message_type, and there is no top-level type, so a receiver that looks
  // only at type won't recognise it. last_event repeats the kind in capitals, with now as its
  // timestamp.
  sponsorship: ({ channel, now }) => [
    topics.sponsorshipCampaign(channel.id),
    {
      message_type: 'campaign-instance-update',
      data: {
        fetch_delay_amount: 3,
        requires_video_token_refresh: false,
        last_event: { type: 'CAMPAIGN_INSTANCE_UPDATE', timestamp: at(now) },
        campaign_instance: {
          id: 'example-campaign-instance',
          campaign: { id: 'example-campaign', advertiser_name: 'Lumo' },
          activation_progressions: [{ id: 'example-progression', state: 'ACTIVE' }],
        },
      },
    },
  ],
} satisfies Record<string, Example>;

/**
 * The union of the literal entry names. It stays exact because examples is checked with satisfies;
 * annotating the table as a Record with string keys would widen this type to string, and misspelt
 * names would then compile. Adding an entry extends the union by itself.
 */
export type ExampleName = keyof typeof examples;

/** The people of these logins where there are any, else those the world has to offer. */
export function castOf(world: World, given: { channel?: unknown; viewer?: unknown } = {}): Cast {
  // Read once, so that channel, other and third are chosen from the same list. With no channel
  // given, the list needs at least three entries to fill all three roles; the casts below hide a
  // shortage from the compiler, and the role would then be undefined.
  const live = world.liveChannels();
  // A truthiness test, so an empty string counts as no channel and falls back to the first live
  // one. A given channel needn't be in the live list.
  const channel = given.channel ? requireUser(world, given.channel) : (live[0] as WorldUser);
  // Picks the second live channel, or the first when the second is already the channel, so the two
  // differ. For example, with live channels A, B and C: channel A gives B, channel B gives A, and
  // both C and a channel that isn't live give B. The test compares object identity, so requireUser
  // must hand back the same object that the live list holds.
  const other = live[channel === live[1] ? 0 : 1] as WorldUser;
  // Takes the first two chatters by position, so their order decides who acts and who moderates.
  // The cast claims that both exist; with fewer than two, moderator is undefined and the entries
  // that read its id throw.
  const [chatter, moderator] = world.chatters() as [WorldUser, WorldUser];
  // The third is the first live channel that is neither of the other two: for A, B and C with
  // channel B and other A, it is C. The viewer falls back to me only for null or undefined, so an
  // empty string still goes to requireUser, unlike the channel above. Clips are matched by object
  // identity with the broadcaster, and a channel without any gets an empty list. The time is read
  // once here, so all timestamps built from one Cast agree.
  return {
    channel,
    other,
    third: live.find((each) => each !== channel && each !== other) as WorldUser,
    viewer: requireUser(world, given.viewer ?? 'me'),
    chatter,
    moderator,
    clips: [...world.clips.values()].filter(({ broadcaster }) => broadcaster === channel),
    now: world.now(),
  };
}

/*
 * Turns pushes about a channel's stream, its chat room, the users its moderators watch and the
 * viewer's own notifications and preferences into typed messages. Each topic joins a prefix to a
 * parser, and the delay and modes topics read the same updated_room push for different purposes.
 * Some messages carry the new state itself, while others only name the channel, which leaves the
 * consumer to fetch what changed. Video token refetches and extension chat are plain push topics;
 * the others go through factTopic.
 */
import { isRecord } from '#app/platform';
import { factTopic, pushTopic, viewerInChannelTopic } from './push-topic';
import {
  choice,
  constant,
  either,
  from,
  id,
  inside,
  jsonBoolean,
  jsonNumber,
  jsonText,
  keeping,
  list,
  listOf,
  type MessageOf,
  map,
  maybe,
  message,
  need,
  only,
  or,
  orElse,
  record,
  shape,
  text,
  toText,
  when,
} from './wire';

// The stream

const parseVideoPlayback = either(
  message('viewcount', {
    viewers: need(jsonNumber('viewers')),
    costreamViewers: jsonNumber('costream_viewers'),
    costreamStatus: jsonText('costream_status'),
    collaborationViewers: jsonNumber('collaboration_viewers'),
    collaborationStatus: jsonText('collaboration_status'),
  }),
  message('stream-up', {}),
  message('stream-down', {}),
  message('commercial', { length: need(jsonNumber('length')) }),
);

/**
 * Narrow by type before reading a field: viewers exists only on a viewcount and length only on a
 * commercial. stream-up and stream-down say nothing beyond their type.
 */
export type VideoPlaybackMessage = MessageOf<typeof parseVideoPlayback>;
export const videoPlayback = factTopic(pushTopic('video-playback-v1.', parseVideoPlayback));

/** Null means unspecified: the previous value still holds. */
const parseContentPolicy = only(
  'content-policy-updated',
  shape(from('data', { hasBrandedContent: jsonBoolean('has_branded_content') })),
);
export const contentPolicyProperties = factTopic(
  pushTopic('content-policy-properties-v1.', parseContentPolicy),
);

/**
 * Carries the old game next to the new one, so a consumer can tell a change of game from an update
 * that left it alone.
 */
const parseBroadcastSettings = message('broadcast_settings_update', {
  channelID: id('channel_id'),
  gameID: text('game_id'),
  oldGameID: text('old_game_id'),
  game: text('game'),
});
export const broadcastSettingsUpdate = factTopic(
  pushTopic('broadcast-settings-update.', parseBroadcastSettings),
);

/**
 * Without a jitter the delay's upper bound is 0, so the refetch needn't wait. The fallback for
 * localizedName is a function, which gives each label its own empty object instead of a shared
 * one.
 */
const parseContentLabels = message('channel-ccls-updated', {
  /** The upper bound of the random delay before refetching the labels. */
  jitter: or(jsonNumber('jitter'), 0),
  labels: list(
    'content_classification_labels',
    shape({ labelID: id('label_id'), localizedName: orElse(record('localized_name'), () => ({})) }),
  ),
});
export const contentClassificationLabels = factTopic(
  pushTopic('content-classification-labels-v1.', parseContentLabels),
);

// The chat room

const CHAT_ROOM = 'stream-chat-room-v1.';

/**
 * Seconds become whole milliseconds: 1.5 gives 1500, and a negative delay gives 0. The finite
 * check has to come first, since Math.max(0, NaN) is still NaN. The duration is needed, so an
 * update without it isn't mistaken for a delay of 0.
 */
const parseChatDelay = only(
  'updated_room',
  map(
    shape(
      from('data.room', {
        channelID: id('channel_id'),
        seconds: need(when(jsonNumber('modes.chat_delay_duration_seconds'), Number.isFinite)),
      }),
    ),
    ({ channelID, seconds }) => ({ channelID, chatDelayMs: Math.max(0, Math.round(seconds * 1000)) }),
  ),
);
export const streamChatRoomDelay = factTopic(pushTopic(CHAT_ROOM, parseChatDelay));
/**
 * Tells only that the room of this channel changed, not which modes now hold; the consumer has to
 * look those up.
 */
export const streamChatRoomModes = factTopic(
  pushTopic(CHAT_ROOM, message('updated_room', { channelID: id('data.room.channel_id') })),
);

export const refetchVideoToken = pushTopic(
  'chatrooms-user-v1.',
  message('refetch_video_token', { channelID: id('data.channel_id') }),
);

/**
 * Accepts both spellings of the set's id. Extension messages and low-trust senders share this
 * reader.
 */
const parseBadge = shape({ setID: id('set_id', 'setID'), version: text('version') });

/**
 * An emoticon's id may stand under either of two names, and an empty emoticonSetID is dropped.
 * Fragments are wrapped in keeping, so their other wire fields survive, while the content and the
 * sender are cut down to the listed ones.
 */
export const parseExtensionChatMessage = message(
  'extension_message',
  from('data', {
    id: id('id'),
    sentAt: text('sent_at'),
    content: need(
      inside(
        'content',
        shape({
          text: text('text'),
          fragments: list(
            'fragments',
            keeping(
              shape({
                text: text('text'),
                emoticon: maybe(
                  inside(
                    'emoticon',
                    shape({
                      emoticonID: text('emoticonID', 'id'),
                      emoticonSetID: maybe(when(text('emoticonSetID'), Boolean)),
                    }),
                  ),
                ),
              }),
            ),
          ),
        }),
      ),
    ),
    sender: need(
      inside(
        'sender',
        shape({
          extensionClientID: text('extension_client_id'),
          extensionVersion: text('extension_version'),
          displayName: text('display_name'),
          chatColor: text('chat_color'),
          badges: list('badges', parseBadge),
        }),
      ),
    ),
  }),
);

export const extensionChatMessages = pushTopic('extension-chat-v1.', parseExtensionChatMessage);

// Users whom the moderators watch

const lowTrustFields = {
  lowTrustID: text('low_trust_id'),
  channelID: text('channel_id'),
  treatment: or(
    choice(['ACTIVE_MONITORING', 'RESTRICTED', 'INVALID_TREATMENT'], 'treatment'),
    'NO_TREATMENT',
  ),
  types: list('types', toText),
  updatedBy: inside(
    'updated_by',
    shape({ id: id('id'), login: maybe(jsonText('login')), displayName: maybe(jsonText('display_name')) }),
  ),
  updatedAt: maybe(jsonText('updated_at')),
  banEvasionEvaluation: or(
    choice(['POSSIBLE_EVADER', 'LIKELY_EVADER'], 'ban_evasion_evaluation'),
    'UNLIKELY_EVADER',
  ),
  potentialHarasserEvaluation: or(
    choice(['POSSIBLE_SUS_CHATTER', 'LIKELY_SUS_CHATTER'], 'potential_harasser_evaluation'),
    'UNLIKELY_SUS_CHATTER',
  ),
  evaluatedAt: maybe(jsonText('evaluated_at')),
  sharedBanChannelIDs: inside('shared_ban_channel_ids', listOf(toText)),
};

/**
 * Both events describe the same user record but hold it in different places: directly in data, or
 * in data.low_trust_user. lowTrustFields is spread inside each from, so its paths resolve against
 * the right record. The message's id, time and text lie outside the user record and are therefore
 * read from data again. A missing or unknown treatment is read as 'NO_TREATMENT'.
 */
const parseLowTrustUser = either(
  only(
    'low_trust_user_treatment_update',
    shape({
      eventType: constant('low_trust_user_treatment_update'),
      ...from('data', {
        targetUserID: id('target_user_id'),
        targetLogin: maybe(jsonText('target_user')),
        targetDisplayName: maybe(jsonText('target_user_display_name')),
        ...lowTrustFields,
      }),
    }),
  ),
  only(
    'low_trust_user_new_message',
    shape({
      eventType: constant('low_trust_user_new_message'),
      ...from('data.low_trust_user', {
        targetUserID: id('id'),
        targetLogin: maybe(jsonText('sender.login')),
        targetDisplayName: maybe(jsonText('sender.display_name')),
        ...lowTrustFields,
        senderChatColor: maybe(jsonText('sender.chat_color')),
        // Tells apart a push that says nothing of badges from one that reports none. No sender or
        // no badges key gives undefined; a badges value that can't be read as a list gives [].
        senderBadges: ({ sender }) =>
          isRecord(sender) && 'badges' in sender ? (listOf(parseBadge)(sender.badges) ?? []) : undefined,
      }),
      messageID: maybe(jsonText('data.message_id')),
      sentAt: maybe(jsonText('data.sent_at')),
      messageBody: maybe(jsonText('data.message_content.text')),
    }),
  ),
);

/**
 * Narrow by eventType first: the sender's colour and badges and the message fields exist only on
 * 'low_trust_user_new_message'.
 */
export type LowTrustUserEvent = MessageOf<typeof parseLowTrustUser>;
export const lowTrustUsers = factTopic(viewerInChannelTopic('low-trust-users-v1.', parseLowTrustUser));

// The viewer's notifications and preferences, across devices

export const parseOnsiteNotification = either(
  shape(
    from('data', {
      displayType: need(jsonText('notification.display_type', 'display_type')),
      ...from('notification', {
        notificationType: maybe(jsonText('type')),
        id: maybe(jsonText('id')),
        isRead: maybe(jsonBoolean('read')),
        dataBlocks: list(
          'data_blocks',
          shape({
            id: id('id', 'label'),
            body: or(jsonText('content.text_block.body', 'content.body', 'body'), ''),
          }),
        ),
      }),
    }),
  ),
  shape({ displayType: need(jsonText('data.display_type')) }),
);

/**
 * The parser accepts a full notification or, failing that, a bare displayType. Check that
 * dataBlocks is there before using it.
 */
export const onsiteNotifications = factTopic(pushTopic('onsite-notifications-v1.', parseOnsiteNotification));

/**
 * The keys are the wire's setting names and the values the local ones. A setting added here is
 * accepted by the parser too, as its list of names is derived from this table.
 */
const CHAT_SETTINGS = {
  'chat-ui-settings:accessibility:emote-animations-enabled': 'emoteAnimationsEnabled',
  'chat-ui-settings:accessibility:gif-animations-enabled': 'gifAnimationsEnabled',
  'chat-ui-settings:accessibility:gifs-enabled': 'gifsEnabled',
} as const;
/**
 * Object.keys is typed as string[]; the cast brings back the literal keys, so that a chosen name
 * can index CHAT_SETTINGS.
 */
const CHAT_SETTING_NAMES = Object.keys(CHAT_SETTINGS) as (keyof typeof CHAT_SETTINGS)[];

/**
 * Names outside the table are refused, so other preferences don't come through. A push for the
 * gifs-enabled key with new_value false gives setting 'gifsEnabled' and value false, next to the
 * userID.
 */
const parseUserPreference = map(
  shape(
    from('data', {
      name: need(choice(CHAT_SETTING_NAMES, 'setting_name')),
      value: need(jsonBoolean('new_value')),
      userID: id('user_id'),
    }),
  ),
  ({ name, ...change }) => ({ setting: CHAT_SETTINGS[name], ...change }),
);

export type UserPreferenceChange = MessageOf<typeof parseUserPreference>;
export const userPreferencesUpdate = factTopic(pushTopic('user-preferences-update-v1.', parseUserPreference));

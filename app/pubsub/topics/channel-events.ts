/*
 * Describes a channel's pushes for pinned chat, raids, shout-outs, community gifts and shared
 * chat. Parsers composed of small field readers turn an untyped wire message into a typed object,
 * and each exported topic pairs such a parser with its topic prefix. The message types are
 * inferred from the parsers, so changing a field reader also changes what consumers are given.
 * Pins, raids and shared chat sessions go through factTopic, while shout-outs and gift purchases
 * are plain push topics.
 */
import { factTopic, pushTopic, spreadTopic } from './push-topic';
import {
  choice,
  either,
  filledText,
  from,
  id,
  inside,
  isPositive,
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
  number,
  orElse,
  shape,
  text,
  textOr,
  truthy,
  when,
} from './wire';

// Pinned chat. These messages and the raid's keep the names of the wire.

const parseBadge = shape({ id: need(jsonText('id')), version: textOr('1', 'version') });

/** Reads a user's badges, as the version by badge set. */
const badges = map(listOf(parseBadge), (worn) =>
  worn.length > 0 ? Object.fromEntries(worn.map(({ id, version }) => [id, version])) : null,
);

/**
 * Reads whoever pinned, whoever wrote the pinned message and the sender of a parent message alike.
 * A missing display name is replaced by the login.
 */
const chatter = shape({
  id: text('id'),
  login: maybe(jsonText('login')),
  display_name: orElse(filledText('display_name'), text('login')),
  chat_color: maybe(jsonText('chat_color')),
  badges: maybe(inside('badges', badges)),
});

/**
 * The three kinds are read independently, so one fragment can come out with several; keepOneKind
 * settles that afterwards. The needed fields are nested within an optional kind: emoticonID is
 * demanded of an emoticon, not of every fragment.
 */
const parseFragment = shape({
  text: text('text'),
  emoticon: maybe(
    inside(
      'emoticon',
      shape({ emoticonID: need(jsonText('emoticonID')), emoticonSetID: maybe(jsonText('emoticonSetID')) }),
    ),
  ),
  cheermote: maybe(
    inside(
      'cheermote',
      shape({
        zibs_amount: need(jsonNumber('zibs_amount')),
        prefix: need(jsonText('prefix')),
        tier: number('tier'),
      }),
    ),
  ),
  user_mention: maybe(
    inside(
      'user_mention',
      shape({ userID: text('userID'), login: need(jsonText('login')), display_name: text('display_name') }),
    ),
  ),
});

/**
 * The type allows the three kinds side by side, but values from parsePinnedChatFragments carry at
 * most one.
 */
export type PinnedChatFragment = MessageOf<typeof parseFragment>;

/** Keeps only the first kind of a fragment that claims to be several. */
const keepOneKind = ({ text, emoticon, cheermote, user_mention }: PinnedChatFragment): PinnedChatFragment => {
  // The order of these checks is the priority. A fragment with both an emoticon and a cheermote
  // comes out as { text, emoticon }, with the other key absent rather than undefined.
  if (emoticon) return { text, emoticon };
  if (cheermote) return { text, cheermote };
  return user_mention ? { text, user_mention } : { text };
};

/**
 * An empty list becomes null, so the result is never an empty array and a consumer needs no length
 * check.
 */
export const parsePinnedChatFragments = map(listOf(map(parseFragment, keepOneKind)), (fragments) =>
  fragments.length > 0 ? fragments : null,
);

/**
 * Serves both the direct parent and the thread's parent. The content is reduced to its text,
 * without fragments.
 */
export const parsePinnedChatParent = shape({
  id: text('id'),
  content: need(inside('content', shape({ text: text('text') }))),
  sender: need(inside('sender', chatter)),
});

/**
 * The amount may come as a number or as text. parseInt turns '500' into 500 and '250 x' into 250;
 * a missing or unreadable amount becomes NaN, which the finite check then refuses.
 */
const zibsAmount = when(
  orElse(jsonNumber('zibsAmount'), (metadata) => Number.parseInt(String(metadata.zibsAmount), 10)),
  Number.isFinite,
);

/**
 * The pin and its message lend each other their id, so one of the two is enough. That's why the
 * message's id is read outside from('message'), where the pin's own id is still in reach. Metadata
 * counts only with a level or an amount, and an amount of 0 is enough, as the test is against
 * undefined.
 */
const parsePin = shape({
  id: id('id', 'message.id'),
  pinned_by: need(inside('pinned_by', chatter)),
  message: need(
    shape({
      id: id('message.id', 'id'),
      ...from('message', {
        type: maybe(choice(['MOD', 'CHEER', 'PAID'], 'type')),
        sent_at: number('sent_at'),
        starts_at: maybe(jsonNumber('starts_at')),
        updated_at: maybe(jsonNumber('updated_at')),
        ends_at: maybe(jsonNumber('ends_at')),
        content: need(
          inside(
            'content',
            shape({
              text: need(jsonText('text')),
              fragments: maybe(inside('fragments', parsePinnedChatFragments)),
            }),
          ),
        ),
        sender: need(inside('sender', chatter)),
        metadata: maybe(
          when(
            inside('metadata', shape({ level: maybe(jsonText('level')), zibsAmount: maybe(zibsAmount) })),
            (metadata) => Boolean(metadata?.level) || metadata?.zibsAmount !== undefined,
          ),
        ),
      }),
    }),
  ),
  parent_message: maybe(inside('parent_message', parsePinnedChatParent)),
  thread_parent_message: maybe(inside('thread_parent_message', parsePinnedChatParent)),
});

/**
 * An update carries just the id and two times, and an unpin just the id. Neither can be shown by
 * itself: a consumer has to hold the pin from the earlier pin-message and match it by id.
 */
const parsePinnedChat = either(
  message('pin-message', { data: need(inside('data', parsePin)) }),
  message('update-message', {
    data: need(
      inside(
        'data',
        shape({
          id: id('id'),
          ends_at: maybe(jsonNumber('ends_at')),
          updated_at: maybe(jsonNumber('updated_at')),
        }),
      ),
    ),
  }),
  message('unpin-message', { data: need(inside('data', shape({ id: id('id') }))) }),
);

export type PinnedChatMessage = MessageOf<typeof parsePinnedChat>;
export const pinnedChat = factTopic(pushTopic('pinned-chat-v1.', parsePinnedChat));

// Raids

const parseRaid = message(['raid_start_v2', 'raid_update_v2', 'raid_go_v2', 'raid_cancel_v2'], {
  raid: need(
    inside(
      'raid',
      shape({
        id: need(filledText('id')),
        creator_id: text('creator_id'),
        source_id: text('source_id'),
        target_id: text('target_id'),
        target_login: text('target_login'),
        target_display_name: orElse(filledText('target_display_name'), text('target_login')),
        target_profile_image: text('target_profile_image'),
        going: truthy('going'),
        remaining_duration_seconds: number('remaining_duration_seconds'),
        transition_jitter_seconds: number('transition_jitter_seconds'),
        force_raid_now_seconds: number('force_raid_now_seconds'),
        viewer_count: number('viewer_count'),
        raid_created_at: maybe(jsonNumber('raid_created_at')),
      }),
    ),
  ),
});

/**
 * The four raid types share one shape, so only the type tells a start, an update, a go and a
 * cancel apart.
 */
export type RaidMessage = MessageOf<typeof parseRaid>;
export const raid = factTopic(pushTopic('raid-v1.', parseRaid));

// Shout-outs

const parseShoutout = message('create', {
  data: need(
    inside(
      'data',
      shape({
        broadcasterUserID: text('broadcasterUserID'),
        targetUserID: text('targetUserID'),
        targetUserProfileImageURL: text('targetUserProfileImageURL'),
        sourceUserID: text('sourceUserID'),
        sourceUserLogin: text('sourceUserLogin'),
        shoutoutID: text('shoutoutID'),
        targetLogin: need(filledText('targetLogin')),
        targetUserDisplayName: orElse(filledText('targetUserDisplayName'), text('targetLogin')),
        targetUserPrimaryColorHex: maybe(jsonText('targetUserPrimaryColorHex')),
      }),
    ),
  ),
});

/**
 * targetLogin must be filled, and it also stands in for a missing targetUserDisplayName.
 */
export type ShoutoutMessage = MessageOf<typeof parseShoutout>;
export const shoutout = pushTopic('shoutout-v1.', parseShoutout);

// Gifts to the community

const parseMysteryGiftPurchase = message('mystery-gift-purchase', {
  count: need(when(number('count'), isPositive)),
  tier: textOr('1000', 'tier'),
  user_id: text('user_id'),
  user_name: text('user_name'),
  uuid: id('uuid'),
  display_name: orElse(filledText('display_name'), text('user_name')),
  is_anonymous: maybe(jsonBoolean('is_anonymous')),
  gift_to_live_followers: maybe(jsonBoolean('gift_to_live_followers')),
});

/**
 * A count that isn't positive makes no purchase, and a missing tier is read as '1000'.
 * is_anonymous doesn't blank the names here, so whoever shows the gift has to check it first.
 */
export const mysteryGiftPurchase = pushTopic('mystery-gift-purchase-v1.', parseMysteryGiftPurchase);

// Shared chat. The message stays as it was sent, but for ids that are always texts and a list that is always there.

const parseSharedChatSession = keeping(
  message(['session-started', 'session-updated', 'session-ended'], {
    data: need(
      inside(
        'data',
        keeping(
          shape({
            timestamp: maybe(jsonText('timestamp')),
            session: need(
              inside(
                'session',
                keeping(
                  shape({
                    session_id: text('session_id'),
                    host_channel_id: text('host_channel_id'),
                    status: text('status'),
                    participants: list(
                      'participants',
                      keeping(shape({ channel_id: text('channel_id'), status: text('status') })),
                    ),
                  }),
                ),
              ),
            ),
          }),
        ),
      ),
    ),
  }),
);

/**
 * Wire fields beyond the listed ones pass through too, because keeping wraps the message and each
 * nested shape separately. A new nested shape needs its own keeping, or it's cut down to its
 * listed fields.
 */
export type SharedChatSessionMessage = MessageOf<typeof parseSharedChatSession>;
export const sharedChatSession = factTopic(
  spreadTopic(pushTopic('shared-chat-session-v1.', parseSharedChatSession)),
);

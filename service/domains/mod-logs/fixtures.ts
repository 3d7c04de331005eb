/*
 * Gives a world a past to show in the mod logs: archived messages, recorded actions, held messages
 * and moderators' comments, dated in hours before `world.now()`. `seed` writes a few lines by `me`
 * in one channel, then Mira's long log and Ben's short one in Marlow's chat. The tables above the
 * functions hold the data, and the functions resolve their logins, so the users named there must
 * exist before `seed` runs.
 */
import { requireUser, type SaidMessage, type World, type WorldUser } from '../../world';
import { heldMessagesOf } from '../held-messages';
import { recordAction } from '../moderation';
import { addComment } from './comments';

const HOUR_MS = 3_600_000;

const BEFORE_THE_BAN = [
  'evening all',
  'I finished this one last week',
  'oh you will love the last parcel Grinny',
  'no hints from me',
  'ok one hint',
  'the dog was the postmaster all along',
];

const SMALL_TALK = [
  'hello hello Wavvo',
  'did I miss anything?',
  'that was closer than it looked',
  'Clappo Clappo',
  'buy my apples, the best in the valley',
  'I tried this at home and it went about as well as you would expect, so I am only watching today',
  'tea break, back in five',
  'one more go Pogglet',
  'who else is here from the raid',
  'no way OhNoes',
  'good night everybody',
];
/**
 * Taken by position, so reordering `SMALL_TALK` changes which line is treated as the advert.
 */
const ADVERT = SMALL_TALK[4];
const LONG_LOG_MESSAGES = 220;
const LONG_LOG_HOURS = 60;

/** Actions: hours ago, action, who did it, arguments. A moderator without a login has deleted their account. */
const RECORD: [number, string, string | null, ...string[]][] = [
  [55, 'warn', 'nokturno', 'No adverts, please'],
  [54.9, 'acknowledge_warning', 'mira'],
  [50, 'timeout', null, '600', 'adverts'],
  [49.9, 'untimeout', 'marlow'],
  [30, 'ban', 'nokturno', 'adverts again'],
  [29.9, 'create_unban_request', 'mira'],
  [29.85, 'deny_unban_request', 'nokturno'],
  [29.8, 'create_unban_request', 'mira'],
  [29.76, 'approve_unban_request', 'marlow'],
  [29.75, 'unban', 'marlow'],
  [2, 'timeout', 'me', '60'],
];

/** Moderators' comments: hours ago, channel, author, whether it is shared, text. */
const COMMENTS: [number, string, string, boolean, string][] = [
  [54, 'marlow', 'nokturno', false, 'Warned about the apple adverts. Friendly otherwise.'],
  [40, 'orla', 'ada', true, 'Advertises her orchard here too, but stops when asked.'],
  [39, 'orla', 'ben', false, 'I did buy the apples. They are good.'],
  [3, 'marlow', 'marlow', true, 'Unbanned on appeal. A short timeout is enough next time.'],
];

/** Hours ago, and what Ben wrote in Marlow's chat. */
const BENS_LINES: [number, string][] = [
  [74, 'first time here, I come from Orla Wavvo'],
  [73.8, 'what is the song?'],
  [50, 'the key is behind the waterfall'],
  [49.6, 'sorry, no more spoilers OhNoes'],
  [26, 'that darn boss again'],
  [25.9, 'Clappo Clappo well played'],
  [0.5, 'evening everybody'],
];

function archived(
  { id: userId, login, displayName }: WorldUser,
  index: number,
  text: string,
  at: number,
): SaidMessage {
  // The id is unique as long as a login is archived in one series; a second series for the same
  // login would start again at 0 and repeat ids.
  const id = `archived-${login}-${index}`;
  return { id, threadId: id, sentAt: new Date(at).toISOString(), userId, login, displayName, text };
}

/** Mira's three days in Marlow's chat: several pages, every kind of action, and comments from two channels. */
function seedLongLog(world: World): void {
  const ago = (hours: number) => world.now() - hours * HOUR_MS;
  const named = (login: string) => requireUser(world, login);
  const [user, channel] = [named('mira'), named('marlow')];

  const messages = Array.from({ length: LONG_LOG_MESSAGES }, (_, index) => {
    // Spreads the messages evenly, oldest first: index 0 lies 60 hours back, index 110 lies 30
    // hours back, and the last one about 16 minutes.
    const at = ago(LONG_LOG_HOURS * (1 - index / LONG_LOG_MESSAGES));
    return archived(user, index, SMALL_TALK[index % SMALL_TALK.length] ?? '', at);
  });
  // With 11 texts over 220 messages the advert comes up 20 times, at index 4, 15, 26 and so on.
  // Each of these is marked as deleted at the moment it was sent.
  for (const message of messages.filter(({ text }) => text === ADVERT)) {
    message.deletedAt = message.sentAt;
    const act = { user, channel, by: named('nokturno') };
    // The message id has to be the second argument: the message log compares `args[1]` with it to
    // find out who deleted the message.
    recordAction(world, 'delete', act, [message.text, message.id], Date.parse(message.sentAt));
  }
  world.roomOf(channel.id).archive.push(...messages);

  const common = { user, channel, sentAt: new Date(ago(1)).toISOString() };
  // `flagged` must occur literally in `text`, because the log cuts the text around it. The expired
  // message sets `sentAt` after the spread, so its 26 hours win over the one hour in `common`.
  heldMessagesOf(world)
    .set('archived-denied', {
      ...common,
      id: 'archived-denied',
      text: 'these darn apples will not sell themselves',
      kind: 'vodeder',
      category: 'swearing',
      flagged: 'darn',
      status: 'DENIED',
      resolver: named('nokturno'),
      resolvedAt: common.sentAt,
    })
    .set('archived-expired', {
      ...common,
      id: 'archived-expired',
      sentAt: new Date(ago(26)).toISOString(),
      text: 'my stall is on Maple Street',
      kind: 'blockedterm',
      flagged: 'Maple Street',
      isPrivate: true,
      status: 'EXPIRED',
    });

  // A null login is passed on as a null `by`, which the label shows as "Somebody": "Somebody timed
  // out mira for 600 seconds: adverts".
  for (const [hours, action, by, ...args] of RECORD) {
    recordAction(world, action, { user, channel, by: by ? named(by) : null }, args, ago(hours));
  }
  // `addComment` puts each comment at the front of the list, so `COMMENTS` has to run from oldest
  // to newest for the list to come out newest first.
  for (const [hours, place, author, isShareable, text] of COMMENTS) {
    addComment(
      world,
      { target: user, channel: named(place), author: named(author), isShareable, text },
      ago(hours),
    );
  }
}

function seedBensLog(world: World): void {
  const ago = (hours: number) => world.now() - hours * HOUR_MS;
  const [user, channel] = [requireUser(world, 'ben'), requireUser(world, 'marlow')];
  world.roomOf(channel.id).vips.add(user.id);
  const lines = BENS_LINES.map(([hours, text], index) => archived(user, index, text, ago(hours)));
  world.roomOf(channel.id).archive.push(...lines);
  // Falls between Ben's spoiler at 50 hours and his apology at 49.6: the 600 seconds are over
  // about 49.7 hours back, before he writes again.
  recordAction(
    world,
    'timeout',
    { user, channel, by: requireUser(world, 'nokturno') },
    ['600', 'spoilers'],
    ago(49.9),
  );
}

export function seed(world: World): void {
  const me = requireUser(world, 'me');
  // All of these lines share one time, so their order rests on their position in the archive
  // alone.
  const before = BEFORE_THE_BAN.map((text, index) => archived(me, index, text, world.now() - 31 * HOUR_MS));
  world.roomOf(requireUser(world, 'captain_mundane').id).archive.push(...before);
  seedLongLog(world);
  seedBensLog(world);
}

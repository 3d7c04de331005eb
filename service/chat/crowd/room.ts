import type { World, WorldGame, WorldUser } from '../../world';
import { hashOf } from '../../world/random';
import { ban } from '../commands';
import { EFFECTS, effectTags, eventLine, messageLine } from '../lines';
import {
  AFTER_A_TIMEOUT,
  ANSWERS,
  CHEERS,
  FIRST_MESSAGES,
  MILESTONE_MESSAGES,
  RAID_WELCOMES,
  REMARKS,
  RESUB_MESSAGES,
  SHOUTS,
  SHOWING_OFF,
  SMALL_TALK,
  SPOILERS,
  TALK,
  TALK_IN,
  THANKS_FOR_GIFTS,
  WELCOMES,
} from './talk';
import { inTheirWords } from './voice';

export interface RoomOptions {
  world: World;
  channel: WorldUser;
  newId(): string;
  say(line: string): void;
  /** Whether somebody real is signed in to this chat as that person. The crowd doesn't speak for them. */
  isSignedIn(login: string): boolean;
}

/** One turn of a conversation that is going on. */
interface Turn {
  speaker: WorldUser;
  text: string;
  /** The person whose last message this turn answers. */
  to?: WorldUser;
}

const TURN = /^(\w)(?:>(\w))?: (.*)$/s;
/** The least time between the starts of two conversations, however busy the channel is. */
const CONVERSATION_EVERY_MS = 15_000;
/** While more conversations than this go on, nobody answers messages from outside the crowd. */
const MAX_OPEN = 6;
const SPOILER_TIMEOUT_SECONDS = 600;

/** The people in one channel's chat. `next` lets one of them do something and gives the seconds until the next. */
export function createRoom({ world, channel, newId, say, isSignedIn }: RoomOptions) {
  const lastIdOf = new Map<WorldUser, string>();
  /** Conversations that go on side by side. */
  const open: Turn[][] = [];
  /** The crowd's current shared reaction, until it ends. */
  let excitement: { shouts: readonly string[]; left: number } | null = null;
  let lastToShout: WorldUser | undefined;
  /** What has been said, in order of last use. */
  const used = new Set<unknown>();
  let nextConversationAt = 0;

  const pick = <Item>(items: readonly Item[]): Item =>
    items[Math.floor(world.random() * items.length)] as Item;

  /** Picks one of the least recently used items. */
  function pickFresh<Item>(items: readonly Item[]): Item {
    const fresh = items.filter((item) => !used.has(item));
    const oldest = [...used].filter((item) => items.includes(item as Item)) as Item[];
    const item = pick(fresh.length > 0 ? fresh : oldest.slice(0, Math.ceil(oldest.length / 3)));
    used.delete(item);
    used.add(item);
    return item;
  }

  const viewers = () => channel.stream?.viewersCount ?? 1;
  const language = () => String(channel.stream?.language ?? 'EN');
  const talk = () =>
    TALK_IN.get(language()) ?? TALK.get((channel.stream?.game as WorldGame | undefined)?.slug ?? '');

  /** Orders the crowd differently for each channel. The first ones are its regulars. */
  const distance = ({ login }: WorldUser) => hashOf(login + channel.login) % 1000;
  const everybody = world.chatters().sort((a, b) => distance(a) - distance(b));

  /** The people who may speak now. The larger the channel, the more of the crowd. */
  function people(): WorldUser[] {
    const { bans } = world.roomOf(channel.id);
    const regulars = 6 + Math.ceil(Math.sqrt(viewers()) / 2);
    return everybody.filter(({ id, login }) => !bans.has(id) && !isSignedIn(login)).slice(0, regulars);
  }

  function speak(
    speaker: WorldUser,
    text: string,
    tags: Record<string, string | number | undefined> = {},
  ): void {
    const id = newId();
    lastIdOf.set(speaker, id);
    say(messageLine(world, speaker, channel, inTheirWords(world, speaker, channel, text), { id, ...tags }));
  }

  const announce = (kind: string, params: Record<string, string | number>, text?: string) => {
    const speaker = pick(people());
    say(
      eventLine(world, speaker, channel, kind, params, text && inTheirWords(world, speaker, channel, text)),
    );
  };

  function beginConversation(): void {
    // Small talk is in English.
    const conversation = pickFresh([
      ...(talk()?.conversations ?? []),
      ...(language() === 'EN' ? SMALL_TALK : []),
    ]);
    const cast = new Map<string, WorldUser>();
    const free = people().sort(() => world.random() - 0.5);
    const actor = (name: string): WorldUser => {
      const known = cast.get(name) ?? (free.pop() as WorldUser);
      cast.set(name, known);
      return known;
    };
    open.push(
      conversation.map((turn) => {
        const [, name = 'a', to, text = turn] = TURN.exec(turn) ?? [];
        return { speaker: actor(name), text, to: to ? actor(to) : undefined };
      }),
    );
  }

  function continueConversation(): void {
    const conversation = pick(open);
    const turn = conversation.shift();
    if (conversation.length === 0) open.splice(open.indexOf(conversation), 1);
    if (!turn) return;
    const { speaker, text, to } = turn;
    speak(speaker, text, { 'reply-parent-msg-id': to && lastIdOf.get(to) });
  }

  function remark(): void {
    const { things = [], shouts = SHOUTS } = talk() ?? {};
    const text = things.length > 0 ? pickFresh(REMARKS).replace('{}', pick(things)) : pickFresh(shouts);
    speak(pick(people()), world.random() < 0.15 ? '*' : text);
  }

  /** Starts a crowd-wide reaction to something on the stream. */
  const excite = (shouts: readonly string[], count = 3 + Math.sqrt(viewers()) / 6) => {
    excitement = { shouts, left: Math.round(count) };
  };

  const answerLater = (texts: readonly string[], to: WorldUser) =>
    open.push([{ speaker: pick(people().filter((person) => person !== to)), text: pick(texts), to }]);

  function greetNewcomer(): void {
    const { moderators, bans } = world.roomOf(channel.id);
    const strangers = [...world.users.values()].filter(
      (user) =>
        user.isLurker &&
        !lastIdOf.has(user) &&
        !moderators.has(user.id) &&
        !bans.has(user.id) &&
        !isSignedIn(user.login) &&
        !user.login.endsWith('_bot'),
    );
    if (strangers.length === 0) return;
    const newcomer = pick(strangers);
    speak(newcomer, pickFresh(FIRST_MESSAGES), { 'first-msg': 1 });
    answerLater(WELCOMES, newcomer);
  }

  function showOff(): void {
    speak(pick(people()), pickFresh(SHOWING_OFF), effectTags(channel, pick(EFFECTS)));
  }

  function cheer(): void {
    const text = pickFresh(CHEERS);
    speak(pick(people()), text, { zibs: /cheer(\d+)/.exec(text)?.[1] });
  }

  /** Somebody posts a spoiler, and a moderator times them out at once. */
  function spoil(): void {
    const culprit = pick(people().slice(-4));
    speak(culprit, pickFresh(SPOILERS));
    say(ban(world, culprit, channel, SPOILER_TIMEOUT_SECONDS, 'spoiler'));
    open.push([{ speaker: pick(people()), text: pick(AFTER_A_TIMEOUT) }]);
  }

  const subscribe = () => announce('sub', { 'sub-plan': 1000, 'sub-plan-name': 'Tier 1' });
  const resubscribe = () => {
    const months = 2 + Math.floor(world.random() * 40);
    const streak = { 'should-share-streak': 1, 'streak-months': Math.ceil(months / 2) };
    announce(
      'resub',
      { 'cumulative-months': months, 'sub-plan': 1000, ...streak },
      pickFresh(RESUB_MESSAGES),
    );
  };
  const keepStreak = () =>
    announce(
      'viewermilestone',
      { category: 'watch-streak', value: 10, copoReward: 450 },
      pickFresh(MILESTONE_MESSAGES),
    );
  const give = () => {
    const [gifter, lucky] = people().sort(() => world.random() - 0.5) as [WorldUser, WorldUser];
    const recipient = {
      'recipient-id': lucky.id,
      'recipient-user-name': lucky.login,
      'recipient-display-name': lucky.displayName,
    };
    say(eventLine(world, gifter, channel, 'subgift', { ...recipient, 'gift-months': 1, 'sub-plan': 1000 }));
    answerLater(THANKS_FOR_GIFTS, gifter);
  };
  /** What may happen in the chat. Repeated entries are chosen more often. */
  const events = [
    cheer,
    cheer,
    showOff,
    greetNewcomer,
    resubscribe,
    resubscribe,
    subscribe,
    give,
    keepStreak,
    spoil,
  ];

  return {
    next(): number {
      const chance = world.random();
      // The average number of messages a second. Four times the viewers write twice as much.
      const pace = Math.sqrt(viewers()) / 60;
      const pause = -Math.log(1 - world.random()) / pace;
      if (excitement) {
        const { shouts } = excitement;
        // Nobody shouts twice in a row.
        lastToShout = pick(people().filter((person) => person !== lastToShout));
        speak(lastToShout, pick(world.random() < 0.7 ? shouts : SHOUTS));
        if (--excitement.left <= 0) excitement = null;
        return Math.min(pause / 4, 1.5);
      }
      if (chance < 0.04) excite(talk()?.shouts ?? SHOUTS);
      else if (chance < 0.1) pick(events)();
      else if (open.length > 0 && chance < 0.65) continueConversation();
      else if (world.now() >= nextConversationAt) {
        nextConversationAt = world.now() + CONVERSATION_EVERY_MS;
        beginConversation();
        continueConversation();
      } else remark();
      return Math.min(Math.max(pause, 0.25), 40);
    },
    /** Reacts to an event from outside the crowd: the viewer's message, a raid, gifts. */
    hear(kind: string, speaker: WorldUser | null, text: string): void {
      if (kind === 'raid') excite(RAID_WELCOMES);
      if (kind === 'submysterygift') excite(THANKS_FOR_GIFTS);
      if (kind !== '' || !speaker || open.length > MAX_OPEN || world.random() < 0.4) return;
      const answers = ANSWERS.find(([pattern]) => pattern.test(text))?.[1];
      if (answers) answerLater(answers, speaker);
    },
    /** Notes a speaker's last message, so that the crowd can reply to it. */
    remember: (speaker: WorldUser, id: string): void => void lastIdOf.set(speaker, id),
  };
}

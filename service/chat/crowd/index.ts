import { type ParsedIrcLine, textTag } from '#app/chat/wire';
import type { World, WorldUser } from '../../world';
import { createRoom } from './room';

export interface CrowdOptions {
  world: World;
  newId(): string;
  say(channelLogin: string, line: string): void;
  /** The channels that have readers; the crowd talks only there. */
  occupied(): Iterable<string>;
  isSignedIn(channelLogin: string, login: string): boolean;
}

const TICK_MS = 250;
/** How many lines of history a live channel starts with. */
const EARLIER_LINES = 40;

/** Lets the crowd talk in every channel that somebody reads. */
export function createCrowd({ world, newId, say, occupied, isSignedIn }: CrowdOptions) {
  const rooms = new Map<string, { channel: WorldUser; room: ReturnType<typeof createRoom>; dueAt: number }>();
  let timer: NodeJS.Timeout | undefined;
  /** True while the crowd posts, so that it doesn't react to its own lines. */
  let isTalking = false;

  function roomOf(login: string) {
    const known = rooms.get(login);
    const channel = known ? null : world.userByLogin(login);
    if (!channel) return known;
    const created = {
      channel,
      room: createRoom({
        world,
        channel,
        newId,
        say: (line) => say(login, line),
        isSignedIn: (person) => isSignedIn(login, person),
      }),
      dueAt: world.now(),
    };
    rooms.set(login, created);
    return created;
  }

  function talk(): void {
    isTalking = true;
    const now = world.now();
    for (const login of occupied()) {
      const entry = roomOf(login);
      if (!entry?.channel.stream) continue;
      // Don't replay the missed time in a burst when a reader returns.
      entry.dueAt = Math.max(entry.dueAt, now - TICK_MS);
      while (entry.dueAt <= now) entry.dueAt += entry.room.next() * 1000;
    }
    isTalking = false;
  }

  return {
    talk,
    start(): void {
      isTalking = true;
      for (const { login } of world.liveChannels()) {
        for (let line = 0; line < EARLIER_LINES; line++) roomOf(login)?.room.next();
      }
      isTalking = false;
      timer = setInterval(talk, TICK_MS);
    },
    hear(channelLogin: string, { command, tags, params }: ParsedIrcLine): void {
      const entry = isTalking ? undefined : rooms.get(channelLogin);
      if (!entry) return;
      const speaker = world.userByLogin(textTag(tags, 'login'));
      if (speaker) entry.room.remember(speaker, textTag(tags, 'id'));
      entry.room.hear(command === 'USERNOTICE' ? textTag(tags, 'msg-id') : '', speaker, params[1] ?? '');
    },
    stop: (): void => clearInterval(timer),
  };
}

export { sayingsAbout } from './sayings';

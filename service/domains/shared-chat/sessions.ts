/*
 * Keeps the shared chat sessions of each world and tells their channels about changes. The
 * functions that start, join, leave or end a session change the stored state first and then
 * publish through tell, whose recipients are the channels of the session object it is given. Chat
 * lines take another path: sayInSharedChat looks up the session of the source channel and sends a
 * copy of the line to each room.
 */
import { randomUUID } from 'node:crypto';
import { sharedChatSession } from '#app/pubsub/topics';
import { messageLine } from '../../chat/lines';
import type { ServiceContext } from '../../part';
import { perWorld, type World, type WorldUser } from '../../world';

export interface Session {
  id: string;
  /** The channels that share a chat, the host first. */
  channels: WorldUser[];
  createdAt: string;
}

export const stateOf = perWorld(() => ({ sessions: new Set<Session>(), serial: 0 }));

/**
 * Channels are compared as objects, so callers must pass the world's own user object and not a
 * copy. The checks before a session is stored or extended keep a channel in one session at most,
 * so the first match is the only one.
 */
export const sessionOf = (world: World, channel: WorldUser): Session | undefined =>
  [...stateOf(world).sessions].find(({ channels }) => channels.includes(channel));

export const participantId = (session: Session, channel: WorldUser) => `${session.id}-${channel.id}`;

function tell({ world, publish }: ServiceContext, type: string, session: Session): void {
  const hasEnded = type === 'session-ended';
  const data = {
    timestamp: new Date(world.now()).toISOString(),
    session: {
      session_id: session.id,
      host_channel_id: session.channels[0]?.id,
      status: hasEnded ? 'ENDED' : 'ACTIVE',
      participants: session.channels.map((channel) => ({
        participant_id: participantId(session, channel),
        channel_id: channel.id,
        status: hasEnded ? 'LEFT' : 'ACTIVE',
      })),
      created_at: session.createdAt,
    },
  };
  for (const channel of session.channels) publish(sharedChatSession(channel.id), { type, data });
}

function requireFree(world: World, channel: WorldUser): void {
  if (sessionOf(world, channel)) throw new Error(`${channel.login} already shares a chat`);
}

export function requireSession(world: World, channel: WorldUser): Session {
  const session = sessionOf(world, channel);
  if (!session) throw new Error(`${channel.login} shares no chat`);
  return session;
}

export function startSession(service: ServiceContext, host: WorldUser, guest: WorldUser): Session {
  const { world } = service;
  // Without this check a single channel would pass both checks below, as neither stores anything,
  // and would be listed twice.
  if (host === guest) throw new Error('A shared chat takes two channels');
  requireFree(world, host);
  requireFree(world, guest);
  const state = stateOf(world);
  const createdAt = new Date(world.now()).toISOString();
  const session = { id: `shared-chat-${++state.serial}`, channels: [host, guest], createdAt };
  state.sessions.add(session);
  tell(service, 'session-started', session);
  return session;
}

export function joinSession(service: ServiceContext, session: Session, channel: WorldUser): void {
  requireFree(service.world, channel);
  // The newcomer is added before the message goes out, so it is told as well.
  session.channels.push(channel);
  tell(service, 'session-updated', session);
}

export function leaveSession(service: ServiceContext, session: Session, channel: WorldUser): void {
  session.channels = session.channels.filter((member) => member !== channel);
  tell(service, 'session-updated', session);
  // The channel that left is no longer in the session, so it gets its own message from a copy that
  // lists it alone.
  tell(service, 'session-ended', { ...session, channels: [channel] });
}

export function endSession(service: ServiceContext, session: Session): void {
  // Deleting takes the session out of the set but leaves its list of channels intact, so the
  // message still reaches them all.
  stateOf(service.world).sessions.delete(session);
  tell(service, 'session-ended', session);
}

const GREETINGS = ['hello from next door', 'so many new names here', 'one big room tonight', 'hi neighbours'];

/** A line as another channel of the session gets it: addressed to that one, with an id of its own. */
const relayed = (line: string, room: WorldUser): string =>
  line.replace(/(?<=^@(?:\S*;)?id=)[^;\s]+/, randomUUID()).replace(/^((?:\S+ ){3})#\S+/, `$1#${room.login}`);

/** Says a message or notice in a channel, and in those that share its chat. */
export function sayInSharedChat({ world, sayInChat }: ServiceContext, source: WorldUser, line: string): void {
  const session = sessionOf(world, source);
  // Only the first @ is replaced, which in a tagged line is the one that opens the tags, so an @
  // in the text stays as it is.
  const marked = session ? line.replace('@', `@source-room-id=${source.id};`) : line;
  for (const room of session?.channels ?? [source]) {
    // The source room keeps the line's id, while each other room gets a random one. The room name
    // is replaced only as the fourth word, after tags, sender and command, so "#orla" within the
    // text survives.
    sayInChat(room.login, room === source ? marked : relayed(marked, room));
  }
}

/** The next broadcaster in turn says something. */
export function greet(service: ServiceContext, { channels }: Session, turn: number): void {
  // With two channels, turn 4 is the host's and turn 5 the guest's; both say "one big room
  // tonight", at index 2, as the text moves on only every second turn.
  const source = channels[turn % channels.length] as WorldUser;
  const text = GREETINGS[Math.floor(turn / 2) % GREETINGS.length] as string;
  const line = messageLine(service.world, source, source, text, { id: `greeting-${turn}-${source.id}` });
  sayInSharedChat(service, source, line);
}

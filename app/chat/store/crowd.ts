import type { Clock } from '#app/platform';
import type { ChatSocketMessage } from '../connection';
import { type ChatLineEntry, isChatMessage } from '../events';
import { MAX_MESSAGES } from '../util';
import type { LibraryChatMessage, ParsedIrcLine } from '../wire';
import type { ActiveChatter } from './types';

export const MAX_ACTIVE_CHATTERS_SIZE = 300;

/** Chat is fast above this many messages a second. */
export const FAST_CHAT_THRESHOLD = 5;
const RATE_WINDOW_SECONDS = 5;
const FAST_CHAT_COUNT = FAST_CHAT_THRESHOLD * RATE_WINDOW_SECONDS + 1;

// Callers need only the fields; keeping the parsed lines would retain their text.
const NOTHING_PARSED: ParsedIrcLine = {
  raw: '',
  tags: new Map(),
  prefix: '',
  command: 'PRIVMSG',
  params: [],
};

export interface CrowdOptions {
  clock: Clock;
  channel: string;
  ownLogin: string | null;
}

/** Tracks recent chatters and the message rate. */
export class Crowd {
  channelDisplayName = '';
  private recent: LibraryChatMessage[] = [];
  /** By login, most recent chatter last. */
  private chatters = new Map<string, { userId: string; displayName: string }>();
  /** Arrival times of the newest messages, just enough to detect a fast chat. */
  private times: number[] = [];

  constructor(private readonly options: CrowdOptions) {}

  add(message: LibraryChatMessage): void {
    const { user } = message;
    if (user.username === '') return;
    const { clock, channel, ownLogin } = this.options;
    const username = user.username.toLowerCase();
    if (this.recent.length >= MAX_MESSAGES) this.recent.shift();
    this.recent.push(message);
    if (this.times.length >= FAST_CHAT_COUNT) this.times.shift();
    this.times.push(clock.now());
    if (username === channel || username === ownLogin) return;
    this.chatters.delete(username);
    this.chatters.set(username, { userId: user.userID, displayName: user.displayName || user.username });
    if (this.chatters.size > MAX_ACTIVE_CHATTERS_SIZE) {
      this.chatters.delete(this.chatters.keys().next().value as string);
    }
  }

  isFast(): boolean {
    const since = this.options.clock.now() - RATE_WINDOW_SECONDS * 1000;
    return this.times.length === FAST_CHAT_COUNT && (this.times[0] ?? 0) >= since;
  }

  getRecentMessages(): ChatSocketMessage[] {
    return this.recent.map(({ id, body, user }) => ({
      channel: this.options.channel,
      username: user.username.toLowerCase(),
      displayName: user.displayName || user.username,
      body,
      id,
      color: user.color,
      parsed: NOTHING_PARSED,
    }));
  }

  /** Includes the authors of the shown lines: in a quiet chat, those of the history may not have written since. */
  getActiveChatters(lines: readonly ChatLineEntry[]): ActiveChatter[] {
    const { channel, ownLogin } = this.options;
    const names = new Map<string, string>();
    for (const { line } of lines)
      if (isChatMessage(line) && !line.hidden) names.set(line.user, line.displayName);
    for (const [login, { displayName }] of this.chatters) names.set(login, displayName);
    const others = [...names]
      .filter(([login]) => login !== channel && login !== ownLogin)
      .map(([login, displayName]) => ({ login, displayName }));
    others.sort((a, b) => (a.login < b.login ? -1 : 1));
    return [{ login: channel, displayName: this.channelDisplayName || channel }, ...others];
  }

  /** Forgets people whom the viewer has blocked, so that nothing suggests them. */
  forget(isBlocked: (userId: string) => boolean): void {
    this.recent = this.recent.filter(({ user }) => !isBlocked(user.userID));
    for (const [login, { userId }] of this.chatters) if (isBlocked(userId)) this.chatters.delete(login);
  }

  clear(): void {
    this.recent = [];
    this.chatters.clear();
  }
}

import { getViewerIdentity } from '#app/platform';
import { buildLocalEcho, type VMXSession } from '../connection';
import { isActionOrNormalChat, VmxChatMessageTracker } from '../util';
import {
  actionText,
  formatLine,
  lineText,
  NONCE_TAG,
  type ParsedIrcLine,
  parseBadges,
  parseEmotes,
  parseLine,
  prefixNick,
} from '../wire';
import { PendingAnswers } from './answers';
import type { ClientConfiguration } from './configuration';
import type { SendMetadata, VMXEventEmitter } from './events';
import { raiseChatMessage } from './message-events';

/** The server refused a message and has already sent a notice with the reason. */
export class ChatRefusedError extends Error {}

export interface CommandContext {
  configuration: ClientConfiguration;
  events: VMXEventEmitter;
  session: VMXSession;
  /** Returns whether the line was sent. */
  sendLine(line: string): boolean;
}

/**
 * Sends messages and commands and tracks their outcome. An own message is echoed at once; the server's copy
 * or acknowledgement is matched by nonce and only supplies the line's id, badges and emotes.
 */
export class VMXCommands {
  private readonly tracker: VmxChatMessageTracker;
  private readonly answers: PendingAnswers;
  private emoteIds: ReadonlyMap<string, string> = new Map();
  private echoes = 0;
  /** The nonces of commands that may still be waiting. */
  private commandNonces: string[] = [];

  constructor(private readonly context: CommandContext) {
    const { clock } = context.configuration;
    // No expiry: a challenge can hold a message for minutes.
    this.tracker = new VmxChatMessageTracker({ now: clock.now, ttlMs: Number.POSITIVE_INFINITY });
    this.answers = new PendingAnswers(clock);
  }

  setEmoteTokenMap(emoteIds: ReadonlyMap<string, string>): void {
    this.emoteIds = emoteIds;
  }

  setSelfBadges(badges: ReadonlyMap<string, string>): void {
    const { ownIdentity } = this.context.session;
    // Before sign-in there is nothing to correct: the server is about to send the current badges.
    if (!ownIdentity) return;
    const tag = [...badges].map(([set, version]) => `${set}/${version}`);
    this.context.session.ownIdentity = { ...ownIdentity, badges: tag.join() };
  }

  setSelfColor(color: string): void {
    const { session } = this.context;
    if (session.ownIdentity) session.ownIdentity = { ...session.ownIdentity, color };
  }

  /** Sends a ping. Resolves when the server responds; rejects if it doesn't in time. */
  ping(timestamp: number, timeoutMs: number): Promise<void> {
    const answer = this.answers.wait(String(timestamp), timeoutMs);
    this.context.sendLine(`PING :${timestamp}`);
    return answer;
  }

  /** Sends over GraphQL. Resolves with the drop reason, or null when delivered. */
  async sendChatMessage(
    channelID: string,
    channel: string,
    text: string,
    metadata: SendMetadata,
  ): Promise<string | null> {
    const { configuration, events } = this.context;
    const { isPrivmsgToGqlEnabled, onSendChatMessage, username } = configuration;
    if (!isPrivmsgToGqlEnabled) {
      await this.sendCommand(channel, text, metadata);
      return null;
    }
    const nonce = metadata.clientNonce;
    this.tracker.add(nonce);
    this.showOwnMessage(channel, text, metadata);
    try {
      const replyParentMessageID = metadata.reply?.parentMsgId ?? null;
      const answer = await onSendChatMessage({ channelID, message: text, nonce, replyParentMessageID });
      const { dropReason, message } = answer.sendChatMessage;
      if (dropReason) this.tracker.remove(nonce);
      else if (message && !this.tracker.isDelivered(nonce)) {
        // The server's copy never arrives if the socket is down. The nonce stays tracked in case it does.
        events.raise('messageidupdate', { id: message.id, nonce, userLogin: username.toLowerCase() });
      }
      return dropReason;
    } catch (error) {
      // The server's copy has arrived, so the message was sent and only the response was lost.
      if (this.tracker.isDelivered(nonce)) return null;
      // The nonce stays tracked: the message may have been sent, and its copy still come.
      throw error;
    }
  }

  /** Sends the text on the socket, which commands require. */
  async sendCommand(channel: string, text: string, metadata: SendMetadata): Promise<void> {
    const { clientNonce, reply } = metadata;
    const line = formatLine({
      tags: { [NONCE_TAG]: clientNonce, 'reply-parent-msg-id': reply?.parentMsgId },
      command: 'PRIVMSG',
      params: [`#${channel}`],
      trailing: text,
    });
    const answer = this.answers.wait(clientNonce, this.context.configuration.sendTimeout);
    const hasLeft = this.context.sendLine(line);
    if (!hasLeft) this.answers.reject(clientNonce, new Error('Not connected to chat'));
    else if (isActionOrNormalChat(text)) this.showOwnMessage(channel, text, metadata);
    else this.commandNonces.push(clientNonce);
    await answer;
  }

  /** Takes a change of the room for the response to the viewer's commands: a server may give no other that names them. */
  acknowledgeCommands(): void {
    for (const nonce of this.commandNonces.splice(0)) this.answers.resolve(nonce);
  }

  /** Consumes the server's copy or acknowledgement of an own message. Returns false for other lines. */
  acknowledge(line: ParsedIrcLine): boolean {
    const nonce = line.tags.get(NONCE_TAG) || line.tags.get('nonce');
    if (!nonce || (line.command === 'PRIVMSG' && !this.tracker.has(nonce))) return false;
    const { events, configuration } = this.context;
    const userLogin = configuration.username.toLowerCase();
    // Any chatter can send any nonce.
    if (line.command === 'PRIVMSG' && !this.isOwn(line)) return false;
    const id = line.tags.get('id');
    const badges = line.tags.has('badges') ? parseBadges(line.tags.get('badges')) : undefined;
    // No message tells of a badge that the viewer has just earned, as by a cheer or a prediction.
    if (badges) this.setSelfBadges(badges);
    const emotes = parseEmotes(line.tags.get('emotes'));
    const body = lineText(line);
    const text = emotes.length > 0 ? { body: actionText(body) ?? body, emotes } : undefined;
    if (id) events.raise('messageidupdate', { id, nonce, userLogin, badges, text }, line);
    events.raise('timingack', { nonce }, line);
    this.tracker.markDelivered(nonce);
    this.answers.resolve(nonce);
    return true;
  }

  /** Whether the viewer wrote the line. They may have changed their login since the connection began. */
  private isOwn(line: ParsedIrcLine): boolean {
    const { userId } = getViewerIdentity();
    const isSameLogin = prefixNick(line).toLowerCase() === this.context.configuration.username.toLowerCase();
    return isSameLogin || (userId !== undefined && line.tags.get('user-id') === userId);
  }

  /** Fails the own message with this nonce: the server responded with a notice. */
  refuse(nonce: string, reason: string): void {
    this.answers.reject(nonce, new ChatRefusedError(reason));
  }

  acknowledgePing(line: ParsedIrcLine): void {
    this.answers.resolve(line.params.at(-1) ?? '');
  }

  /** Rejects every pending request. */
  abandon(reason: string): void {
    this.answers.rejectAll(new Error(reason));
  }

  private showOwnMessage(channel: string, text: string, metadata: SendMetadata): void {
    const { configuration, events, session } = this.context;
    const line = parseLine(
      buildLocalEcho({
        login: configuration.username,
        channel,
        text,
        identity: session.ownIdentity,
        sequence: this.echoes++,
        now: configuration.clock.now(),
        emoteIds: this.emoteIds,
        nonce: metadata.clientNonce,
      }),
    );
    if (line) raiseChatMessage(events, line, metadata);
  }
}

import { buildLocalEcho, type VMXSession } from '../connection';
import { isActionOrNormalChat, VmxChatMessageTracker } from '../util';
import { formatLine, NONCE_TAG, type ParsedIrcLine, parseLine, prefixNick } from '../wire';
import { PendingAnswers } from './answers';
import type { ClientConfiguration } from './configuration';
import type { SendMetadata, VMXEventEmitter } from './events';
import { raiseChatMessage } from './message-events';

/** The server has said itself why it took no message. */
export class ChatRefusedError extends Error {}

export interface CommandContext {
  configuration: ClientConfiguration;
  events: VMXEventEmitter;
  session: VMXSession;
  /** Answers whether the line left. */
  sendLine(line: string): boolean;
}

/**
 * What the client says, and what becomes of it. An own message is shown at once. The server's copy of it, or its
 * answer, is told by the nonce and only gives the shown line its id.
 */
export class VMXCommands {
  private readonly tracker: VmxChatMessageTracker;
  private readonly answers: PendingAnswers;
  private emoteIds: ReadonlyMap<string, string> = new Map();
  private echoes = 0;

  constructor(private readonly context: CommandContext) {
    const { clock } = context.configuration;
    this.tracker = new VmxChatMessageTracker({ now: clock.now });
    this.answers = new PendingAnswers(clock);
  }

  setEmoteTokenMap(emoteIds: ReadonlyMap<string, string>): void {
    this.emoteIds = emoteIds;
  }

  /** Resolves when the server has answered; rejects when it doesn't in time. */
  ping(timestamp: number, timeoutMs: number): Promise<void> {
    const answer = this.answers.wait(String(timestamp), timeoutMs);
    this.context.sendLine(`PING :${timestamp}`);
    return answer;
  }

  /** Sends by GraphQL. Answers why the service dropped the message, or null. */
  async sendChatMessage(
    channelID: string,
    channel: string,
    text: string,
    metadata: SendMetadata,
  ): Promise<string | null> {
    const { isPrivmsgToGqlEnabled, onSendChatMessage } = this.context.configuration;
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
      const { dropReason } = answer.sendChatMessage;
      if (dropReason) this.tracker.remove(nonce);
      return dropReason;
    } catch (error) {
      this.tracker.remove(nonce);
      throw error;
    }
  }

  /** Says the text on the socket, as commands must be. */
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
    await answer;
  }

  /** Takes the copy of an own message, or the answer to one. False for everybody else's lines. */
  acknowledge(line: ParsedIrcLine): boolean {
    const nonce = line.tags.get(NONCE_TAG) || line.tags.get('nonce');
    if (!nonce || (line.command === 'PRIVMSG' && !this.tracker.has(nonce))) return false;
    const { events, configuration } = this.context;
    const id = line.tags.get('id');
    const userLogin = (line.command === 'PRIVMSG' ? prefixNick(line) : configuration.username).toLowerCase();
    if (id) events.raise('messageidupdate', { id, nonce, userLogin }, line);
    events.raise('timingack', { nonce }, line);
    this.tracker.remove(nonce);
    this.answers.resolve(nonce);
    return true;
  }

  /** A notice that answers an own message refuses it. */
  refuse(nonce: string, reason: string): void {
    this.answers.reject(nonce, new ChatRefusedError(reason));
  }

  acknowledgePing(line: ParsedIrcLine): void {
    this.answers.resolve(line.params.at(-1) ?? '');
  }

  /** Nothing will be answered any more. */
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

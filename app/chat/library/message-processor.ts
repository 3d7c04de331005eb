/*
 * Routes the parsed lines of a socket frame, in the order they arrived, to the commands, the
 * session or the event emitter. Chat, notices about users, moderation and room states have
 * handlers of their own; what remains is offered to the session first, since it may complete a
 * step of the sign-in. The one state kept here is the room state, which is merged from partial
 * updates.
 */
import type { SessionStep, VMXSession } from '../connection';
import type { ChatRoomState } from '../events';
import {
  lineText,
  NONCE_TAG,
  type ParsedIrcLine,
  parseLines,
  parseModerationEvent,
  parseRoomState,
  pongLine,
  readUserNotice,
  userNoticeEvent,
  usernameOf,
} from '../wire';
import type { VMXCommands } from './commands';
import type { VmxLogger } from './configuration';
import type { VMXEventEmitter } from './events';
import { raiseChatMessage } from './message-events';

export interface MessageProcessorContext {
  events: VMXEventEmitter;
  session: VMXSession;
  commands: VMXCommands;
  logger: VmxLogger;
  /**
   * Called detached from the context object, as is onStep, so neither may depend on `this`.
   */
  sendLine(line: string): boolean;
  /** Called when the server completes a step of the sign-in. */
  onStep(step: SessionStep, line: ParsedIrcLine): void;
}

/**
 * Maps the kind of a parsed moderation event to the library's event name. `as const` keeps the
 * names as literal types, which raise needs to check the payload.
 */
const MODERATION_EVENTS = { clear: 'clearchat', delete: 'clearmsg', ban: 'ban', timeout: 'timeout' } as const;

/** Turns socket frames into events. Every line is parsed once, here. */
export class MessageProcessor {
  /**
   * Lives as long as the processor, which VMXConnection builds once, so the modes carry over a
   * reconnect until the server sends new ones.
   */
  private roomState: Required<Omit<ChatRoomState, 'channel'>> = {
    emoteOnly: false,
    r9k: false,
    subsOnly: false,
    slowMode: false,
    slowModeDuration: 0,
    followersOnly: false,
    followersOnlyRequirement: 0,
  };

  constructor(private readonly context: MessageProcessorContext) {}

  processMessage(data: string): void {
    for (const line of parseLines(data)) this.processLine(line);
  }

  private processLine(line: ParsedIrcLine): void {
    const { commands, events, session, sendLine, onStep } = this.context;
    switch (line.command) {
      case 'PRIVMSG':
        // A line that the commands claim as the answer to a pending send raises no chat event from
        // here.
        if (!commands.acknowledge(line)) raiseChatMessage(events, line);
        break;
      case 'USERNOTICE':
        this.handleMessage(line);
        break;
      case 'CLEARCHAT':
      case 'CLEARMSG':
        this.handleModeration(line);
        break;
      case 'ROOMSTATE':
        this.handleRoomState(line);
        break;
      case 'PING':
        sendLine(pongLine(line));
        break;
      case 'PONG':
        commands.acknowledgePing(line);
        break;
      default: {
        // The session comes first: a USERSTATE or NOTICE that completes a step goes to onStep and
        // is not handled a second time below.
        const step = session.take(line);
        if (step) onStep(step, line);
        else if (line.command === 'USERSTATE') commands.acknowledge(line);
        else if (line.command === 'NOTICE') this.handleNotice(line);
      }
    }
  }

  /** A USERNOTICE: its "msg-id" names the event, its "msg-param-" tags fill the payload. */
  handleMessage(line: ParsedIrcLine): void {
    // A kind without an event is dropped silently. A missing user is logged, but the event is
    // still raised.
    const event = userNoticeEvent(line);
    if (!event) return;
    if (usernameOf(line) === '') {
      // The tags are a Map, which JSON.stringify would write as an empty object.
      const frame = JSON.stringify({ ...line, tags: Object.fromEntries(line.tags) }, null, 4);
      this.context.logger.warn(`Could not parse user from message: \n${frame}`);
    }
    this.context.events.raise(event, readUserNotice(event, line) as never, line);
  }

  private handleModeration(line: ParsedIrcLine): void {
    const moderation = parseModerationEvent(line);
    if (moderation) this.context.events.raise(MODERATION_EVENTS[moderation.kind], moderation, line);
  }

  /** A frame may carry a single mode; the event always carries all of them. */
  private handleRoomState(line: ParsedIrcLine): void {
    // Relies on parseRoomState leaving out the modes a frame doesn't carry, as a key set to
    // undefined would overwrite the known value. A line that can't be parsed raises the event with
    // an empty channel and the modes as they were.
    const { channel = '', ...changed } = parseRoomState(line) ?? {};
    this.roomState = { ...this.roomState, ...changed };
    this.context.commands.acknowledgeCommands();
    this.context.events.raise('roomstate', { channel, state: this.roomState }, line);
  }

  private handleNotice(line: ParsedIrcLine): void {
    // A nonce ties the notice to one pending message, which is refused with the notice's text. The
    // notice event follows either way.
    const nonce = line.tags.get(NONCE_TAG);
    if (nonce) this.context.commands.refuse(nonce, lineText(line));
    this.context.events.raise('notice', { line }, line);
  }
}

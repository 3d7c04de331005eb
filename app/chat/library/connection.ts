/*
 * Takes one chat connection from opening the socket to the joined channel and tells an owner how
 * it ended; any reconnect is left to that owner. connect opens the socket, its open handler sends
 * the sign-in lines, and text frames go to the message processor, which hands completed sign-in
 * steps back through onStep. The 'ready' step starts the ping loop and sends the JOIN, and
 * 'joined' stops the deadline. Socket errors, unexpected closes, expired deadlines and unanswered
 * pings end in lose, which disconnects before it calls the owner.
 */
import type { TimerHandle } from '#app/platform';
import {
  type ChatWebSocket,
  chatSocketURL,
  closeSocket,
  type SessionStep,
  sendLine,
  VMXSession,
} from '../connection';
import { channelName, type ParsedIrcLine, signInLines } from '../wire';
import { VMXCommands } from './commands';
import type { ClientConfiguration } from './configuration';
import type { VMXEventEmitter } from './events';
import { MessageProcessor } from './message-processor';

export interface ConnectionOwner {
  /** Called when channels may be joined. */
  onReady(): void;
  /** Called when the socket closes unexpectedly. */
  onLost(reason: string): void;
  /** Called when the server refuses the sign-in. */
  onRefused(): void;
}

/** Holds one socket at a time and pings it to detect a dead connection. */
export class VMXConnection {
  /** Round-trip time of the last ping, in milliseconds. */
  currentLatency = 0;
  readonly session: VMXSession;
  readonly commands: VMXCommands;
  readonly messageProcessor: MessageProcessor;
  private ws: ChatWebSocket | null = null;
  /** While true, a close counts as a lost connection. */
  private isActive = false;
  private isReconnect = false;
  /**
   * Counts connect calls over the life of this object; a successful join doesn't reset it.
   */
  private connectionAttempts = 0;
  private startConnectionTime = 0;
  /** The deadline of the sign-in, and then of the JOIN. */
  private connectTimer: TimerHandle = null;
  private pingLoopHandle: TimerHandle = null;

  constructor(
    private readonly configuration: ClientConfiguration,
    private readonly events: VMXEventEmitter,
    private readonly owner: ConnectionOwner,
  ) {
    const { identity, guestId, logger } = configuration;
    // Reads this.ws at the time of the call, so the commands and the processor, built once, write
    // to whichever socket is current after a reconnect.
    const send = (line: string) => sendLine(this.ws, line);
    this.session = new VMXSession(identity, guestId);
    const shared = { configuration, events, session: this.session, sendLine: send };
    this.commands = new VMXCommands(shared);
    this.messageProcessor = new MessageProcessor({
      ...shared,
      logger,
      commands: this.commands,
      onStep: (step, line) => this.onStep(step, line),
    });
  }

  /**
   * Overwrites the socket and the timer without closing earlier ones, so the previous connection
   * must have ended through disconnect or lose. A factory that throws is handled like a socket
   * error, so the owner hears of it through onLost while connect is still running.
   */
  connect(isReconnect: boolean): void {
    const { clock, socketFactory, connectTimeout, identity, guestId } = this.configuration;
    this.isActive = true;
    this.isReconnect = isReconnect;
    this.connectionAttempts++;
    this.startConnectionTime = clock.now();
    this.session.begin();
    this.connectTimer = clock.setTimeout(() => this.onSocketError(), connectTimeout);
    let ws: ChatWebSocket;
    try {
      ws = socketFactory(chatSocketURL(this.configuration));
    } catch {
      this.onSocketError();
      return;
    }
    this.ws = ws;
    // An abandoned socket may still fire events.
    const ifCurrent = (run: () => void) => () => {
      if (this.ws === ws) run();
    };
    ws.onopen = () => {
      // On Android, closing a socket that is still connecting has no effect.
      if (this.ws !== ws) closeSocket(ws);
      else for (const line of signInLines(identity, guestId)) sendLine(ws, line);
    };
    ws.onmessage = ({ data }) => {
      if (this.ws === ws && typeof data === 'string') this.messageProcessor.processMessage(data);
    };
    ws.onerror = ifCurrent(() => this.onSocketError());
    ws.onclose = ({ reason }) => {
      if (this.ws === ws && this.isActive) this.onSocketClose(reason);
      else this.configuration.logger.debug('Socket closed, as expected');
    };
  }

  disconnect(reason: string): void {
    const { clock } = this.configuration;
    // Cleared before the socket closes, so that the close and a ping still waiting for its answer
    // don't count as a second loss.
    this.isActive = false;
    clock.clearTimeout(this.connectTimer);
    clock.clearInterval(this.pingLoopHandle);
    this.shutdownSocket();
    this.commands.abandon(reason);
    this.events.raise('disconnected', { reason });
  }

  private shutdownSocket(): void {
    const { ws } = this;
    // Dropped before closing: the handlers compare this.ws with their own socket, so events fired
    // during or after the close are ignored.
    this.ws = null;
    try {
      closeSocket(ws);
    } catch (error) {
      this.configuration.logger.warn('Failed to close socket during disconnect', error);
    }
  }

  private onStep(step: SessionStep, line: ParsedIrcLine): void {
    const channel = channelName(line.params[0]);
    // The server has confirmed the JOIN, so the deadline set in onReady must not fire any more.
    if (step === 'joined') this.configuration.clock.clearTimeout(this.connectTimer);
    if (step === 'ready') this.onReady();
    else if (step === 'refused') this.onRefused();
    else this.events.raise(step, { channel }, line);
  }

  private onReady(): void {
    const { clock, channel, joinTimeout, pingInterval } = this.configuration;
    clock.clearTimeout(this.connectTimer);
    // Reuses the timer field for the second deadline, so disconnect has one timer to clear in
    // either phase. The sign-in deadline has to be cleared first, or its handle would be lost and
    // it would still fire.
    this.connectTimer = clock.setTimeout(() => this.lose('The join was not confirmed'), joinTimeout);
    this.pingLoopHandle = clock.setInterval(() => void this.ping(), pingInterval);
    this.owner.onReady();
    sendLine(this.ws, `JOIN #${channel}`);
  }

  private onRefused(): void {
    // Calls disconnect and not lose, so the owner gets onRefused without an onLost that could make
    // it try again.
    this.disconnect('The sign-in was refused');
    this.owner.onRefused();
  }

  private onSocketClose(reason: string): void {
    this.configuration.logger.warn('Socket closed unexpectedly', { reason });
    this.lose('Socket closed unexpectedly');
  }

  private onSocketError(): void {
    const { channel, clock, logger, username } = this.configuration;
    // The timing runs from the start of connect, also for an error long after the join: started at
    // 5000 and failing at 8000 gives 3000.
    const properties = {
      channel,
      connection_attempts: this.connectionAttempts,
      is_reconnect: this.isReconnect,
      reason: 'error connecting to websocket',
      timing: this.startConnectionTime && clock.now() - this.startConnectionTime,
      user_id: username,
    };
    logger.trackAndWarn('chat_connection_failure', properties, 'failure connecting to chat');
    this.lose('error connecting to websocket');
  }

  /** Reconnects if the server doesn't answer. */
  async ping(): Promise<void> {
    const { clock, pingTimeout } = this.configuration;
    // Remembers the socket that is being pinged. If another has replaced it by the time the ping
    // fails, the failure says nothing about the new one and is ignored.
    const { ws } = this;
    const timestamp = clock.now();
    try {
      await this.commands.ping(timestamp, pingTimeout);
      this.currentLatency = clock.now() - timestamp;
    } catch {
      if (this.ws === ws && this.isActive) this.lose('The server stopped answering');
    }
  }

  private lose(reason: string): void {
    this.disconnect(reason);
    this.owner.onLost(reason);
  }
}

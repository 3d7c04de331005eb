import { createReconnectBackoff, hasJustReturned, type TimerHandle } from '#app/platform';
import { isChannelName } from '../wire';
import type { VMXCommands } from './commands';
import { type ClientConfiguration, createConfiguration, type VMXClientOptions } from './configuration';
import { VMXConnection } from './connection';
import { createVMXEventEmitter } from './events';

/** A server that restarts can refuse a good login once, so the viewer hears of the second refusal. */
const TOLD_REFUSAL = 2;

/** The longest wait after the viewer or the network has returned: then no crowd comes back with this phone. */
const BACK_ONLINE_DELAY_MS = 1000;

export interface ConnectResult {
  /** "connected", or why not. */
  state: 'connected' | 'disconnected' | 'invalid_channel';
}

/** Emits a channel's chat as events. Reconnects indefinitely, until `disconnect` is called. */
export class VMXClient {
  readonly events = createVMXEventEmitter();
  readonly configuration: ClientConfiguration;
  readonly connection: VMXConnection;
  readonly commands: VMXCommands;
  private readonly backoff;
  private reconnectAttempts = 0;
  /** How often the sign-in was refused since it last worked, or since the viewer has logged in again. */
  private refusals = 0;
  private reconnectTimer: TimerHandle = null;
  private connecting: ((result: ConnectResult) => void)[] = [];
  private isWanted = false;
  private isUp = false;

  constructor(options: VMXClientOptions) {
    this.configuration = createConfiguration(options);
    const { reconnectDelay, reconnectDelayCap, server, port, pingInterval, logger } = this.configuration;
    const now = () => this.configuration.clock.monotonic();
    this.backoff = createReconnectBackoff({ baseMs: reconnectDelay, capMs: reconnectDelayCap, now });
    this.events.subscribe('joined', this.backoff.connected);
    this.connection = new VMXConnection(this.configuration, this.events, {
      onReady: () => this.onReady(),
      onLost: (reason) => this.onLost(reason),
      onRefused: () => this.onRefused(),
    });
    this.commands = this.connection.commands;
    logger.debug('Created', { pingInterval, port, reconnectDelay, server });
  }

  /** Settles with the first attempt; the client goes on trying after a failed one. */
  connectAsync(): Promise<ConnectResult> {
    if (!isChannelName(this.configuration.channel)) return Promise.resolve({ state: 'invalid_channel' });
    if (this.isUp) return Promise.resolve({ state: 'connected' });
    this.refusals = 0;
    return new Promise((resolve) => {
      this.connecting.push(resolve);
      if (this.isWanted) return this.checkConnection();
      this.isWanted = true;
      this.connection.connect(false);
    });
  }

  disconnect(): void {
    this.isWanted = false;
    this.isUp = false;
    this.reconnectAttempts = 0;
    this.configuration.clock.clearTimeout(this.reconnectTimer);
    this.reconnectTimer = null;
    this.connection.disconnect('user requested disconnect');
    this.settle({ state: 'disconnected' });
  }

  /** Schedules a new connection after a lost one, with backoff. */
  reconnect(reason: string): void {
    this.reconnectAttempts++;
    this.events.raise('reconnecting', { reason });
    // A listener may have disconnected the client.
    if (!this.isWanted) return;
    const waitMs = this.backoff.next();
    const delayMs = hasJustReturned() ? Math.min(waitMs, BACK_ONLINE_DELAY_MS) : waitMs;
    this.reconnectTimer = this.configuration.clock.setTimeout(() => this.tryAgain(), delayMs);
  }

  /** Reconnects now if that is pending; else finds out whether the server still answers. */
  checkConnection(): void {
    if (this.reconnectTimer !== null) {
      this.configuration.clock.clearTimeout(this.reconnectTimer);
      this.tryAgain();
    } else if (this.isUp) void this.connection.ping();
  }

  /** Handles frames as if the socket had received them. Their events are emitted synchronously. */
  injectMessage(frames: string): void {
    this.connection.messageProcessor.processMessage(frames);
  }

  private tryAgain(): void {
    this.reconnectTimer = null;
    this.connection.connect(true);
  }

  private onReady(): void {
    const { clock, server, port } = this.configuration;
    const attempts = this.reconnectAttempts;
    this.isUp = true;
    this.reconnectAttempts = 0;
    this.refusals = 0;
    if (attempts > 0) this.events.raise('reconnected', { attempts, reason: 'socket_reconnected' });
    else {
      const now = clock.now();
      this.events.raise('connected', { address: server, port, timestampCreated: now, timestampJoined: now });
    }
    this.settle({ state: 'connected' });
  }

  private onLost(reason: string): void {
    this.isUp = false;
    this.settle({ state: 'disconnected' });
    if (this.isWanted) this.reconnect(reason);
  }

  private onRefused(): void {
    const reason = 'sign-in refused';
    this.refusals++;
    if (this.refusals >= TOLD_REFUSAL) this.events.raise('reconnectfailed', { reason });
    this.onLost(reason);
  }

  private settle(result: ConnectResult): void {
    for (const resolve of this.connecting.splice(0)) resolve(result);
  }
}

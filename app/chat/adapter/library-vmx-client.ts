import { type Clock, endpoints, noop, clock as systemClock, toServiceTime } from '#app/platform';
import {
  CHALLENGE_ABORTED_DROP_REASON,
  ChannelPresence,
  type ChatClient,
  type ChatConnectionStatus,
  type ChatLifecycleEvent,
  type ChatMessageIdUpdate,
  type ChatReplyDetails,
  type ChatServer,
  type ChatSocketFactory,
  createHandlers,
  notSentNotice,
  SEND_FAILED,
  type SendChatMessageTransport,
  VIEWER_UNKNOWN,
} from '../connection';
import type { ChatEvent, ChatModerationEvent, ChatReply, ChatRoomState } from '../events';
import {
  ChatRefusedError,
  type GraphQLChatAnswer,
  type GraphQLChatRequest,
  type LibraryEvent,
  type LibraryHandler,
  type SendMetadata,
  silentVmxLogger,
  VMXClient,
  type VmxLogger,
} from '../library';
import { ExpiringMap, isActionOrNormalChat } from '../util';
import {
  CHAT_SERVER_NAME,
  channelName,
  formatLine,
  guestNick,
  type LibraryChatMessage,
  parseNoticeLine,
  userPrefix,
  WELCOME,
} from '../wire';
import { ChatRateTracker } from './connection-status';
import { subscribeLines } from './subscribe-lines';

export interface LibraryVmxClientOptions extends Partial<ChatServer> {
  channel: string;
  /**
   * The viewer's login. With both `login` and `token` the connection is signed in; with only one it stays anonymous.
   */
  login?: string;
  token?: string;
  /** Whether to connect. False for simulated chat: frames are injected and no socket opens. */
  autoConnect?: boolean;
  emoteTokenMap?: ReadonlyMap<string, string>;
  gifRenderingEnabled?: boolean;
  /** When the app was loaded, in epoch milliseconds. */
  getLoadTimeOrigin?(): number;
  logger?: VmxLogger;
  onSendChatMessage?: SendChatMessageTransport;
  isPrivmsgToGqlEnabled?: boolean;
  socketFactory?: ChatSocketFactory;
  guestId?: number;
  clock?: Clock;
}

const MESSAGE_TIMING_TTL_MS = 30_000;
const SIMULATED_NICK = guestNick(1);

const newNonce = (): string => Math.random().toString(36).slice(2);

function toReply(details: ChatReplyDetails): ChatReply | undefined {
  const { replyParentMsgId: parentMsgId } = details;
  if (!parentMsgId) return undefined;
  const parentDisplayName = details.replyParentDisplayName ?? '';
  const parentUserLogin = details.replyParentUserLogin ?? '';
  return {
    parentMsgId,
    parentDisplayName,
    parentUserLogin,
    parentUserId: details.replyParentUserId ?? '',
    parentMessageBody: details.replyParentMsgBody ?? '',
    threadParentMsgId: details.replyThreadParentMsgId || parentMsgId,
    threadParentDisplayName: details.replyThreadParentDisplayName ?? parentDisplayName,
    threadParentUserLogin: details.replyThreadParentUserLogin ?? parentUserLogin,
  };
}

/** A chat store's connection: turns the library's events into typed lines and reports connection metrics. */
export class LibraryVmxClient implements ChatClient {
  channelID = '';
  onError: ((error: unknown) => void) | null = null;
  onSendChatMessage: SendChatMessageTransport | null;

  private readonly lines = createHandlers<[ChatEvent]>();
  private readonly messages = createHandlers<[LibraryChatMessage]>();
  private readonly moderations = createHandlers<[ChatModerationEvent]>();
  private readonly roomStates = createHandlers<[ChatRoomState]>();
  private readonly lifecycle = createHandlers<[ChatLifecycleEvent]>();
  private readonly idUpdates = createHandlers<[ChatMessageIdUpdate]>();
  private readonly opens = createHandlers<[]>();
  private readonly closes = createHandlers<[boolean]>();
  readonly onLine = this.lines.on;
  readonly onMessage = this.messages.on;
  readonly onModeration = this.moderations.on;
  readonly onRoomState = this.roomStates.on;
  readonly onLifecycle = this.lifecycle.on;
  readonly onMessageIdUpdate = this.idUpdates.on;
  readonly onOpen = this.opens.on;
  readonly onClose = this.closes.on;

  private readonly library: VMXClient;
  private readonly presence: ChannelPresence;
  private readonly rates: ChatRateTracker;
  /** When each own message was sent, by nonce. */
  private readonly messageTiming: ExpiringMap;
  /** By nonce, what to call if a message whose request failed arrives after all. */
  private readonly unconfirmed = new Map<string, () => void>();
  private readonly channel: string;
  private readonly logger: VmxLogger;
  private connected = false;
  private isInjecting = false;

  constructor(private readonly options: LibraryVmxClientOptions) {
    const { login = '', token = '', server, port = 443, secure = true, clock = systemClock() } = options;
    this.channel = channelName(options.channel);
    this.logger = options.logger ?? silentVmxLogger;
    this.onSendChatMessage = options.onSendChatMessage ?? null;
    this.presence = new ChannelPresence({
      channel: this.channel,
      clock,
      getLoadTimeOrigin: options.getLoadTimeOrigin,
      emit: this.lifecycle.call,
    });
    this.rates = new ChatRateTracker(clock);
    this.messageTiming = new ExpiringMap({ now: clock.now, ttlMs: MESSAGE_TIMING_TTL_MS });
    this.library = new VMXClient({
      connection: {
        ...(server ? { server, port, secure } : endpoints().chat),
        channel: this.channel,
        isPrivmsgToGqlEnabled: options.isPrivmsgToGqlEnabled ?? true,
      },
      identity: login && token ? { authToken: token, username: login } : null,
      logger: this.logger,
      socketFactory: options.socketFactory,
      guestId: options.guestId,
      clock,
      onSendChatMessage: (request) => this.sendByTransport(request),
    });
    if (options.emoteTokenMap) this.setEmoteTokenMap(options.emoteTokenMap);
    this.subscribeConnection();
    this.subscribeOwnMessages();
    this.on('chat', () => this.rates.countMessage());
    this.on('gigantifiedemote', () => this.rates.countMessage());
    subscribeLines(this.library.events, {
      isGifRenderingEnabled: options.gifRenderingEnabled ?? false,
      now: () => toServiceTime(clock.now()),
      isInjecting: () => this.isInjecting,
      onLine: this.lines.call,
      onMessage: this.messages.call,
      onModeration: this.moderations.call,
      onRoomState: this.roomStates.call,
    });
  }

  // Connecting

  async connect(): Promise<void> {
    if (this.options.autoConnect === false) return;
    this.presence.beginJoin();
    try {
      const { state } = await this.library.connectAsync();
      if (state !== 'connected') this.presence.failJoin(`chat connection ${state}`);
    } catch (error) {
      this.presence.failJoin(String(error));
      this.onError?.(error);
    }
  }

  disconnect(): void {
    this.emit({ kind: 'parting' });
    this.presence.abandonJoin();
    if (this.connected) this.presence.beginPart();
    this.library.disconnect();
    this.connected = false;
    this.stopConnectionStatusTracking();
  }

  setToken(authToken: string): void {
    const { configuration } = this.library;
    if (configuration.identity) configuration.identity = { ...configuration.identity, authToken };
  }

  checkConnection(): void {
    this.library.checkConnection();
  }

  /** True once the channel is joined: a socket that is only signed in receives no chat. */
  isConnected(): boolean {
    return this.presence.isJoined;
  }

  private subscribeConnection(): void {
    this.on('connected', () => {
      this.emit({ kind: 'connected' });
      this.connected = true;
    });
    this.on('reconnecting', ({ reason }) => this.emit({ kind: 'reconnecting', reason }));
    this.on('reconnected', ({ attempts, reason }) => {
      this.emit({ kind: 'reconnected', attempts, reason });
      this.connected = true;
      // The library rejoins automatically.
      this.presence.beginJoin();
    });
    this.on('reconnectfailed', ({ reason }) => this.emit({ kind: 'reconnect_failed', attempts: 0, reason }));
    this.on('joined', () => {
      const wasJoined = this.presence.isJoined;
      this.presence.joined();
      if (!wasJoined) this.opens.call();
    });
    this.on('parted', () => this.presence.parted());
    this.on('disconnected', ({ reason }) => {
      const wasAsked = reason.toLowerCase().startsWith('user');
      this.connected = false;
      this.emit({ kind: 'disconnected', reason });
      if (wasAsked) this.presence.parted();
      else {
        this.presence.failJoin(reason);
        this.presence.lost(reason);
      }
      this.closes.call(!wasAsked);
    });
  }

  // Sending

  async send(
    text: string,
    replyDetails: ChatReplyDetails = {},
    onDeliveredAfterAll: () => void = noop,
  ): Promise<string | null> {
    const { channelID, channel } = this;
    if (!this.options.login) {
      const message = '[LibraryVmxClient] Cannot send while anonymous (no token).';
      this.logger.warn(message);
      this.onError?.(new Error(message));
      this.tellNotSent(VIEWER_UNKNOWN);
      return VIEWER_UNKNOWN;
    }
    const isChat = isActionOrNormalChat(text);
    const isByTransport = isChat && channelID !== '' && this.onSendChatMessage !== null;
    const metadata: SendMetadata = { clientNonce: newNonce(), reply: toReply(replyDetails) };
    if (isChat) this.messageTiming.add(metadata.clientNonce);
    try {
      if (isByTransport) {
        const dropReason = await this.library.commands.sendChatMessage(channelID, channel, text, metadata);
        if (dropReason) this.tellNotSent(dropReason);
        return dropReason || null;
      }
      await this.library.commands.sendCommand(channel, text, metadata);
      return null;
    } catch (error) {
      const road = isByTransport ? ' via GQL' : '';
      this.logger.warn(`[LibraryVmxClient] Failed to send message${road}, or message timeout`, error);
      this.messageTiming.remove(metadata.clientNonce);
      const reason = error instanceof ChallengeAbortedError ? CHALLENGE_ABORTED_DROP_REASON : SEND_FAILED;
      this.unconfirmed.set(metadata.clientNonce, onDeliveredAfterAll);
      // On a refusal the server has already sent a notice with the reason.
      if (!(error instanceof ChatRefusedError)) this.tellNotSent(reason);
      this.onError?.(error);
      return reason;
    }
  }

  isUnconfirmed(nonce: string): boolean {
    return this.unconfirmed.has(nonce);
  }

  confirmSent(nonce: string, id: string): void {
    const userLogin = this.library.configuration.username.toLowerCase();
    this.library.events.raise('messageidupdate', { id, nonce, userLogin });
  }

  private subscribeOwnMessages(): void {
    this.on('messageidupdate', (update) => {
      this.idUpdates.call(update);
      this.emit({ kind: 'message_id_update', ...update });
      this.unconfirmed.get(update.nonce)?.();
      this.unconfirmed.delete(update.nonce);
    });
    this.on('timingack', ({ nonce }) => {
      const timing = this.messageTiming.take(nonce);
      if (timing !== null) this.emit({ kind: 'message_timing', timing });
    });
  }

  setEmoteTokenMap(emotes: ReadonlyMap<string, string>): void {
    this.library.commands.setEmoteTokenMap(emotes);
  }

  setSelfBadges(badges: ReadonlyMap<string, string>): void {
    this.library.commands.setSelfBadges(badges);
  }

  setSelfColor(color: string): void {
    this.library.commands.setSelfColor(color);
  }

  private async sendByTransport({
    channelID: _,
    ...request
  }: GraphQLChatRequest): Promise<GraphQLChatAnswer> {
    if (!this.onSendChatMessage) throw new Error('No gql transport configured');
    const { dropReason = null, messageId, challengeAbortedKind } = await this.onSendChatMessage(request);
    if (dropReason) this.messageTiming.remove(request.nonce);
    if (challengeAbortedKind !== undefined) throw new ChallengeAbortedError(challengeAbortedKind);
    return { sendChatMessage: { dropReason, message: messageId ? { id: messageId } : null } };
  }

  private tellNotSent(reason: string): void {
    const notice = notSentNotice(this.channel, reason);
    const line = notice && parseNoticeLine(notice);
    if (line) this.lines.call(line);
  }

  // Simulated chat

  injectRawFrame(frame: string): void {
    this.isInjecting = true;
    try {
      this.library.injectMessage(frame);
    } finally {
      this.isInjecting = false;
    }
  }

  injectConnected(): void {
    const timestampJoined = this.library.configuration.clock.now();
    this.presence.beginJoin();
    this.library.events.raise('connected', { address: '', port: 0, timestampCreated: 0, timestampJoined });
    this.injectStartUp();
  }

  injectReconnected(attempts = 1): void {
    this.library.events.raise('reconnected', { attempts, reason: 'socket_reconnected' });
    this.injectStartUp();
  }

  private injectStartUp(): void {
    const room = `#${this.channel}`;
    const name = this.options.login || SIMULATED_NICK;
    const frames = [
      { prefix: CHAT_SERVER_NAME, command: WELCOME, params: [SIMULATED_NICK], trailing: 'Welcome, GLHF!' },
      { prefix: userPrefix(SIMULATED_NICK), command: 'JOIN', params: [room] },
      {
        tags: { badges: '', color: '', 'display-name': name, 'user-id': name },
        prefix: CHAT_SERVER_NAME,
        command: 'USERSTATE',
        params: [room],
      },
    ];
    for (const frame of frames) this.injectRawFrame(`${formatLine(frame)}\r\n`);
  }

  // Reports

  startConnectionStatusTracking(intervalMs: number, report: (status: ChatConnectionStatus) => void): void {
    const { presence } = this;
    this.rates.start(intervalMs, (rates) => {
      const client = this.connected ? 'connected' : 'disconnected';
      const app = presence.hasEverJoined ? 'joined' : 'not_joined';
      report({ client, app, joined: presence.isJoined, ...rates });
    });
  }

  stopConnectionStatusTracking(): void {
    this.rates.stop();
  }

  private emit(event: Omit<ChatLifecycleEvent, 'channel'>): void {
    this.lifecycle.call({ channel: this.channel, ...event });
  }

  private on<Event extends LibraryEvent>(event: Event, handler: LibraryHandler<Event>): void {
    this.library.events.subscribe(event, handler);
  }
}

class ChallengeAbortedError extends Error {
  readonly extensions: { challenge: { kind: string } };

  constructor(kind: string) {
    super(`challenge-gates send blocked (kind=${kind})`);
    this.extensions = { challenge: { kind } };
  }
}

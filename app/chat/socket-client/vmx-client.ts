/*
 * Runs a chat connection to one channel, reconnects when it drops and emits what arrives to
 * subscribers. connect opens the socket and signs in; received lines pass through handleLine, and
 * those that complete a session step drive the join, part and refusal in handleStep. An unexpected
 * close schedules another connect after a growing wait, unless intentionalClose is set. Own
 * messages are shown at once as a local echo, and a tracker of nonces lets the server's copy
 * confirm the echo instead of appearing as a second message.
 */
import {
  type Clock,
  createReconnectBackoff,
  endpoints,
  newUUIDv4,
  clock as systemClock,
  type TimerHandle,
} from '#app/platform';
import {
  buildLocalEcho,
  ChannelPresence,
  type ChatConnectionStatus,
  type ChatLifecycleEvent,
  type ChatMessageIdUpdate,
  type ChatReplyDetails,
  type ChatSocketFactory,
  type ChatSocketMessage,
  type ChatWebSocket,
  chatSocketURL,
  closeSocket,
  createHandlers,
  notSentNotice,
  openWebSocket,
  SEND_FAILED,
  type SendChatMessageTransport,
  sendLine,
  VMXSession,
} from '../connection';
import { isActionOrNormalChat, VmxChatMessageTracker } from '../util';
import {
  type ChatIdentity,
  channelName,
  formatLine,
  isChannelName,
  lineText,
  NONCE_TAG,
  type ParsedIrcLine,
  parseLine,
  parseLines,
  pongLine,
  prefixNick,
  randomGuestId,
  signInLines,
} from '../wire';
import { HeartbeatRates } from './heartbeat-rates';

export interface VmxClientOptions {
  channel: string;
  /** The viewer's token. The client signs in only with both `login` and `token`; otherwise it can only read. */
  token?: string;
  login?: string;
  socketFactory?: ChatSocketFactory;
  guestId?: number;
  clock?: Clock;
  /** Timeout for the server's confirmation of a join or part. */
  ackTimeoutMs?: number;
  emoteTokenMap?: ReadonlyMap<string, string>;
  newNonce?(): string;
}

const RECONNECT_DELAY_MS = 1000;
const RECONNECT_DELAY_CAP_MS = 30_000;
const JITTER = 0.125;

/** A standalone chat client that emits typed lines, for callers that need no chat store. */
export class VmxClient {
  onError: ((error: unknown) => void) | null = null;
  onSendChatMessage: SendChatMessageTransport | null = null;

  private readonly lines = createHandlers<[ParsedIrcLine]>();
  private readonly messages = createHandlers<[ChatSocketMessage]>();
  private readonly lifecycle = createHandlers<[ChatLifecycleEvent]>();
  private readonly idUpdates = createHandlers<[ChatMessageIdUpdate]>();
  private readonly opens = createHandlers<[]>();
  private readonly closes = createHandlers<[isUnexpected: boolean]>();
  /**
   * The private emitter stays inside the class; callers get just its subscribe function. The
   * emitters must be declared above these fields, since initializers run in order.
   */
  readonly onLine = this.lines.on;
  readonly onMessage = this.messages.on;
  readonly onLifecycle = this.lifecycle.on;
  readonly onMessageIdUpdate = this.idUpdates.on;
  readonly onOpen = this.opens.on;
  readonly onClose = this.closes.on;

  private readonly channel: string;
  private readonly clock: Clock;
  private readonly identity: ChatIdentity | null;
  private readonly guestId: number;
  private readonly session: VMXSession;
  private readonly presence: ChannelPresence;
  private readonly rates: HeartbeatRates;
  private readonly chatMessageTracker: VmxChatMessageTracker;
  private readonly backoff = createReconnectBackoff({
    // Must stay a function that reads the clock late: field initializers run before the
    // constructor body assigns this.clock.
    now: () => this.clock.monotonic(),
    baseMs: RECONNECT_DELAY_MS,
    capMs: RECONNECT_DELAY_CAP_MS,
    // Shortens odd attempts by an eighth and lengthens even ones: attempt 1 turns 1000 into 875,
    // attempt 2 turns 2000 into 2250.
    jitter: (waitMs, attempt) => Math.round(waitMs * (attempt % 2 === 1 ? 1 - JITTER : 1 + JITTER)),
  });
  private socket: ChatWebSocket | null = null;
  private reconnectTimer: TimerHandle = null;
  /**
   * Set by an unexpected close and cleared when a socket opens or disconnect is called, so it
   * stays true while a new socket is still connecting.
   */
  private reconnecting = false;
  /**
   * Tells handleClose not to reconnect. Set by disconnect and by a refused sign-in, and reset by
   * the next connect.
   */
  private intentionalClose = false;
  private localEchoSeq = 0;

  constructor(private readonly options: VmxClientOptions) {
    const { token, login, clock = systemClock(), guestId = randomGuestId() } = options;
    this.channel = channelName(options.channel);
    this.clock = clock;
    this.guestId = guestId;
    // An empty token or login counts as missing, and the client then reads as a guest.
    this.identity = token && login ? { authToken: token, username: login } : null;
    this.session = new VMXSession(this.identity, guestId);
    this.presence = new ChannelPresence({
      channel: this.channel,
      clock,
      ackTimeoutMs: options.ackTimeoutMs,
      emit: (event) => {
        this.lifecycle.call(event);
        // Closing a socket whose JOIN went unconfirmed starts a reconnect.
        if (event.kind === 'join_failure') closeSocket(this.socket);
      },
    });
    this.rates = new HeartbeatRates(clock);
    // No expiry: a challenge can hold a message for minutes.
    this.chatMessageTracker = new VmxChatMessageTracker({ now: clock.now, ttlMs: Number.POSITIVE_INFINITY });
  }

  connect(): void {
    // Keeps one socket at a time. The field is released in handleClose, so after disconnect a new
    // connect takes effect once the close event has come.
    if (this.socket) return;
    if (!isChannelName(this.channel)) {
      this.onError?.(new Error(`"${this.channel}" is no channel`));
      return;
    }
    this.intentionalClose = false;
    this.session.begin();
    const { socketFactory = openWebSocket } = this.options;
    const socket = socketFactory(chatSocketURL(endpoints().chat));
    this.socket = socket;
    socket.onopen = () => {
      // Cleared on open and not in connect, so the status doesn't leave 'reconnecting' for an
      // attempt that fails to open.
      this.reconnecting = false;
      for (const line of signInLines(this.identity, this.guestId)) sendLine(socket, line);
    };
    socket.onmessage = ({ data }) => {
      if (typeof data === 'string') for (const line of parseLines(data)) this.handleLine(line);
    };
    socket.onclose = ({ reason }) => this.handleClose(reason);
    socket.onerror = (event) => this.onError?.(event);
  }

  disconnect(): void {
    // Set before the socket closes, because handleClose reads it to choose between ending and
    // reconnecting.
    this.intentionalClose = true;
    this.reconnecting = false;
    // During the wait for a reconnect there is no socket to close, and this timer is what would
    // bring the connection back.
    this.clock.clearTimeout(this.reconnectTimer);
    this.rates.stop();
    this.presence.abandonJoin();
    closeSocket(this.socket);
  }

  /** Leaves the channel and keeps the socket. */
  part(): void {
    if (!this.socket) return;
    this.presence.beginPart();
    this.lifecycle.call({ kind: 'parting', channel: this.channel });
    sendLine(this.socket, `PART #${this.channel}`);
  }

  /**
   * Chat text goes through the transport when one is set; commands such as "/slow 30", and chat
   * without a transport, go over the socket as a PRIVMSG. A transport that fails doesn't reject
   * the promise: the failure shows up as a notice in the lines and through onError.
   */
  async send(text: string, reply: ChatReplyDetails = {}): Promise<void> {
    if (!this.identity) {
      const message = '[VmxClient] Cannot send while anonymous (no token).';
      console.warn(message);
      this.onError?.(new Error(message));
      return;
    }
    const transport = this.onSendChatMessage;
    const isChat = isActionOrNormalChat(text);
    if (!transport || !isChat) {
      const tags = { 'reply-parent-msg-id': reply.replyParentMsgId };
      const line = formatLine({ tags, command: 'PRIVMSG', params: [`#${this.channel}`], trailing: text });
      const hasLeft = sendLine(this.socket, line);
      // The echo is shown even if the line couldn't be sent, so that the notice below follows the
      // message it is about.
      if (isChat) this.showOwnMessage(text, reply);
      if (!hasLeft) this.tellNotSent(SEND_FAILED);
      return;
    }
    const nonce = (this.options.newNonce ?? newUUIDv4)();
    // Registered before the transport is called, because the server's copy can arrive while the
    // response is still awaited.
    this.chatMessageTracker.add(nonce);
    this.showOwnMessage(text, reply, nonce);
    try {
      const replyParentMessageID = reply.replyParentMsgId ?? null;
      const { dropReason, messageId } = await transport({ message: text, nonce, replyParentMessageID });
      if (dropReason) {
        // A dropped message gets no copy from the server, so its nonce is no longer needed.
        this.chatMessageTracker.remove(nonce);
        this.tellNotSent(dropReason);
      } else if (messageId && !this.chatMessageTracker.isDelivered(nonce)) {
        // Skipped once the server's copy has been taken, since that copy has brought the id
        // already.
        this.idUpdates.call({ id: messageId, nonce, userLogin: this.identity.username.toLowerCase() });
      }
    } catch (error) {
      // The server's copy has arrived, so the message was sent and only the response was lost.
      if (this.chatMessageTracker.isDelivered(nonce)) return;
      console.warn('[VmxClient] Failed to send message via GQL, or message timeout', error);
      // The nonce stays in the tracker, so a copy that arrives after all updates the echo instead
      // of showing the message twice.
      this.tellNotSent(SEND_FAILED);
      this.onError?.(error);
    }
  }

  startConnectionStatusTracking(intervalMs: number, report: (status: ChatConnectionStatus) => void): void {
    // The snapshot is taken before the counters of the window are reset. A second call replaces
    // the first interval.
    this.rates.start(intervalMs, () => report(this.buildStatusSnapshot()));
  }

  stopConnectionStatusTracking(): void {
    this.rates.stop();
  }

  /**
   * `client` describes the socket and the sign-in, `app` what the user should see. For `app` a
   * reconnect outranks a part, then come joined and joining; if none applies, it equals `client`.
   */
  buildStatusSnapshot(): ChatConnectionStatus {
    const { presence, session } = this;
    const waiting = this.socket ? 'connecting' : 'disconnected';
    const client = this.socket && session.isReady ? 'connected' : waiting;
    let app: ChatConnectionStatus['app'] = client;
    if (this.reconnecting) app = 'reconnecting';
    else if (presence.isParting) app = 'disconnected';
    else if (presence.isJoined) app = 'joined';
    else if (presence.isJoining) app = 'joining';
    return { client, app, ...this.rates.current() };
  }

  private handleLine(line: ParsedIrcLine): void {
    switch (line.command) {
      case 'PING':
        sendLine(this.socket, pongLine(line));
        break;
      case 'PRIVMSG':
        // An own message that comes back is neither emitted nor counted again, as its echo already
        // was.
        if (!this.reconcileOwnEchoBack(line)) this.emitChatMessage(line);
        break;
      case 'USERNOTICE':
      case 'CLEARCHAT':
      case 'CLEARMSG':
      case 'ROOMSTATE':
        this.lines.call(line);
        break;
      default:
        this.handleStep(line);
    }
  }

  private handleStep(line: ParsedIrcLine): void {
    const { presence } = this;
    const step = this.session.take(line);
    if (step === 'ready') {
      this.opens.call();
      // Begins the wait before sending, so that the presence is already joining when the
      // confirmation arrives.
      presence.beginJoin();
      sendLine(this.socket, `JOIN #${this.channel}`);
    } else if (step === 'refused') {
      // The server is about to close, and would refuse a reconnect too.
      this.intentionalClose = true;
      this.onError?.(new Error('The sign-in to chat was refused'));
    } else if (step === 'joined') {
      // A confirmation that no join is waiting for, such as a repeated one, must not touch the
      // backoff or the presence.
      if (!presence.isJoining) return;
      // Tells the backoff of the join, not of the open socket. A drop right afterwards still
      // lengthens the next wait.
      this.backoff.connected();
      presence.joined();
    } else if (step === 'parted') {
      presence.parted();
    } else if (line.command === 'NOTICE') {
      this.lines.call(line);
    }
  }

  private handleClose(reason: string): void {
    // Released first, since connect refuses to run while a socket is held and the status is
    // derived from this field.
    this.socket = null;
    this.presence.abandonJoin();
    if (this.intentionalClose) {
      this.presence.parted();
      this.closes.call(false);
      return;
    }
    this.presence.lost(reason);
    this.reconnecting = true;
    this.lifecycle.call({ kind: 'reconnecting', channel: this.channel });
    this.closes.call(true);
    // At most one reconnect may be pending.
    this.clock.clearTimeout(this.reconnectTimer);
    this.reconnectTimer = this.clock.setTimeout(() => this.connect(), this.backoff.next());
  }

  /** Takes only the id from the server's copy of an own message: the local echo is already shown. */
  private reconcileOwnEchoBack(line: ParsedIrcLine): boolean {
    const nonce = line.tags.get(NONCE_TAG) ?? '';
    if (!this.chatMessageTracker.has(nonce)) return false;
    const userLogin = prefixNick(line).toLowerCase();
    // The nonce alone isn't enough: the sender must also be the signed-in viewer. Logins are
    // compared in lower case, so "Me" matches the nick "me".
    if (userLogin !== this.identity?.username.toLowerCase()) return false;
    const id = line.tags.get('id');
    if (id) this.idUpdates.call({ id, nonce, userLogin });
    // send checks this mark when the transport fails, to tell a lost response from a message that
    // wasn't sent.
    this.chatMessageTracker.markDelivered(nonce);
    return true;
  }

  private showOwnMessage(text: string, reply: ChatReplyDetails, nonce?: string): void {
    const { replyParentMsgId: parentMsgId } = reply;
    // Builds a raw line and parses it, so the echo takes the same path as a received message and
    // subscribers need no special case. The sequence number makes its temporary id distinct, for
    // example "local-echo-0".
    const echo = buildLocalEcho({
      login: this.options.login ?? '',
      channel: this.channel,
      text,
      identity: this.session.ownIdentity,
      sequence: this.localEchoSeq++,
      now: this.clock.now(),
      emoteIds: this.options.emoteTokenMap ?? new Map(),
      nonce,
      reply: parentMsgId
        ? {
            parentMsgId,
            parentDisplayName: reply.replyParentDisplayName,
            parentMsgBody: reply.replyParentMsgBody,
          }
        : undefined,
    });
    const line = parseLine(echo);
    if (line) this.emitChatMessage(line);
  }

  /**
   * Shared by received messages and local echoes, so both count towards the rates. The message
   * handlers run before the line handlers.
   */
  private emitChatMessage(line: ParsedIrcLine): void {
    this.rates.countMessage();
    const { tags, params } = line;
    const username = prefixNick(line).toLowerCase();
    this.messages.call({
      channel: channelName(params[0]),
      username,
      displayName: tags.get('display-name') || username,
      body: lineText(line),
      id: tags.get('id'),
      color: tags.get('color') || undefined,
      parsed: line,
    });
    this.lines.call(line);
  }

  private tellNotSent(reason: string): void {
    // The notice goes to the line subscribers alone and isn't counted as a message. A reason that
    // yields no notice shows nothing.
    const notice = notSentNotice(this.channel, reason);
    if (notice) this.lines.call(notice);
  }
}

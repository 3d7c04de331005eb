import { type Clock, clock } from '#app/platform';
import { type ChatServer, type ChatSocketFactory, openWebSocket } from '../connection';
import { type ChatIdentity, randomGuestId } from '../wire';

export interface VmxLogger {
  debug(message: string, data?: unknown): void;
  warn(message: string, data?: unknown): void;
  error(error: unknown, message: string, data?: unknown): void;
  /** Records an analytics event beside the warning. */
  trackAndWarn(event: string, properties: Record<string, unknown>, message: string): void;
}

export const silentVmxLogger: VmxLogger = { debug() {}, warn() {}, error() {}, trackAndWarn() {} };

export interface GraphQLChatRequest {
  channelID: string;
  message: string;
  nonce: string;
  replyParentMessageID: string | null;
}

export interface GraphQLChatAnswer {
  sendChatMessage: { dropReason: string | null; message: { id: string } | null };
}

export interface VMXClientOptions {
  connection: ChatServer & {
    channel: string;
    /** Sends plain messages through `onSendChatMessage` instead of the socket. */
    isPrivmsgToGqlEnabled?: boolean;
  };
  /** Who signs in. Without an identity the connection is anonymous and can only read. */
  identity?: ChatIdentity | null;
  logger?: VmxLogger;
  onSendChatMessage(request: GraphQLChatRequest): Promise<GraphQLChatAnswer>;
  socketFactory?: ChatSocketFactory;
  guestId?: number;
  clock?: Clock;
}

export type ClientConfiguration = ReturnType<typeof createConfiguration>;

export function createConfiguration(options: VMXClientOptions) {
  const { connection, identity = null } = options;
  return {
    isPrivmsgToGqlEnabled: true,
    ...connection,
    identity,
    /** The viewer's login; empty for guests. */
    username: identity?.username ?? '',
    guestId: options.guestId ?? randomGuestId(),
    socketFactory: options.socketFactory ?? openWebSocket,
    clock: options.clock ?? clock(),
    logger: options.logger ?? silentVmxLogger,
    onSendChatMessage: options.onSendChatMessage,
    /** Milliseconds between pings. The times below are in milliseconds too. */
    pingInterval: 30_000,
    pingTimeout: 10_000,
    /** Timeout from opening the socket until channels may be joined. */
    connectTimeout: 15_000,
    /** Timeout from sending JOIN until the server confirms it. */
    joinTimeout: 10_000,
    /** Timeout for the server's response to a message sent on the socket. */
    sendTimeout: 10_000,
    reconnectDelay: 3_000,
    reconnectDelayCap: 30_000,
  };
}

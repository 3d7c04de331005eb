/*
 * Narrows the platform's WebSocket to the few members the chat needs, so that a factory can supply
 * another implementation. Sending and closing tolerate a null socket.
 */
import { oneLine } from '../wire';

/** As much of a WebSocket as the chat uses. */
export interface ChatWebSocket {
  onopen: ((event: never) => void) | null;
  onmessage: ((event: { data: unknown }) => void) | null;
  onclose: ((event: { reason: string }) => void) | null;
  onerror: ((event: never) => void) | null;
  readonly readyState: number;
  send(text: string): void;
  close(): void;
}

export type ChatSocketFactory = (url: string) => ChatWebSocket;

export const openWebSocket: ChatSocketFactory = (url) => new WebSocket(url) as ChatWebSocket;

/**
 * These match the standard WebSocket readyState values.
 */
const OPEN = 1;
const CLOSED = 3;

export interface ChatServer {
  server: string;
  port: number;
  secure: boolean;
}

export const chatSocketURL = ({ server, port, secure }: ChatServer): string =>
  `${secure ? 'wss' : 'ws'}://${server}:${port}`;

/** Writes a line to the socket. Returns whether it was sent. */
export function sendLine(socket: ChatWebSocket | null, line: string): boolean {
  // A null socket gives undefined here, so it returns false like one still connecting.
  if (socket?.readyState !== OPEN) return false;
  socket.send(`${oneLine(line)}\r\n`);
  return true;
}

export function closeSocket(socket: ChatWebSocket | null): void {
  // A socket that is still connecting gets closed too, not just an open one.
  if (socket && socket.readyState !== CLOSED) socket.close();
}

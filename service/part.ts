import type { IncomingMessage, ServerResponse } from 'node:http';
import type { Duplex } from 'node:stream';
import type { World } from './world';

/** What the parts of the service have in common, and how they reach one another. */
export interface ServiceContext {
  world: World;
  /** Says a raw line to everybody in a channel's chat. */
  sayInChat(channelLogin: string, line: string): void;
  /** Sends a payload to everybody who listens to the topic. */
  publish(topic: string, payload: unknown): void;
  /** Where the service listens, once it does: "http://127.0.0.1:5173". */
  origin(): string;
}

/** One field of the service: GraphQL, chat, push messages, media. */
export interface ServicePart {
  /** Answers whether the request was its own. */
  handle?(request: IncomingMessage, response: ServerResponse, url: URL): boolean | Promise<boolean>;
  /** Answers whether the socket was its own. */
  upgrade?(request: IncomingMessage, socket: Duplex, head: Buffer, url: URL): boolean;
  /** What tests and people can make happen: POST /control/<name> with a JSON body. */
  control?: Record<string, (input: Record<string, unknown>) => unknown>;
  /** An input for a control, which the page under /service offers to start from. */
  samples?: Record<string, Record<string, unknown>>;
  /** Joins the ways of `ServiceContext` that this part serves. */
  offers?: Partial<Pick<ServiceContext, 'sayInChat' | 'publish'>>;
  close?(): void;
}

export type CreateServicePart = (context: ServiceContext) => ServicePart;

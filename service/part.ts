/** The contracts between the transports and the domains. Both import this file; a transport imports no domain. */
import type { IncomingMessage, ServerResponse } from 'node:http';
import type { Duplex } from 'node:stream';
import type { World, WorldClip, WorldUser } from './world';

/** What every resolver, control, page and scene is given. */
export interface ServiceContext {
  world: World;
  domains: readonly Domain[];
  /** The resolvers of all domains, merged. */
  resolvers: Resolvers;
  /** What the control `set-flags` has set. */
  flags: Record<string, unknown>;
  /** Sends a raw line to everybody in a channel's chat. */
  sayInChat(channelLogin: string, line: string): void;
  /** Sends a payload to a topic's listeners. Takes the topic's name, or the app's descriptor of it. */
  publish(topic: string | { topic: string | null }, payload: unknown): void;
  /** When each of a topic's listeners began to listen, by the world's clock. */
  listenersSince(topic: { topic: string | null }): number[];
  /** Where the service listens, once it does: "http://127.0.0.1:5173". */
  origin(): string;
  /** Reads the unfilled document of the pages under /wv/. Without it they aren't served. */
  portalDocument?(): string;
}

/** One feature's side of the service. service/README.md shows how to write one. */
export interface Domain {
  /** The heading of its controls on /service and of its things to try. */
  title: string;
  /** Adds fixtures to a new world, once. */
  seed?(world: World): void;
  resolvers?: Resolvers;
  controls?: Controls;
  thingsToTry?: ThingToTry[];
  /** Flag values under `npm start`. The quiet world of tests gets none of them. */
  flags?: Record<string, unknown>;
  /** Dynamic settings of the pages under /wv/, under `npm start` only. */
  pageSettings?: Record<string, unknown>;
  /** Pictures by kind: `trophy` draws /images/trophy/<name>.svg. */
  pictures?: Record<string, Picture>;
  /** Pages by path. A path that ends in "/" takes everything below it. */
  pages?: Record<string, Page>;
  /** Scenes by name, for the control `perform` and for a lively world. */
  scenes?: Record<string, Scene>;
  /** Functions by example name. Each changes the state that the message reports, before `play` sends it. */
  beforePlay?: Record<
    string,
    (
      cast: {
        viewer: WorldUser;
        channel: WorldUser;
        other: WorldUser;
        third: WorldUser;
        chatter: WorldUser;
        moderator: WorldUser;
        clips: WorldClip[];
        now: number;
      },
      service: ServiceContext,
    ) => void
  >;
  /** Sees each message that the room's own rules have passed. The crowd's can be withheld, but not refused. */
  screenChatMessage?(draft: ChatDraft, service: ServiceContext): ChatVerdict | undefined;
  /** Returns an error code to keep a viewer from listening to a push topic. */
  refuseTopic?(topic: string, viewer: WorldUser | null, world: World): string | undefined;
  /** Returns a response to send in place of running a GraphQL operation. */
  interceptOperation?(operation: Operation, request: GraphQLRequest): Answer | undefined;
  /** Creates what must be started and closed: timers, listeners, a socket of the domain's own. */
  createPart?(service: ServiceContext): Pick<ServicePart, 'handle' | 'upgrade' | 'close'>;
}

/** A running transport or domain. */
export interface ServicePart {
  /** The heading of its controls on /service. */
  title?: string;
  controls?: Controls;
  /** Returns whether it took the request. */
  handle?(request: IncomingMessage, response: ServerResponse, url: URL): boolean | Promise<boolean>;
  /** Returns whether it took the socket. */
  upgrade?(request: IncomingMessage, socket: Duplex, head: Buffer, url: URL): boolean;
  /** The calls of `ServiceContext` that this transport implements. */
  offers?: Partial<Pick<ServiceContext, 'sayInChat' | 'publish' | 'listenersSince'>>;
  close?(): void;
}

export type CreateServicePart = (context: ServiceContext) => ServicePart;

export type ControlInput = Record<string, unknown>;

/** Something that tests and people can make happen: POST /control/<name> with a JSON body. */
export interface Control {
  /** One sentence for /service. */
  about: string;
  /** An input that works as it stands. */
  example?: ControlInput;
  /** Throws to refuse the input. What it returns is the response. */
  run(input: ControlInput, service: ServiceContext): unknown;
}

export type Controls = Record<string, Control>;

export type ControlCall = [name: string, input?: ControlInput];

/**
 * One click in the desk's panel: restarts the service, runs `before`, starts the app again as somebody, opens a place, runs
 * `steps`.
 */
export interface ThingToTry {
  title: string;
  /** What to tap or look at then. */
  hint?: string;
  /** A login, or null for nobody. Default: "me". */
  as?: string | null;
  /** The channel to open in the shell. */
  channel?: string;
  /** An address to open in place of `channel`: "/login" starts the app alone. */
  path?: string;
  /** Flags that hold until another thing is tried. */
  flags?: Record<string, unknown>;
  /** Prefixes of the keys in `localStorage` that are removed before the app opens. */
  forget?: string[];
  before?: ControlCall[];
  /** Run once the channel's chat and topics are connected. */
  steps?: ControlCall[];
}

/** The inside of an SVG picture, and the size of its view box. */
export interface Drawing {
  width: number;
  height: number;
  body: string;
}

/** Draws a picture by the rest of its path, without ".svg". Null: there is no such picture. */
export type Picture = (name: string, world: World) => Drawing | null;

export interface PageRequest {
  request: IncomingMessage;
  response: ServerResponse;
  url: URL;
}

/** Responds with a helper of `http.ts`, or returns false to pass the request on. */
export type Page = (page: PageRequest, service: ServiceContext) => boolean | Promise<boolean>;

export interface Stage extends ServiceContext {
  channel: WorldUser;
  newId(kind: string): string;
  /** The input of the control `perform`. Empty when a lively world plays the scene. */
  options: ControlInput;
  /** Whether a lively world chose the scene, and nobody asked for it. */
  isSpontaneous?: boolean;
}

/** Something that takes its time in a channel, such as a poll. */
export interface Scene {
  /** How often a lively world picks it: 1 is as rare as a raid, 0 is on demand only. */
  weight: number;
  /** Yields the seconds to wait, and leaves the world tidy at its end. */
  play(stage: Stage): Generator<number, void>;
}

/** A message on its way into a room. */
export interface ChatDraft {
  id: string;
  user: WorldUser;
  channel: WorldUser;
  text: string;
  /** Whether the sender has paid to write in subscribers-only mode. */
  passesSubsOnly?: boolean;
}

export interface ChatRefusal {
  /** The notice's id on the socket. */
  id: string;
  /** The refusal's code for a message that came by GraphQL. */
  dropReason: string;
  text: string;
}

/** "withheld": the sender gets no error, but the room doesn't see the message. */
export type ChatVerdict = ChatRefusal | 'withheld';

export interface Operation {
  operationName?: string;
  query: string;
  variables?: Record<string, unknown>;
}

export interface Answer {
  data?: Record<string, unknown> | null | undefined;
  errors?: { message: string; path?: readonly (string | number)[] | undefined }[];
  extensions?: Record<string, unknown>;
}

/** What a resolver knows beside the arguments of its field. */
export interface GraphQLRequest {
  service: ServiceContext;
  world: World;
  viewer: WorldUser | null;
  /** The OAuth token that the request came with. */
  token?: string;
}

/** Resolves a field for which the fixture holds no plain value. */
// biome-ignore lint/suspicious/noExplicitAny: the schema has checked both before a resolver sees them.
export type Resolver = (source: any, args: any, request: GraphQLRequest) => unknown;

/** Resolvers by type, then by field. */
export type Resolvers = Record<string, Record<string, Resolver>>;

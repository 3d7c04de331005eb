/*
 * Runs the whole service on one HTTP server, which stays up while the world behind it can be
 * replaced. `serve` builds a context, the parts and the controls for one world, and `running`
 * holds the current set. Requests and upgrades first pass the check for foreign callers and then
 * go to that set, in order, until something claims them. What remains goes to the caller's
 * fallback, or is refused.
 */
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Duplex } from 'node:stream';
import { createContext } from './context';
import { createControls } from './controls';
import { domains } from './domains';
import { foreignReason } from './guard';
import { sendJson } from './http';
import type { ControlInput, CreateServicePart, Domain, ServiceContext, ServicePart } from './part';
import { partOf, transports } from './parts';
import { createWorld, type World } from './world';

export { VIEWER_TOKEN } from './world';

export interface ServiceOptions {
  /** The port to listen on; 0 takes a free one. */
  port?: number;
  world?: World;
  /** The transports. Default: all. */
  parts?: CreateServicePart[];
  domains?: readonly Domain[];
  portalDocument?: ServiceContext['portalDocument'];
  /** Handles requests that no part claims: the app's own pages and scripts. */
  fallback?(request: IncomingMessage, response: ServerResponse): void;
  /** Handles the sockets that no part knows. */
  fallbackUpgrade?(request: IncomingMessage, socket: Duplex, head: Buffer): void;
}

export interface Service {
  origin: string;
  /** Read it again after the control `start-over`, which replaces it. */
  readonly context: ServiceContext;
  /** Does in this process what POST /control/<name> does from outside. */
  control(name: string, input?: ControlInput): unknown;
  close(): Promise<void>;
}

/** Starts the stand-in for the whole service on one loopback port. */
export async function startService(options: ServiceOptions = {}): Promise<Service> {
  let origin = '';
  // Made once and put into every context, so the flags outlive a restart.
  const flags = {};

  const restart: ServicePart = {
    title: 'The service',
    controls: {
      'start-over': {
        about: 'Restarts the service with the world as it was at first. Only the flags of `set-flags` stay.',
        run() {
          // The old parts are closed before their successors are made, so that what they keep
          // going, such as timers, does not run on beside the new ones.
          const { world } = running.context;
          running.close();
          running = serve(world.recreate());
        },
      },
    },
  };

  /** Lets all parts serve a world. */
  function serve(world: World) {
    const context: ServiceContext = {
      ...createContext(world, options.domains ?? domains),
      flags,
      origin: () => origin,
      portalDocument: options.portalDocument,
    };
    // The transports come first, and their offers join the context only once all of them exist. A
    // domain's part can therefore use the offers while it is created; a transport can only do so
    // later, through the context.
    const parts = (options.parts ?? transports).map((create) => create(context));
    for (const part of parts) Object.assign(context, part.offers);
    parts.push(...context.domains.map((domain) => partOf(domain)(context)));
    return {
      context,
      parts,
      controls: createControls([restart, ...parts], context),
      close() {
        for (const part of parts) part.close?.();
      },
    };
  }
  let running = serve(options.world ?? createWorld());

  async function answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const refusal = foreignReason(request);
    if (refusal) return void sendJson(response, { error: refusal }, 403);
    const url = new URL(request.url ?? '/', 'http://localhost');
    // Taken once per request, so a restart during an await does not mix old and new parts.
    const { controls, parts } = running;
    if (await controls.handle({ request, response, url })) return;
    for (const part of parts) if (await part.handle?.(request, response, url)) return;
    if (options.fallback) return options.fallback(request, response);
    sendJson(response, { error: 'not found' }, 404);
  }

  const server = createServer((request, response) => {
    answer(request, response).catch((error: unknown) => {
      // Once the headers are out the status can't change, so the connection is cut instead.
      if (!response.headersSent) sendJson(response, { error: String(error) }, 500);
      else response.destroy();
    });
  });
  server.on('upgrade', (request, socket, head) => {
    if (foreignReason(request)) {
      // A socket error without a listener would be thrown and could end the process.
      socket.on('error', () => socket.destroy());
      socket.end('HTTP/1.1 403 Forbidden\r\nConnection: close\r\n\r\n');
      return;
    }
    const url = new URL(request.url ?? '/', 'http://localhost');
    // The answer is used at once, so `upgrade` must not return a promise, which would count as a
    // claim.
    if (running.parts.some((part) => part.upgrade?.(request, socket, head, url))) return;
    if (options.fallbackUpgrade) options.fallbackUpgrade(request, socket, head);
    else socket.destroy();
  });
  await new Promise<void>((resolve, reject) => {
    // If listening fails, for example because the port is taken, the parts already running are
    // closed before the start is rejected.
    server.once('error', (error) => {
      running.close();
      reject(error);
    });
    // Loopback only: the stand-in has no real authentication.
    server.listen(options.port ?? 0, '127.0.0.1', resolve);
  });
  origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;

  return {
    origin,
    get context() {
      return running.context;
    },
    control: (name, input) => running.controls.run(name, input),
    async close() {
      running.close();
      // `server.close` waits for open connections, so a long response could hold it up without
      // this.
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
    },
  };
}

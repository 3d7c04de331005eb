import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Duplex } from 'node:stream';
import { readJson, sendJson } from './http';
import type { CreateServicePart, ServiceContext } from './part';
import { parts as allParts } from './parts';
import { createWorld, type World } from './world';

export { VIEWER_TOKEN } from './world';

export interface ServiceOptions {
  /** 0 takes a free one. */
  port?: number;
  world?: World;
  parts?: CreateServicePart[];
  /** Answers what no part knows: the app's own pages and scripts. */
  fallback?(request: IncomingMessage, response: ServerResponse): void;
  /** Takes the sockets that no part knows. */
  fallbackUpgrade?(request: IncomingMessage, socket: Duplex, head: Buffer): void;
}

export interface Service {
  origin: string;
  context: ServiceContext;
  /** Does in this process what POST /control/<name> does from outside. */
  control(name: string, input?: Record<string, unknown>): unknown;
  close(): Promise<void>;
}

/** Starts the stand-in for the whole service on one loopback port. */
export async function startService(options: ServiceOptions = {}): Promise<Service> {
  let origin = '';
  const context: ServiceContext = {
    world: options.world ?? createWorld(),
    sayInChat() {},
    publish() {},
    origin: () => origin,
  };
  const parts = (options.parts ?? allParts).map((create) => create(context));
  for (const part of parts) Object.assign(context, part.offers);
  const controls = new Map(parts.flatMap((part) => Object.entries(part.control ?? {})));
  const samples = Object.assign({}, ...parts.map((part) => part.samples));

  function control(name: string, input: Record<string, unknown> = {}): unknown {
    const run = controls.get(name);
    if (!run) throw new Error(`No control "${name}". There are: ${[...controls.keys()].sort().join(', ')}`);
    return run(input);
  }

  async function answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const url = new URL(request.url ?? '/', 'http://localhost');
    if (url.pathname === '/control') {
      const names = [...controls.keys()].sort();
      return void sendJson(response, Object.fromEntries(names.map((name) => [name, samples[name] ?? {}])));
    }
    if (url.pathname.startsWith('/control/')) {
      const input = { ...Object.fromEntries(url.searchParams), ...((await readJson(request)) as object) };
      const result = await control(url.pathname.slice('/control/'.length), input);
      return void sendJson(response, result ?? { ok: true });
    }
    for (const part of parts) if (await part.handle?.(request, response, url)) return;
    if (options.fallback) return options.fallback(request, response);
    sendJson(response, { error: 'not found' }, 404);
  }

  const server = createServer((request, response) => {
    answer(request, response).catch((error: unknown) => {
      if (!response.headersSent) sendJson(response, { error: String(error) }, 500);
      else response.destroy();
    });
  });
  server.on('upgrade', (request, socket, head) => {
    const url = new URL(request.url ?? '/', 'http://localhost');
    if (parts.some((part) => part.upgrade?.(request, socket, head, url))) return;
    if (options.fallbackUpgrade) options.fallbackUpgrade(request, socket, head);
    else socket.destroy();
  });
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    // It has no logins worth the name, so it is for this machine only.
    server.listen(options.port ?? 0, '127.0.0.1', resolve);
  });
  origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;

  return {
    origin,
    context,
    control,
    async close() {
      for (const part of parts) part.close?.();
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
    },
  };
}

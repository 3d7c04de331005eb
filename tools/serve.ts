import { createServer } from 'vite';
import { type Service, startService } from '../service';

/** The stand-in service with the app's pages behind it, on one origin as on a phone's network. */
export async function serve({ port }: { port: number }): Promise<Service> {
  let upgrades: ((...args: unknown[]) => void) | undefined;
  const vite = await createServer({
    appType: 'spa',
    server: {
      middlewareMode: true,
      // Vite gets its sockets from our server: a port of its own would have to be free too.
      hmr: { server: { on: (_event: string, take: typeof upgrades) => (upgrades = take) } as never },
    },
  });
  const service = await startService({
    port,
    fallback: (request, response) => vite.middlewares(request, response),
    fallbackUpgrade: (request, socket, head) => upgrades?.(request, socket, head),
  });
  console.log(`\n  Vexora runs at  ${service.origin}\n`);
  return service;
}

import { createReadStream, existsSync, readFileSync, statSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, normalize, relative } from 'node:path';
import { pipeline } from 'node:stream';
import { fileURLToPath } from 'node:url';
import { type Service, type ServiceOptions, startService } from '../service';
import { createWorld, type World } from '../service/world';
import { PORTALS_DOCUMENT } from './vite/portals-document';

type Upgrade = NonNullable<ServiceOptions['fallbackUpgrade']>;

/** The stand-in service with the app's sources behind it, on one origin as on a phone's network. */
export async function serveApp({ port }: { port: number }): Promise<Service> {
  // Loaded here because they take seconds, and every browser test imports this file for the built app.
  const [{ createServer }, { default: react }, { documents }] = await Promise.all([
    import('vite'),
    import('@vitejs/plugin-react'),
    import('./vite/documents'),
  ]);
  let upgrades: Upgrade | undefined;
  const vite = await createServer({
    appType: 'spa',
    // Fast Refresh: an edited component renders again, and the page keeps its state.
    plugins: [react(), documents()],
    server: {
      middlewareMode: true,
      // Vite gets its sockets from our server: a port of its own would have to be free too.
      hmr: {
        server: {
          on(event: string, take: Upgrade) {
            if (event === 'upgrade') upgrades = take;
          },
        } as never,
      },
    },
  });
  // The service runs in this process, which goes on with the modules that it has loaded.
  vite.watcher.on('change', (path) => {
    const file = relative('.', path).replaceAll('\\', '/');
    if (/^service\/.*(?<!\.test)\.(ts|graphql)$/.test(file))
      vite.config.logger.warn(`${file} has changed: run \`npm start\` again to see it`, { timestamp: true });
  });
  return startService({
    port,
    world: createWorld({ isLively: true }),
    // Vite's client brings hot reloading, and the constants of `define`. Fast Refresh must be there before React.
    portalDocument: () =>
      readFileSync(PORTALS_DOCUMENT, 'utf8').replace(
        '</head>',
        `<script type="module">${react.preambleCode.replace('__BASE__', '/')}</script>
        <script type="module" src="/@vite/client"></script></head>`,
      ),
    fallback: (request, response) => vite.middlewares(request, response),
    fallbackUpgrade: (request, socket, head) => upgrades?.(request, socket, head),
  });
}

const BUILT = fileURLToPath(new URL('../dist/web', import.meta.url));
const BUILT_PORTALS = fileURLToPath(new URL('../dist/portals', import.meta.url));
const TYPES: Record<string, string> = {
  '.css': 'text/css',
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.woff2': 'font/woff2',
};

export const sendFrom =
  (folder: string) =>
  (request: IncomingMessage, response: ServerResponse): void => {
    const path = normalize(decodeURIComponent(new URL(request.url ?? '/', 'http://localhost').pathname));
    // The app and the portal pages share /assets/; their file names differ by their hashes.
    const isPortalAsset = path.startsWith('/assets/') && existsSync(join(BUILT_PORTALS, path));
    let file = join(isPortalAsset ? BUILT_PORTALS : folder, path);
    // Addresses of the app's own screens all start the one page.
    const isFile = statSync(file, { throwIfNoEntry: false })?.isFile();
    if (!isFile) file = join(folder, 'index.html');
    response.writeHead(200, {
      'Content-Type': TYPES[extname(file)] ?? 'application/octet-stream',
      // The names of these files change with their content.
      ...(isFile && path.startsWith('/assets/') && { 'Cache-Control': 'max-age=31536000, immutable' }),
    });
    // A build's files can go while a page still asks for them. That ends the request, not the process.
    pipeline(createReadStream(file), response, () => {});
  };

/** The stand-in service with the built app (`vite build`) behind it, for tests and benchmarks. */
export function serveBuiltApp({
  port,
  folder = BUILT,
  world,
}: {
  port: number;
  folder?: string;
  world?: World;
}): Promise<Service> {
  return startService({
    port,
    world,
    portalDocument: () => readFileSync(join(BUILT_PORTALS, 'index.html'), 'utf8'),
    fallback: sendFrom(folder),
  });
}

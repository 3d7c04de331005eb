import { mkdtempSync, readFileSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { extname, join, normalize } from 'node:path';
import { build } from 'vite';
import { type Service, startService } from '../../service';

const TYPES: Record<string, string> = {
  '.css': 'text/css',
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.webm': 'video/webm',
};

/**
 * Builds one page, such as `test/stage/chat.html`, and serves it on one origin with a quiet stand-in service. A path that
 * the build lacks, such as that of a clip, is read from the sources.
 */
export async function serveBuiltPage(page: string): Promise<Service> {
  const outDir = mkdtempSync(join(tmpdir(), 'page-'));
  await build({
    logLevel: 'error',
    build: { outDir, emptyOutDir: true, rolldownOptions: { input: page } },
  });
  const service = await startService({
    port: 0,
    fallback(request, response) {
      const { pathname } = new URL(request.url ?? '/', 'http://localhost');
      const file = [outDir, '.']
        .map((folder) => join(folder, normalize(pathname)))
        .find((path) => statSync(path, { throwIfNoEntry: false })?.isFile());
      if (!file) return response.writeHead(404).end();
      const type = TYPES[extname(file)] ?? 'application/octet-stream';
      response.writeHead(200, { 'Content-Type': type }).end(readFileSync(file));
    },
  });
  return {
    ...service,
    async close() {
      await service.close();
      rmSync(outDir, { recursive: true });
    },
  };
}

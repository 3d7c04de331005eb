/*
 * Answers requests by looking their path up in one table, merged from the service's own pages and
 * those the domains bring. The table is built once, when the part is created, so a path declared
 * twice throws then instead of hiding a page. A page gets the request and the service context, and
 * its result tells whether it took the request.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { bearerOf, send, sendJson } from '../http';
import { mergeUnique } from '../merge';
import type { CreateServicePart, Page } from '../part';
import type { WorldStream } from '../world';

/** The page /service, and the data that this page and the desk request. */
const OWN_PAGES: Record<string, Page> = {
  '/service': ({ response }) =>
    send(response, 200, 'text/html; charset=utf-8', readFileSync(join(import.meta.dirname, 'service.html'))),
  '/service/channels': ({ response }, { world }) =>
    sendJson(
      response,
      world.channels().map(({ login, displayName, broadcastSettings, stream }) => ({
        login,
        displayName,
        title: (broadcastSettings as Partial<WorldStream>).title,
        viewers: stream?.viewersCount ?? null,
      })),
    ),
  '/service/viewer': ({ request, response }, { world }) =>
    sendJson(response, { login: world.viewerOf(bearerOf(request))?.login ?? null }),
  '/service/things-to-try': ({ response }, { domains }) =>
    sendJson(
      response,
      domains.flatMap(({ title, thingsToTry }) => (thingsToTry ? { title, thingsToTry } : [])),
    ),
};

/** Serves the service's own pages and those of the domains. */
export const createPagesPart: CreateServicePart = (service) => {
  const pages = mergeUnique('page', [OWN_PAGES, ...service.domains.map((domain) => domain.pages)]);
  // Longest first, so that a page at `/a/b/` wins over one at `/a/`, which also matches what lies
  // below.
  const folders = [...pages.keys()].filter((path) => path.endsWith('/')).sort((a, b) => b.length - a.length);
  return {
    handle(request, response, url) {
      const { pathname } = url;
      const path = pages.has(pathname) ? pathname : folders.find((folder) => pathname.startsWith(folder));
      // An exact path goes before any folder. With no match the result is false and the request
      // passes on.
      return pages.get(path ?? '')?.({ request, response, url }, service) ?? false;
    },
  };
};

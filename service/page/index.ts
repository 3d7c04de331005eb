/*
 * Answers two exact paths, one with an HTML page and one with a JSON list of the channels, and
 * returns false for others so that the request passes on. The HTML is read from disk on each
 * request.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { send, sendJson } from '../http';
import type { CreateServicePart } from '../part';
import type { WorldStream } from '../world';

/** /service: for people, to see what the app sent and to make things happen. */
export const createPagePart: CreateServicePart = ({ world }) => ({
  handle(_request, response, { pathname }) {
    if (pathname === '/service') {
      return send(
        response,
        200,
        'text/html; charset=utf-8',
        readFileSync(join(import.meta.dirname, 'page.html')),
      );
    }
    if (pathname !== '/service/channels') return false;
    // A channel without a stream gets null for its viewers, as JSON would drop an undefined key.
    return sendJson(
      response,
      world.channels().map(({ login, displayName, broadcastSettings, stream }) => ({
        login,
        displayName,
        title: (broadcastSettings as Partial<WorldStream>).title,
        viewers: stream?.viewersCount ?? null,
      })),
    );
  },
});

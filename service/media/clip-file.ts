import type { IncomingMessage, ServerResponse } from 'node:http';
import { LOOP_SECONDS } from './catalogue';
import { withDuration } from './fmp4';
import { loopOf } from './loops';

/** A loop repeated into one file of about the clip's length. */
function fileOf(loop: string, seconds: number): Buffer {
  const { init, turn } = loopOf(loop);
  const turns = Math.max(1, Math.round(seconds / LOOP_SECONDS));
  return Buffer.concat([
    withDuration(init, turns * LOOP_SECONDS),
    ...Array.from({ length: turns }, (_, index) => turn(index)),
  ]);
}

/** The whole file, or the part that a player asks for when it seeks. */
export function sendVideo(request: IncomingMessage, response: ServerResponse, file: Buffer): true {
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(request.headers.range ?? '') ?? [];
  const start = Number(from ?? 0);
  const end = to ? Math.min(Number(to) + 1, file.length) : file.length;
  const headers: Record<string, string | number> = { 'Content-Type': 'video/mp4', 'Accept-Ranges': 'bytes' };
  if (start >= end) {
    response.writeHead(416, { ...headers, 'Content-Range': `bytes */${file.length}` });
    response.end();
    return true;
  }
  if (from) headers['Content-Range'] = `bytes ${start}-${end - 1}/${file.length}`;
  response.writeHead(from ? 206 : 200, { ...headers, 'Content-Length': end - start });
  response.end(file.subarray(start, end));
  return true;
}

export const sendClip = (
  request: IncomingMessage,
  response: ServerResponse,
  loop: string,
  seconds: number,
): true => sendVideo(request, response, fileOf(loop, seconds));

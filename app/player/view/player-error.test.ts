// @vitest-environment node
import { expect, it } from 'vitest';
import { normalizePlayerErrorMessage } from '../analytics/error-text';
import { playerErrorClassificationTags, sanitizePlayerErrorMessage } from './player-error';

it.each([
  [
    'refused [{"url":"/a?sig=1",\n"error_code": "nauth_expired"}] by (https://play.example/a.m3u8?sig=1)',
    'refused <payload redacted> by (<url redacted>) [error_code=nauth_expired]',
  ],
  ['HTTPS://play.example/x and //cdn.example/y', 'HTTPS:<url redacted> and <url redacted>'],
  ['GET /vod/1.m3u8?nauth=1 after /vod/1.m3u8', 'GET <url redacted> after /vod/1.m3u8'],
  [`{"error_code":"${'a'.repeat(65)}"}`, `{"error_code":"${'a'.repeat(65)}"}`],
  [undefined, ''],
])('sanitizePlayerErrorMessage removes URLs and payloads from %j', (message, expected) => {
  expect(sanitizePlayerErrorMessage(message)).toBe(expected);
});

it('playerErrorClassificationTags tags what is known of an error', () => {
  expect(playerErrorClassificationTags({ code: 4, engineStopped: false })).toEqual({
    vx_player_error_code: '4',
    vx_player_engine_stopped: 'false',
  });
  expect(playerErrorClassificationTags(null)).toEqual({});
});

it.each([
  ['The request timed out.', -1001, 'NSURLErrorTimedOut'],
  ['timed out : https://play.example/a?b', -1001, 'timed out : <url redacted>'],
  ['The request timed out.', 'constructor', 'The request timed out.'],
  ['Video:-3: no answer from "video-edge-1.fra.example.net"', -1, 'Video:<n>: no answer from "<host>"'],
  ['502 <!doctype html><p>Bad gateway', 502, '502 <html body redacted>'],
])('normalizePlayerErrorMessage makes the same fault read the same: %s', (message, code, expected) => {
  expect(normalizePlayerErrorMessage(message, code)).toBe(expected);
});

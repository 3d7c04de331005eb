// @vitest-environment node
import { expect, test } from 'vitest';
import { redact, redactUrl } from './redact';

const SIGNATURE = '9f2c4d1be07a4c7c8e5d3b1a9f0c2e4d6b8a7c5e';
const PLAYBACK = encodeURIComponent(
  '{"channel":"mira","expires":1700000000,"authorization":{"forbidden":false}}',
);
const OAUTH = 'q1w2e3r4t5y6u7i8o9p0a1s2d3f4g5';

test.each([
  [
    `https://play.example/api/channel/hls/mira.m3u8?allow_source=true&sig=${SIGNATURE}&token=${PLAYBACK}&p=7`,
    'https://play.example/api/channel/hls/mira.m3u8?allow_source=true&sig=<redacted>&token=<redacted>&p=7',
  ],
  [
    `https://example.com/auth/handoff?next=%2Fsubs%2Fmira%3Fx%3D1&no-mobile-redirect=true#relayToken=${OAUTH}`,
    'https://example.com/auth/handoff?next=%2Fsubs%2Fmira%3Fx%3D1&no-mobile-redirect=true#relayToken=<redacted>',
  ],
  [
    `/login?next=%2Fback%3Faccess_token%3D${OAUTH}%26tab%3Dclips&code=8hj2k1`,
    '/login?next=%2Fback%3Faccess_token%3D<redacted>%26tab%3Dclips&code=<redacted>',
  ],
  [
    `https://cdn.example/clip.mp4?X-Amz-Credential=AK1%2F2024&X-Amz-Signature=${SIGNATURE}&X-Amz-Expires=60`,
    'https://cdn.example/clip.mp4?X-Amz-Credential=<redacted>&X-Amz-Signature=<redacted>&X-Amz-Expires=60',
  ],
  ['https://mira:hunter2@example.com/feed?tab=live', 'https://<redacted>@example.com/feed?tab=live'],
  ['https://example.com/mira/clip/Ab_c-1?t=1m3s#top', 'https://example.com/mira/clip/Ab_c-1?t=1m3s#top'],
])('redactUrl removes secrets and nothing else: %s', (url, expected) => {
  expect(redactUrl(url)).toBe(expected);
  const message = redact(`GET ${url} failed`);
  expect(message).toBe(`GET ${expected} failed`);
  expect([redactUrl(expected), redact(message)]).toEqual([expected, message]);
});

test.each([
  [`request failed {"Authorization":"OAuth ${OAUTH}","Client-Id":"app"}`, OAUTH],
  [`body: "{\\"accessToken\\":\\"${OAUTH}\\",\\"login\\":\\"mira\\"}"`, OAUTH],
  [`"{\\"body\\":\\"{\\\\\\"token\\\\\\":\\\\\\"${OAUTH}\\\\\\"}\\"}"`, OAUTH],
  [`{"token":"{\\"user\\":\\"${OAUTH}\\"}"}`, OAUTH],
  [`Authorization: Bearer ${OAUTH}`, OAUTH],
  [`rejected bearer ${OAUTH}`, OAUTH],
  [`Authorization=OAuth ${OAUTH}`, OAUTH],
  [`couldn't send PASS oauth:${OAUTH}`, OAUTH],
  [`auth-token=${OAUTH}; path=/`, OAUTH],
  ['jwt eyJhbGciOiJIUzI1NiJ9.eyJzdWIiOiIxIn0.c2lnbmF0dXJl', 'c2lnbmF0dXJl'],
])('redact removes the secret from a text: %s', (text, secret) => {
  const result = redact(text);
  expect(result).toContain('<redacted>');
  expect(result).not.toContain(secret);
  expect(redact(result)).toBe(result);
});

test('redact removes secret fields at any depth, and keeps the rest', () => {
  const cause = Object.assign(new TypeError(`no answer from /gql?sig=${SIGNATURE}`), { code: 'E_TIMEOUT' });
  const info: Record<string, unknown> = {
    code: 4,
    reason: 'network',
    request: { headers: { Authorization: `OAuth ${OAUTH}`, 'X-Device-Id': 'd1' }, retries: [0, 1] },
    playback: { signature: SIGNATURE, device_code: 'ABCD', value: null },
    cause,
  };
  info.self = info;

  const result = redact(info);

  expect(JSON.stringify(result)).not.toMatch(new RegExp(`${OAUTH}|${SIGNATURE}|ABCD`));
  expect(result).toMatchObject({
    code: 4,
    reason: 'network',
    request: { headers: { Authorization: '<redacted>', 'X-Device-Id': 'd1' }, retries: [0, 1] },
    cause: { name: 'TypeError', message: 'no answer from /gql?sig=<redacted>', code: 'E_TIMEOUT' },
    self: '<circular>',
  });
  expect(info.playback).toHaveProperty('signature', SIGNATURE);
});

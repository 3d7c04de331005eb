import { readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import { buildSdaTessaryUrl } from '#app/ads/requests';
import { setAdvertisingId } from '#app/player/ads';
import { resolveLiveUrlSync } from '../../app/player/address/live';
import { createEnvelope } from '../../app/telemetry/analytics/envelope';

/** What the stores' forms ask for, as the guide names it, and the value that gives it away in a request. */
const DATA = {
  "the viewer's id": 'viewer-1',
  "the device's id": 'device-2',
  'the advertising id': 'advertising-3',
  'the kind of phone': 'model-4',
  'the country': 'NL',
};
const [userId, deviceId, advertisingId, deviceModel, countryCode] = Object.values(DATA) as [
  string,
  string,
  string,
  string,
  string,
];

const REQUESTS = {
  ads: () =>
    buildSdaTessaryUrl({ userId, deviceId, deviceModel, countryCode, tags: [] } as never, 'session').url,
  playlists() {
    const url = resolveLiveUrlSync('orla', {
      preFetchedToken: { value: JSON.stringify({ user_id: userId, device_id: deviceId }), signature: 'sig' },
      adsMetadata: { advertisingId },
      request: { device: { model: deviceModel } },
    } as never);
    return url + atob(new URL(url ?? '').searchParams.get('acmb') ?? '');
  },
  graphql: () =>
    JSON.stringify(
      createEnvelope({ deviceId, platform: 'android', getAdvertisingId: () => advertisingId })({
        session: {},
        identity: { userId, loggedIn: true },
      } as never),
    ),
};

it.each(Object.entries(REQUESTS))(
  'the guide says for the privacy forms what `%s` gets',
  (recipient, build) => {
    setAdvertisingId(advertisingId);
    const request = build();
    const row = readFileSync('docs/host.md', 'utf8')
      .split('\n')
      .find((line) => line.startsWith(`| \`${recipient}\` `));
    const sent = Object.entries(DATA).flatMap(([name, value]) => (request.includes(value) ? name : []));
    expect(sent).toContain('the advertising id');
    for (const name of sent) expect(row).toContain(name);
  },
);

// @vitest-environment node
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest';
import { type Service, startService } from '..';
import { createWorld, requireChannel, type World } from '../world';
import { CHANNEL_SCENES, loopName, RENDITIONS, type SourceGroup } from './catalogue';
import { createMediaPart, offerDisplayAds } from './index';
import { loopOf } from './loops';
import { issuePlaybackToken } from './token';

let service: Service;
let world: World;
/**
 * The world reads this variable through its `now` callback, so a test moves the stream on by
 * adding milliseconds instead of waiting. Tokens expire by `Date.now()`, which this doesn't
 * change.
 */
let now = Date.now();

beforeAll(async () => {
  world = createWorld({ now: () => now });
  service = await startService({ world, parts: [createMediaPart] });
});
afterAll(() => service.close());
// `void` drops what the control returns, because Vitest would take a returned function for a
// cleanup and call it.
beforeEach(() => void service.control('media-clear'));

const get = (path: string) => fetch(service.origin + path);
const read = async (path: string) => (await get(path)).text();
/**
 * In a master playlist these are the renditions, in a media playlist the fragments. The init
 * header is left out, since its address stands inside a tag.
 */
const addresses = (playlist: string) => playlist.split('\n').filter((line) => line.startsWith('/'));

function liveAddress(login: string, token = issuePlaybackToken({ kind: 'live', id: login })): string {
  const query = new URLSearchParams({ token: token.value, sig: token.signature });
  return `/api/v2/channel/hls/${login}.m3u8?${query}`;
}

const channel = (isDualFormat: boolean) =>
  world.liveChannels().find(({ stream }) => stream?.isDualFormat === isDualFormat)?.login ?? '';

it('media service: serves a channel only with a valid token issued for it', async () => {
  const login = channel(true);
  expect((await get(liveAddress(login))).status).toBe(200);
  const valid = issuePlaybackToken({ kind: 'live', id: login });
  // The first two no longer match their signature: a hex digest never contains an x, and the 9 put
  // before the digits of `expires` would otherwise extend the token. The other three are signed
  // correctly but name another channel, another kind, or an end one second in the past.
  const refused = [
    { ...valid, signature: `${valid.signature.slice(0, -1)}x` },
    { ...valid, value: valid.value.replace('expires":', 'expires":9') },
    issuePlaybackToken({ kind: 'live', id: 'somebody' }),
    issuePlaybackToken({ kind: 'vod', id: login }),
    issuePlaybackToken({ kind: 'live', id: login }, { lifetimeSeconds: -1 }),
  ];
  for (const token of refused) expect((await get(liveAddress(login, token))).status).toBe(403);
});

it('media service: streams without a seam, also where the loop begins again', async () => {
  const [media = ''] = addresses(await read(liveAddress(channel(false))));
  const before = addresses(await read(media));
  now += 6000;
  const after = addresses(await read(media));
  // Six seconds move the window on by three fragments, so of eight addresses the last five before
  // must be the first five after.
  expect(after.slice(0, -3)).toEqual(before.slice(3));
  for (const group of Object.keys(RENDITIONS) as SourceGroup[]) {
    for (const { name } of RENDITIONS[group]) {
      const loops = [...CHANNEL_SCENES, 'ad' as const].map((scene) => loopOf(loopName(scene, group, name)));
      // An ad is cut into the stream: one header must serve both.
      expect(new Set(loops.map(({ init }) => init.toString('base64'))).size).toBe(1);
      // A turn holds four fragments, and their numbers run on past it: 0 to 3 are turn 0, 4 to 7
      // are turn 1. Joined, they must equal that turn byte for byte.
      const secondTurn = [4, 5, 6, 7].map((index) => loops[0]?.fragment(index) as Buffer);
      expect(loops[0]?.turn(1).equals(Buffer.concat(secondTurn))).toBe(true);
    }
  }
});

it('media service: serves landscape and portrait renditions where both exist', async () => {
  const address = liveAddress(channel(true));
  expect(await read(address)).toContain('RESOLUTION=1280x720');
  expect(await read(`${address}&source_group=portrait`)).toContain('RESOLUTION=720x1280');
  // Without a portrait format the request falls back to landscape instead of failing.
  expect(await read(`${liveAddress(channel(false))}&source_group=portrait`)).toContain('VALUE="landscape"');
});

it('media service: announces ads in the stream, shows them, and says when they are over', async () => {
  const login = channel(false);
  const [media = ''] = addresses(await read(liveAddress(login)));
  service.control('ad-break', { login, seconds: 8, ads: 2 });
  // Far enough that the 8-second break is over, near enough that all its fragments are still among
  // the eight listed.
  now += 14_000;
  const playlist = await read(media);
  expect(playlist.match(/CLASS="vexora-stitched-ad"/g)).toHaveLength(2);
  // Two ads with five cues each, for quartiles 0 to 4.
  expect(playlist.match(/CLASS="vexora-ad-quartile"/g)).toHaveLength(10);
  expect(playlist).toContain('X-TV-VEXORA-STREAM-SOURCE="live"');
  expect(addresses(playlist).filter((address) => address.includes('/ad-'))).toHaveLength(4);
});

it('media service: leaves out ads for whom the token says so', async () => {
  const login = channel(false);
  const { id: userId } = requireChannel(world, channel(true));
  service.control('ad-break', { login, seconds: 8, ads: 1 });
  const hasAds = async (isAdFree: boolean) => {
    const token = issuePlaybackToken({ kind: 'live', id: login }, { userId, isAdFree });
    const [media = ''] = addresses(await read(liveAddress(login, token)));
    return (await read(media)).includes('vexora-stitched-ad');
  };
  expect([await hasAds(false), await hasAds(true)]).toEqual([true, false]);
});

it('media service: gives display ads that are offered at once a session each', async () => {
  const login = channel(false);
  const offer = { seconds: 30, count: 1, decision: 'd' };
  // The clock stands still between the two offers, so a session id made from the time alone would
  // come out twice.
  for (const _ of [1, 2]) offerDisplayAds(world, requireChannel(world, login), offer);
  const [media = ''] = addresses(await read(liveAddress(login)));
  const sessions = (await read(media)).match(/MAF-AD-AD-SESSION-ID="[^"]+"/g);
  expect(new Set(sessions).size).toBe(2);
});

it('media service: ends a playlist with its stream, and has no new one', async () => {
  const login = channel(false);
  // Fetched while the stream is live, because the master playlist answers 404 afterwards.
  const [media = ''] = addresses(await read(liveAddress(login)));
  world.setLive(world.userByLogin(login) as never, false);
  expect(await read(media)).toContain('#EXT-X-ENDLIST');
  expect((await get(liveAddress(login))).status).toBe(404);
});

it('media service: fails as many requests as `media-fail` asks for', async () => {
  const address = liveAddress(channel(true));
  service.control('media-fail', { of: 'playlist', times: 2, status: 503 });
  const statuses = [];
  for (let request = 0; request < 3; request++) statuses.push((await get(address)).status);
  expect(statuses).toEqual([503, 503, 200]);
  // Status 0 stands for no response at all: `fetch` rejects instead of resolving with an error
  // status.
  service.control('media-fail', { status: 0 });
  await expect(get(address)).rejects.toThrow();
});

it('media service: serves a clip in parts, as a player asks for them', async () => {
  const clip = [...world.clips.values()][0];
  const { value, signature } = issuePlaybackToken({ kind: 'clip', id: clip?.slug ?? '' });
  const address = `${service.origin}/media/clips/${clip?.slug}/landscape.mp4?${new URLSearchParams({ token: value, sig: signature })}`;
  // An MP4 file begins with a four-byte box size and then the box type, so bytes 4 to 7 spell
  // `ftyp`.
  const part = await fetch(address, { headers: { Range: 'bytes=4-7' } });
  expect([part.status, await part.text()]).toEqual([206, 'ftyp']);
  // The extra digit makes the signature longer than the real one. The token check refuses that
  // before it compares bytes, since `timingSafeEqual` throws on unequal lengths.
  expect((await fetch(address.replace('sig=', 'sig=0'))).status).toBe(403);
});

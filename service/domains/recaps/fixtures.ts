import { addClip, requireChannel, requireUser, type World, type WorldUser } from '../../world';
import { clipsOf, lastStreamOf, postRecap, recapsOf } from './state';

const HOUR = 3_600_000;
const FIRST_RECAP_CLIPS = 5;

export const RECAP_CHANNELS = ['orla', 'juniper', 'sable', 'pax', 'marlow'];

/** More clips of Orla's last stream. Without a curator, a chatter made the clip. */
const ORLA_CLIPS: { title: string; curator?: string; isLandscapeOnly?: boolean }[] = [
  { title: 'Pole position by a whisker', curator: 'orla' },
  { title: 'Three wheels are plenty', curator: 'saffron' },
  { title: 'The pit crew takes a tea break' },
  { title: 'A shortcut through the hen house', curator: 'orla' },
  { title: 'Chat picks the tyres' },
  { title: 'Reversing over the finish line', curator: 'ben' },
  { title: 'That hay bale moved', isLandscapeOnly: true },
  { title: 'Fastest lap, wrong track', curator: 'saffron' },
  { title: 'The victory speech nobody asked for', curator: 'orla' },
];

function prepareOrla(world: World): void {
  const orla = requireChannel(world, 'orla');
  if (orla.editorLogins) return;
  orla.editorLogins = ['ben', 'saffron'];
  ORLA_CLIPS.forEach(({ title, curator, isLandscapeOnly }, index) => {
    const fields = {
      id: `${orla.id}6${index + 1}`,
      title,
      createdAt: new Date(world.now() - (3 + index / 4) * HOUR).toISOString(),
      viewCount: 2_400 - index * 230,
      ...(curator && { curator: requireUser(world, curator) }),
    };
    addClip(world, orla, fields, !isLandscapeOnly);
  });
  // Her own card shows only beside those of other creators.
  const follows = world.follows.get(orla.id) ?? new Map();
  for (const login of RECAP_CHANNELS.slice(1)) {
    const followedAt = new Date(world.now() - 900 * HOUR).toISOString();
    follows.set(requireChannel(world, login).id, { followedAt, disableNotifications: false });
  }
  world.follows.set(orla.id, follows);
}

/** Posts a recap of the first clips of a channel's last stream. */
export function postFixtureRecap(world: World, channel: WorldUser) {
  const stream = lastStreamOf(world, channel);
  if (!stream) throw new Error(`${channel.login} has no past stream`);
  return postRecap(world, stream, clipsOf(world, stream).slice(0, FIRST_RECAP_CLIPS), stream.title);
}

/** Gives exactly these channels a recap. */
export function seedRecaps(world: World, logins: readonly unknown[]): void {
  prepareOrla(world);
  recapsOf(world).clear();
  for (const login of logins) postFixtureRecap(world, requireChannel(world, login));
}

/** Adds clips to a channel's last stream until it has `count`, or 250. */
export function fillLastStream(world: World, channel: WorldUser, count: number): void {
  const stream = lastStreamOf(world, channel);
  if (!stream) throw new Error(`${channel.login} has no past stream`);
  for (let number = clipsOf(world, stream).length + 1; number <= Math.min(count, 250); number++) {
    const createdAt = new Date(world.now() - 3 * HOUR).toISOString();
    addClip(world, channel, {
      id: `${channel.id}8${number}`,
      title: `Moment ${number}`,
      createdAt,
      viewCount: 1,
    });
  }
}

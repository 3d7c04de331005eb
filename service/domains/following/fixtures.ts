import { createUser, perWorld, requireChannel, requireUser, type World, type WorldUser } from '../../world';
import { followedGamesOf } from '../streams';

const FOLLOWED_GAME_SLUGS = ['chess', 'tidefall', 'open-easel', 'studio-sessions', 'night-sky'];
/** More channels that "me" follows in a lively world, to see every kind of row and more than one screen of them. */
const MORE_FOLLOWS = [
  'tamsin',
  'fjord_and_co',
  'lumi',
  'velvet_odds',
  'otto_pilot',
  'skylark_sisters',
  'bossa_bit',
];
const MAX_MADE_UP = 5000;
const FIRST_MADE_UP_ID = 7_000_000;

const madeUpOf = perWorld(() => ({ count: 0 }));

function follow(world: World, viewer: WorldUser, channel: WorldUser): void {
  const theirs = world.follows.get(viewer.id) ?? new Map();
  theirs.set(channel.id, { followedAt: new Date(world.now()).toISOString(), disableNotifications: false });
  world.follows.set(viewer.id, theirs);
}

export function seedFollowing(world: World): void {
  if (!world.isLively) return;
  const me = requireUser(world, 'me');
  for (const login of MORE_FOLLOWS) follow(world, me, requireChannel(world, login));
  for (const { id, slug } of world.games.values()) {
    if (FOLLOWED_GAME_SLUGS.includes(slug)) followedGamesOf(me).set(id, new Date(world.now()).toISOString());
  }
}

/** Makes up channels that have never streamed, and has the viewer follow them. */
export function followMany(world: World, viewer: WorldUser, count: number): void {
  if (!Number.isInteger(count) || count < 1 || count > MAX_MADE_UP) {
    throw new Error(`count must be a whole number from 1 to ${MAX_MADE_UP}`);
  }
  const madeUp = madeUpOf(world);
  for (let made = 0; made < count; made++) {
    const number = ++madeUp.count;
    const names = { login: `quiet_${number}`, displayName: `Quiet ${number}` };
    follow(
      world,
      viewer,
      createUser(world, { id: String(FIRST_MADE_UP_ID + number), ...names, isLurker: true }),
    );
  }
}

import type { World, WorldUser, WorldVideo } from '../../world';

const TEAM = {
  id: 'team-1',
  displayName: 'Gravel Pit Racing',
  logins: ['orla', 'pax', 'kestrel', 'brio', 'otto_pilot'],
};
/** The logins of the channels that a channel features, by its login. */
const ENDORSED = new Map([['mabel', ['juniper', 'marlow']]]);
const WITH_TRAILER = ['orla', 'mabel'];
const FEATURED_COUNT = 6;
const MIN_FEATURED_COUNT = 3;

const usersOf = (world: World, logins: readonly string[]) =>
  logins.flatMap((login) => world.userByLogin(login) ?? []);

/** A channel's finished videos. */
const videosOf = (world: World, channel: WorldUser): WorldVideo[] =>
  [...world.videos.values()].filter(
    (video) => video.owner === channel && video !== channel.stream?.archiveVideo,
  );

export const teamOf = ({ login }: WorldUser) => (TEAM.logins.includes(login) ? TEAM : null);

export const endorsedBy = (world: World, { login }: WorldUser) => usersOf(world, ENDORSED.get(login) ?? []);

/** The channel's shortest video serves as its trailer. */
export const trailerOf = (world: World, channel: WorldUser): WorldVideo | undefined =>
  WITH_TRAILER.includes(channel.login)
    ? videosOf(world, channel).sort((a, b) => a.lengthSeconds - b.lengthSeconds)[0]
    : undefined;

export function videoShelvesOf(world: World, channel: WorldUser) {
  const items = videosOf(world, channel)
    .sort((a, b) => Number(b.viewCount) - Number(a.viewCount))
    .slice(0, FEATURED_COUNT);
  return items.length < MIN_FEATURED_COUNT
    ? []
    : [{ id: `${channel.id}-featured`, title: 'Featured videos', items }];
}

export function streamerShelfOf(world: World, channel: WorldUser) {
  const team = teamOf(channel);
  const users = team
    ? usersOf(world, team.logins).filter((user) => user !== channel)
    : endorsedBy(world, channel);
  return {
    type: team ? 'TEAM' : users.length > 0 ? 'AUTOHOST' : 'DISABLED',
    edges: users.map((node) => ({ node, trackingID: `${channel.id}-shelf-${node.id}` })),
  };
}

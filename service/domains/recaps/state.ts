import { perWorld, type World, type WorldClip, type WorldUser, type WorldVideo } from '../../world';

export interface Recap {
  __typename: 'Recap';
  id: string;
  title: string | null;
  state: 'PUBLISHED';
  postedAt: string;
  streamStartAt: string;
  streamEndAt: string;
  channel: WorldUser;
  clips: WorldClip[];
}

/** Counts through all worlds: the app remembers the ids of the recaps that it has offered. */
let lastId = 0;

/** The recap of each channel's last stream, by channel id. */
export const recapsOf = perWorld(() => new Map<string, Recap>());

/** How many of a recap's clips each viewer has watched, by "<viewer's id>:<recap's id>". */
export const watchedClipsOf = perWorld(() => new Map<string, number>());

/** A channel's recap, if there is one with a clip to show. */
export function postedRecapOf(world: World, channel: WorldUser): Recap | null {
  const recap = recapsOf(world).get(channel.id);
  return recap?.clips.length ? recap : null;
}

/** The recording of the past stream that a channel's recap is about. */
export const lastStreamOf = (world: World, channel: WorldUser): WorldVideo | undefined =>
  world.videos.get(`${channel.id}01`);

export const clipsOf = (world: World, stream: WorldVideo): WorldClip[] =>
  [...world.clips.values()].filter(({ video }) => video === stream);

/** Replaces the recap of a stream with one that has a new id. */
export function postRecap(world: World, stream: WorldVideo, clips: WorldClip[], title: string | null): Recap {
  const streamStartAt = String(stream.recordedAt);
  const recap: Recap = {
    __typename: 'Recap',
    id: `recap-${++lastId}`,
    title,
    state: 'PUBLISHED',
    postedAt: new Date(world.now()).toISOString(),
    streamStartAt,
    streamEndAt: new Date(Date.parse(streamStartAt) + stream.lengthSeconds * 1000).toISOString(),
    channel: stream.owner,
    clips,
  };
  recapsOf(world).set(stream.owner.id, recap);
  return recap;
}

export function curatorRoleOf(user: WorldUser, channel: WorldUser): 'CREATOR' | 'EDITOR' | 'COMMUNITY' {
  if (user === channel) return 'CREATOR';
  return (channel.editorLogins as string[] | undefined)?.includes(user.login) ? 'EDITOR' : 'COMMUNITY';
}

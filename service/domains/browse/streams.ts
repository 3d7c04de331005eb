/*
 * Answers two questions about the streams that are live now: which of them a viewer sees in a
 * category, and which tags match a typed text. Both start from the world's list of live streams
 * and work on fresh arrays, so sorting doesn't disturb the source. The category list is filtered
 * first by the request, then by what the viewer has turned away or hidden, and sorted last.
 */
import { liveStreams, type World, type WorldGame, type WorldStream, type WorldUser } from '../../world';
import { isNotInterested } from '../recommendation-feedback';
import { isHiddenByPreferences } from './content-preferences';

export interface StreamOptions {
  sort?: 'RELEVANCE' | 'VIEWER_COUNT' | 'VIEWER_COUNT_ASC' | 'RECENT' | null;
  broadcasterLanguages?: string[] | null;
  freeformTags?: string[] | null;
}

const tagsOf = (stream: WorldStream) => stream.freeformTags as { id: string; name: string }[];

const hasTag = (stream: WorldStream, tag: string) =>
  tagsOf(stream).some(({ name }) => name.toLowerCase() === tag.toLowerCase());

/** A category's live streams as one viewer gets them. */
export function categoryStreams(
  world: World,
  viewer: WorldUser | null,
  game: WorldGame,
  { sort, broadcasterLanguages, freeformTags }: StreamOptions,
): WorldStream[] {
  // Without a viewer or any follows this is empty, every stream ranks 1 under RELEVANCE, and the
  // incoming order stands.
  const follows = viewer && world.follows.get(viewer.id);
  const rank: (stream: WorldStream) => number = {
    // The sort is stable: within each half the most watched stay first.
    RELEVANCE: ({ broadcaster }: WorldStream) => (follows?.has(broadcaster.id) ? 0 : 1),
    VIEWER_COUNT: ({ viewersCount }: WorldStream) => -viewersCount,
    VIEWER_COUNT_ASC: ({ viewersCount }: WorldStream) => viewersCount,
    // Lower ranks come first, so negating the start time puts the newest stream on top.
    RECENT: ({ createdAt }: WorldStream) => -Date.parse(createdAt),
  }[sort ?? 'RELEVANCE'];
  return liveStreams(world)
    .filter(
      (stream) =>
        stream.game === game &&
        (!broadcasterLanguages?.length || broadcasterLanguages.includes(String(stream.language))) &&
        (freeformTags ?? []).every((tag) => hasTag(stream, tag)) &&
        !isNotInterested(world, viewer, 'CHANNEL', stream.broadcaster.id) &&
        !isHiddenByPreferences(world, viewer, stream),
    )
    .sort((a, b) => rank(a) - rank(b));
}

/** The tags of live streams that contain the text; those that begin with it come first. */
export function searchTags(world: World, text: string) {
  const at = ({ name }: { name: string }) => name.toLowerCase().indexOf(text.toLowerCase());
  // Keying by id leaves one entry for a tag that several streams share.
  const tags = new Map(
    liveStreams(world)
      .flatMap(tagsOf)
      .map((tag) => [tag.id, tag]),
  );
  // A tag without the text has position -1 and drops out. An empty text is found at 0 in every
  // name, so all tags stay in their order.
  return [...tags.values()].filter((tag) => at(tag) >= 0).sort((a, b) => at(a) - at(b));
}

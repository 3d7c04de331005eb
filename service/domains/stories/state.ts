import { perWorld, type World, type WorldUser } from '../../world';

const SEGMENT_MS = 5000;

interface Story {
  id: string;
  creator: WorldUser;
  createdAt: string;
  segments: { id: string; imageURL: string; durationMs: number }[];
  /** The ids of the users who have seen the story. */
  seenBy: Set<string>;
}

/** Each creator's current story, by the creator's id, oldest first. */
export const storiesOf = perWorld(() => new Map<string, Story>());

let lastId = 0;

/** Replaces the creator's story with one that nobody has seen. */
export function postStory(world: World, creator: WorldUser, segmentCount = 3): Story {
  const createdAt = new Date(world.now()).toISOString();
  const id = `story-${++lastId}`;
  const segments = Array.from({ length: segmentCount }, (_, index) => ({
    id: `${id}-${index}`,
    imageURL: `/images/story/${creator.login}~${index}.svg`,
    durationMs: SEGMENT_MS,
  }));
  const story = { id, creator, createdAt, segments, seenBy: new Set<string>() };
  storiesOf(world).delete(creator.id);
  storiesOf(world).set(creator.id, story);
  return story;
}

export const previewOf = (story: Story, viewer: WorldUser) => ({
  id: `preview-${story.creator.id}`,
  hasUnseenStory: !story.seenBy.has(viewer.id),
  story,
});

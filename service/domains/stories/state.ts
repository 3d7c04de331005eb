import { perWorld, type World, type WorldUser } from '../../world';

interface Story {
  id: string;
  creator: WorldUser;
  createdAt: string;
  /** User ids. */
  seenBy: Set<string>;
}

/** Each creator's current story, by the creator's id, oldest first. */
export const storiesOf = perWorld(() => new Map<string, Story>());

let lastId = 0;

/** Replaces the creator's story with one that nobody has seen. */
export function postStory(world: World, creator: WorldUser): Story {
  const createdAt = new Date(world.now()).toISOString();
  const story = { id: `story-${++lastId}`, creator, createdAt, seenBy: new Set<string>() };
  storiesOf(world).delete(creator.id);
  storiesOf(world).set(creator.id, story);
  return story;
}

export const previewOf = (story: Story, viewer: WorldUser) => ({
  id: `preview-${story.creator.id}`,
  hasUnseenStory: !story.seenBy.has(viewer.id),
  story,
});

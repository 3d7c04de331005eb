import { perWorld, type World, type WorldUser } from '../world';

export const PREVIEW_SECONDS = 60;

interface Previews {
  /** When previews end, in epoch milliseconds, by viewer id. Signed-out viewers share one preview. */
  ends: Map<string | undefined, number>;
  /** The length of a preview that has yet to start. */
  seconds: number;
}

const previewsByChannel = perWorld(() => new Map<string, Previews>());

function previewsOf(world: World, channel: WorldUser): Previews {
  const previews = previewsByChannel(world).get(channel.id) ?? { ends: new Map(), seconds: PREVIEW_SECONDS };
  previewsByChannel(world).set(channel.id, previews);
  return previews;
}

const needsPreview = (world: World, channel: WorldUser, viewer: WorldUser | null): boolean =>
  channel.isSubscribersOnly === true &&
  viewer !== channel &&
  !(viewer && world.subscriptions.get(viewer.id)?.has(channel.id));

/** The seconds left of the viewer's preview; null for a viewer who needs none. Doesn't start the preview. */
export function previewSecondsLeft(
  world: World,
  channel: WorldUser,
  viewer: WorldUser | null,
): number | null {
  if (!needsPreview(world, channel, viewer)) return null;
  const { ends, seconds } = previewsOf(world, channel);
  const end = ends.get(viewer?.id);
  return end === undefined ? seconds : Math.max(0, Math.ceil((end - world.now()) / 1000));
}

/** Starts the viewer's preview unless it has started, and returns its end. Only a theatre asks; the feed doesn't. */
export function startPreview(world: World, channel: WorldUser, viewer: WorldUser | null): string | null {
  if (!needsPreview(world, channel, viewer)) return null;
  const { ends, seconds } = previewsOf(world, channel);
  const end = ends.get(viewer?.id) ?? world.now() + seconds * 1000;
  ends.set(viewer?.id, end);
  return new Date(end).toISOString();
}

/** Gives every viewer of the channel a new preview of this length; 0 ends them all. */
export function resetPreviews(world: World, channel: WorldUser, seconds: number): void {
  previewsByChannel(world).set(channel.id, { ends: new Map(), seconds });
}

import { perWorld, type World, type WorldGame, type WorldStream, type WorldUser } from '../../world';

/** The categories that are known for labelled content, by slug. */
const BANNER_CATEGORIES = new Set(['card-room']);
const MATURE_GAME = 'MatureGame';

/** The ids of the content labels that each viewer hides, by the viewer's id. */
export const hiddenLabelsOf = perWorld(() => new Map<string, readonly string[]>());

const labelsHiddenBy = (world: World, viewer: WorldUser | null) =>
  (viewer && hiddenLabelsOf(world).get(viewer.id)) ?? [];

export const isHiddenByPreferences = (world: World, viewer: WorldUser | null, stream: WorldStream) =>
  (stream.contentClassificationLabels as { id: string }[]).some(({ id }) =>
    labelsHiddenBy(world, viewer).includes(id),
  );

export function contentSignalsOf(world: World, viewer: WorldUser | null, game: WorldGame) {
  const hidden = labelsHiddenBy(world, viewer);
  return {
    isBannerCategory: BANNER_CATEGORIES.has(game.slug),
    // Only a mature game has anything for that preference to remove.
    isGamingCategory: game.isMature === true,
    isContentFiltered: hidden.some((id) => id !== MATURE_GAME),
    isMatureGamesFiltered: hidden.includes(MATURE_GAME),
  };
}

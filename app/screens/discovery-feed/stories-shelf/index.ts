/*
 * Gathers what other code uses of the stories shelf. The shelf component itself comes through a
 * dynamic import, so that loading this module for the icons or hooks doesn't require it.
 */
import { lazyComponent } from '#app/components';

export { CollapsedStoriesIcons } from './collapsed-icons';
export { collapsedIconsMorphTranslateY, SHELF_DRIFT_INSET, shelfMorphTranslateY } from './morph';
export type { StoryPreview } from './queries';
export { useFollowingRefreshRelay } from './refresh-relay';
export { trackStoriesShelfClose, trackStoriesShelfOpen } from './tracking';
export { type Stories, useStories } from './use-stories';
export { type StoriesShelfController, useStoriesShelf } from './use-stories-shelf';

export const StoriesShelf = lazyComponent(async () => (await import('./stories-shelf')).StoriesShelf);

import { lazyComponent } from '#app/components';

export const CategoryRecapsShelf = lazyComponent(async () => (await import('./recaps')).CategoryRecapsShelf);
export const CategoryClipsShelf = lazyComponent(async () => (await import('./clips')).CategoryClipsShelf);

/*
 * Passes taps on the recaps shelves to the host's viewers. Each host call tells whether it opened
 * something; a false result leads to the next viewer and, after the last, to a console warning.
 */
import { hostNavigation, type RecapsShelfHostEntry } from '#app/host';
import type { RecapItem, RecapsShelfItem } from './items';

const warn = (what: string, creatorId: string, missing: string) =>
  console.warn(`[DiscoveryFeed] ${what} tapped (${creatorId}) but no host ${missing} is available.`);

const toHostEntry = (item: RecapsShelfItem): RecapsShelfHostEntry =>
  item.kind === 'story'
    ? { kind: 'story', storyId: item.storyId, storyPreviewId: item.storyPreviewId, creatorId: item.creatorId }
    : { kind: 'recap', recapId: item.recapId, creatorId: item.creatorId };

/** Opens a card in the best viewer that the host has: its pager, the single item, or the creator's stories. */
export function openRecapsShelfItem(item: RecapsShelfItem, items: readonly RecapsShelfItem[]): void {
  const index = items.findIndex(({ id }) => id === item.id);
  // The pager gets the whole list in its order, so the index fits both arrays. An item that isn't
  // in the list has index -1 and goes straight to the single viewer.
  if (index >= 0 && hostNavigation.openRecapsShelfAt(items.map(toHostEntry), index)) return;
  const isOpen =
    item.kind === 'story'
      ? hostNavigation.openRecapsShelfStory(item.creatorId, item.storyId)
      : hostNavigation.openRecapsPlayer(item.recapId);
  // Stories are found by creator, so a recap without a channel ends here without a warning.
  if (isOpen || item.creatorId === null) return;
  if (!hostNavigation.openStories(item.creatorId, item.kind === 'story' ? item.storyId : null)) {
    warn('Recaps-shelf card', item.creatorId, 'stories viewer');
  }
}

export function openCategoryRecapsShelfItem({
  recapId,
  creatorId,
}: Pick<RecapItem, 'recapId' | 'creatorId'>) {
  if (hostNavigation.openRecapById(recapId) || creatorId === null) return;
  if (!hostNavigation.openStories(creatorId, null))
    warn('Category recaps-shelf card', creatorId, 'stories viewer');
}

/**
 * There is no other composer to fall back on, so a refusal is just logged.
 */
export function openRecapsShelfComposer(creatorId: string): void {
  if (!hostNavigation.openRecapsComposer(creatorId)) warn('Recaps-shelf Edit', creatorId, 'recaps composer');
}

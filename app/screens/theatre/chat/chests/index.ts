export { PickerChestEntry } from './picker-entry';
export { chestPromptStoreOf } from './prompt-state';
export { ChestServices } from './services';
export { ChestStoreProvider, useUnopenedChestCount } from './store';
export { UnopenedChestBadge } from './unopened-chest-badge';

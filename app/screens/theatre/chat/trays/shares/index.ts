export { createCreatorAnniversariesShare } from './creator-anniversaries-share-tray';
export { createResubShare } from './resub-share-tray';
export { ShareTray } from './share-tray';
export { createWatchStreakShare } from './watch-streak-share-tray';

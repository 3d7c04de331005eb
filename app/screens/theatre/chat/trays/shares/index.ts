export { createCreatorAnniversariesShare } from './creator-anniversaries-share-tray';
export { createResubShare } from './resub-share-tray';

export { BannedCover } from './banned-cover';
export { useChatBanConnectionSync, useViewerBanChange } from './connection-sync';
export type { BanSheetView } from './surface';
export { type Ban, useBan } from './use-ban';
export { useBannedCoverMessage } from './use-cover-message';

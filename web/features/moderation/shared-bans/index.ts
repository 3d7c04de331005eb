export { SharedBanRequestUserChip } from './request-user-chip';
export { type SharedBanRequest, SharedBanRequestKind, useSharedBanRequests } from './requests';
export { type BansSharingChanges, useBansSharingSettings, useUpdateBansSharingSettings } from './settings';
export { allShareWithOff, allShareWithOn, type ShareWithMap, toShareWithMap } from './share-with';
export { SharedBanUserAction, trackSharedBanUserAction } from './tracking';
export { banEvasionSignalLabel, DEFAULT_SHARED_BAN_TREATMENT, SHARED_BAN_TREATMENTS } from './treatments';

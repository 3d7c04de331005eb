export { FollowingTabPlaceholder } from './placeholder';
export { FollowingEmpty, FollowingError, FollowingSignedOut, NobodyLiveNotice } from './states';

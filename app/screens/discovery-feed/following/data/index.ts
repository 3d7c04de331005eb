export { type FollowingTabData, useFollowingTabData } from './use-following-tab-data';
export type { RefreshStateListener } from './use-pull-refresh';

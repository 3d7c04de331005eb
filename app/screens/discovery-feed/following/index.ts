export { FollowingPage } from './following-page';
export { FollowingTab } from './following-tab';

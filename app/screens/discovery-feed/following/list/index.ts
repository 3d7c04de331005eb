export { FollowingList, type FollowingScrollProps, type FollowingTabCell } from './following-list';
export { useCellViewport } from './viewport';

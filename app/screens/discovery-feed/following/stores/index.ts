export {
  createLiveModChannelsStore,
  FollowingLiveModChannelsDocument,
  type LiveModChannel,
} from './live-mod-channels';
export { createUnfollowedChannelsStore, type UnfollowedChannelsStore } from './unfollowed-channels';

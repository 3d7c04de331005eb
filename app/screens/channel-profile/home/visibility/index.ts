export { ChannelProfileHomeVisibilityProvider } from './store';
export { ChannelProfileTrackedShelf, type RegisterShelf } from './tracked-shelf';
export { useChannelProfileHomeTracking } from './use-home-tracking';
export { useChannelProfileHomeVisibility } from './use-home-visibility';

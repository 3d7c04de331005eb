export { FollowingChannelMenu } from './channel-menu';
export { CHANNEL_MENU_A11Y_ACTION_NAME, type ChannelMenuTarget, channelMenuA11yAction } from './target';

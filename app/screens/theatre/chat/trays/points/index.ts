export { ChannelPointsTray } from './channel-points-tray';

export { ChannelPointsTray } from './channel-points-tray';
export { PointsSheets } from './points-sheets';

export { CommunityPointsIcon, CustomImageSize } from './points-icon';

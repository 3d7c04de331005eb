export { PointsIcon } from './points-icon';

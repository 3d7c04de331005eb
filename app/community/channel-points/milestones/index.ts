export { MilestonesFooterSection } from './section';

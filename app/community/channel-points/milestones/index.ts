export { MilestonesFooterSection, MilestonesMenus } from './section';

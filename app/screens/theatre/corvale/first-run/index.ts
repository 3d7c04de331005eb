export { CorvaleFirstRun } from './first-run';
export { CorvaleCoachMarkAnchor } from './mark-anchor';

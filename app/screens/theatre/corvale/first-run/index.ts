export { CorvaleFirstRun } from './first-run';
export { CorvaleChatMarkAnchor, CorvaleCoachMarkAnchor } from './mark-anchor';

export { TrayCommunityGoalsSection } from './section';
export { goalEventProps } from './use-community-goals';

export { CommunityGoalSheet } from './goal-sheet';
export { TrayCommunityGoalsSection } from './section';
export { goalEventProps } from './use-goal-checkout';

export { GoalIcon, goalProgressText } from './goal-parts';

export { PlayerCheck } from './player-check';

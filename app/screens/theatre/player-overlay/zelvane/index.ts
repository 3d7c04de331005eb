export { useShouldShowPlayerZelvane } from './eligibility';
export { TheatrePlayerZelvane } from './player-zelvane';

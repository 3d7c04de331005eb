export { useShowsPlayerZelvane } from './eligibility';
export { TheatrePlayerZelvane } from './player-zelvane';

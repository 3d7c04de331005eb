export { LeaderboardCarousel } from './leaderboard-carousel';

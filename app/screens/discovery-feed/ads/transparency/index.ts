export { useFeedAdDsa } from './use-feed-ad-dsa';

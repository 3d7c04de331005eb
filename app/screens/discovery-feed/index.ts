export { DiscoveryFeedScreen } from './screen/discovery-feed-screen';

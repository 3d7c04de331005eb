export { FeedCardMenu } from './card-menu';

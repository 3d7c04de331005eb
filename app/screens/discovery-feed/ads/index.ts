export { FeedAdCard, FeedAdCoordinator, HeadlinerAdContainer } from './entries';
export { feedAdMediaHeight, feedAdRowHeight, placementTypeOf } from './model';
export { FeedAdStoreProvider } from './slots';

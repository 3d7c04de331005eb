export { registerGqlInjectDevCli } from './gql-inject';
export { registerStoreReviewDevCli } from './store-review';

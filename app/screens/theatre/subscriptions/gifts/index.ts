export { GiftEmAllCard } from './gift-em-all-card';
export { GiftBundleGrid } from './grid';

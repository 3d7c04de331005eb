export { BrowseCategoryScreen } from './page';

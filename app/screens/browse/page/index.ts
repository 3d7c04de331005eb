export { BrowseCategoryScreen } from './browse-category-screen';

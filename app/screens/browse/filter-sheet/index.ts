export { CategoryFilterSheet } from './category-filter-sheet';
export { ClipsPeriodSheet } from './clips-period-sheet';

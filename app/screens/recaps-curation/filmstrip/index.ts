export { CurationControls } from './controls';
export { RecapsCurationFilterMenu } from './filter-menu';
export type { FilmstripView } from './use-view-transition';

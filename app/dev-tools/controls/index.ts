export { ActionButton } from './action-button';
export { useFreshPanel, usePanelState } from './panel-state';
export { SearchHeader } from './search-header';
export { Heading, Note, Separator, StatusLine, TAB_PADDING, TabScroll } from './tab-parts';

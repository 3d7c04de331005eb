export { ActionButton } from './action-button';
export { Heading, Note, Separator, StatusLine, TAB_PADDING, TabScroll } from './tab-parts';

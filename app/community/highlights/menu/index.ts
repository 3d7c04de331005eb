export { HighlightMenu, useHighlightMenu } from './highlight-menu';

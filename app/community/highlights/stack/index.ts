export { HighlightStack } from './highlight-stack';

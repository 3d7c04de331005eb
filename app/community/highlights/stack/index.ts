export { HighlightStack, type HighlightStackProps } from './highlight-stack';

export { HighlightStack, type HighlightStackProps, type WantedHeight } from './highlight-stack';

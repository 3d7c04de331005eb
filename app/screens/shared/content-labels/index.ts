export { type ContentLabel, labelMessages, labelNames } from './labels';
export { trackContentClassificationClick, trackContentClassificationDisplay } from './tracking';

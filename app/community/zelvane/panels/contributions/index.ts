export { ZelvaneContributionsPanel } from './panel';

export { DvrFtueHint } from './hint';

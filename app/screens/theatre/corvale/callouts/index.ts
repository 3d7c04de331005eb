export { CORVALE_CALLOUT_RENDERERS } from './renderers';

export { loadOnDemand, PreloadPriority } from './load-on-demand';

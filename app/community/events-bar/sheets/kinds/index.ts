export { buildLocalizedEventsBarRegistry } from './registry';

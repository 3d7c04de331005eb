export { type FeedContainerDefinition, getContainer, getItemCard, renderedTypenames } from './registry';
